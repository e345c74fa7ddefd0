#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationSet.h"

namespace engine {

// What an animator can play, by name, in a file "X.controller.json":
//
//   {"sets": ["Animations/Character/Common"], "start": "standby", "fade": 0.15,
//    "states": {"walk": {"clip": "Animations/Character/Map#walk", "speed": 0.85}},
//    "transitions": [{"on": "open", "to": "open"}, {"off": "press", "to": "standby"}]}
//
// All clips of the sets can be played under their own names; states come on top. Where clips need
// no more than that, their model file is a controller too.
class AnimatorController : public Resource {
public:
    struct State {
        std::shared_ptr<AnimationClip> clip;
        float speed = 1;
        std::optional<bool> loop;  // else as the clip says

        void Describe(Fields& fields);
    };
    // Taken when the trigger or switch of that name is set, or the switch is cleared.
    struct Transition {
        std::string on, off;
        std::string to;
        std::optional<float> fade;  // else the controller's

        void Describe(Fields& fields);
    };

    AnimatorController() = default;
    explicit AnimatorController(const AnimationSet& set) { Add(set); }
    // None, with a message, when it isn't a controller.
    static std::shared_ptr<AnimatorController> Parse(std::string_view text,
                                                     const std::filesystem::path& file);

    void Describe(Fields& fields);

    // None when there is no state of that name.
    const State* Find(std::string_view name) const;
    const std::map<std::string, State, std::less<>>& GetStates() const { return m_states; }
    const Transition* FindTransition(std::string_view name, bool on) const;
    // What plays when the animator starts; may be empty.
    const std::string& GetStart() const { return m_start; }
    // How long one state passes over into another, in seconds.
    float GetFade() const { return m_fade; }

private:
    void Add(const AnimationSet& set);

    std::map<std::string, State, std::less<>> m_states;
    std::vector<Transition> m_transitions;
    std::string m_start;
    float m_fade = 0;
};

}  // namespace engine
