#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/object/Component.h"

namespace engine {

// Everything below an object that its clips drive, with how it stood at first.
class AnimationPose {
public:
    // From now on this clip counts. What others have moved and it doesn't goes back.
    void Take(std::shared_ptr<const AnimationClip> clip, Transform& top);
    const std::shared_ptr<const AnimationClip>& GetClip() const { return m_clip; }
    // The clip's pose at a time, mixed with the one that was there when it was taken (0: only
    // that). What the clip moves in steps is never mixed.
    void Apply(float time, float share = 1);

private:
    // One value of one object.
    struct Slot {
        TrackKind kind;
        Ref<Transform> place;
        Ref<Component> part;  // for what isn't the object's place
        std::string field;
        glm::vec4 first{0};  // when the first clip took it up
        glm::vec4 from{0};   // when the present clip did
        const AnimationTrack* track = nullptr;
        bool isReturning = false;
        bool jumps = false;  // as its last track: halfway there would be nothing sensible to see

        bool IsThere() const { return part || (place && kind <= TrackKind::Scale); }
        glm::vec4 Get() const;
        void Set(const glm::vec4& value) const;
    };

    Slot* Find(const AnimationTrack& track, Transform& top);

    std::shared_ptr<const AnimationClip> m_clip;
    std::vector<Slot> m_slots;
    std::unordered_map<std::string, std::size_t> m_indices;
};

}  // namespace engine
