#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <glm/vec4.hpp>

#include "engine/resource/Resource.h"
#include "engine/tween/Tween.h"

namespace engine {

struct ModelClip;
class Model;

// How a clip goes on when it has come to its end.
enum class WrapMode {
    Default = 0,  // as the clip itself says
    Once = 1,
    Clamp = 1,
    Loop = 2,
    PingPong = 4,
    ClampForever = 8,  // keeps its last pose and counts as playing
};

// What a track drives, the object's place first. Each has its numbers in a key, after the time.
enum class TrackKind {
    Position,    // x, y, z: the local place
    Rotation,    // x, y, z, w: the local rotation
    Angles,      // x, y, z: the same in degrees, so that it can turn round and round
    Scale,       // x, y, z, or one for all
    Color,       // red, green, blue, alpha of the object's picture
    BlendShape,  // the weight, 0 to 100, of the shape that "field" names
    Field,       // the number that a component describes under the name in "field"
};

// One value over time. Components can have one as a setting: a curve of kind "Field".
struct AnimationTrack {
    // The first object of that name below the animated one, at any depth, or a path of names from
    // there on; empty for the animated object itself.
    std::string node;
    TrackKind kind = TrackKind::Scale;
    std::string component;
    std::string field;
    Ease ease = Ease::Linear;  // from key to key
    bool isStepped = false;    // keeps each value until the next
    std::vector<float> times;
    std::vector<glm::vec4> values;

    // Rotations as x, y, z, w, whichever way they were given. 0 without keys.
    glm::vec4 At(float time) const;

    // Each keyframe is a list: the time, then the numbers.
    void Describe(Fields& fields);
};

// Calls an operation that a component of the animated object offers.
struct AnimationEvent {
    float time = 0;
    std::string call;
    std::string value;

    void Describe(Fields& fields);
};

// A movement with a name. It comes from a model file ("Animations/Character/Common#wave") or from a
// text file of its own, "X.clip.json":
//
//   {"tracks": [{"node": "Panel", "kind": "Scale", "ease": "OutQuad", "keys": [[0, 0.5], [0.2,
//   1]]},
//               {"kind": "Field", "component": "CanvasGroup", "field": "alpha",
//                "keys": [[0, 0], [0.2, 1]]}],
//    "events": [{"time": 0.2, "call": "OnOpenAnimationComplete"}]}
//
// It lasts until its last key, or for its "length", and may "loop". What the clip before has moved
// and this one doesn't goes back to how it stood at first.
class AnimationClip : public Resource {
public:
    // None, with a message, when it isn't a clip.
    static std::shared_ptr<AnimationClip> Parse(std::string_view text,
                                                const std::filesystem::path& file);
    static std::shared_ptr<AnimationClip> Convert(const Model& model, const ModelClip& clip);

    const std::string& GetName() const { return m_name; }
    // In seconds.
    float GetLength() const { return m_length; }
    bool IsLooping() const { return m_loops; }
    const std::vector<AnimationTrack>& GetTracks() const { return m_tracks; }
    // In the order of their times.
    const std::vector<AnimationEvent>& GetEvents() const { return m_events; }

private:
    void Complete();

    std::string m_name;
    float m_length = 0;
    bool m_loops = false;
    std::vector<AnimationTrack> m_tracks;
    std::vector<AnimationEvent> m_events;
};

}  // namespace engine
