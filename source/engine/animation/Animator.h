#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/AnimatorController.h"

namespace engine {

// Plays the states of a controller on its object and everything below it. The controller can be
// exchanged at any time; the pose stays until the new one plays something, which then begins at
// once.
class Animator : public AnimationPlayer {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

    const std::shared_ptr<AnimatorController>& GetController() const { return m_controller; }
    void SetController(std::shared_ptr<AnimatorController> controller);

    // From the beginning, passing over in the controller's time or in the given seconds. An unknown
    // state is reported and changes nothing.
    void Play(std::string_view state);
    void Play(std::string_view state, float fade);
    const std::string& GetState() const { return m_state; }

    void SetTrigger(std::string_view name);
    // A switch that is set as it was changes nothing.
    void SetBool(std::string_view name, bool on);

    // How fast this animator plays a state, beside the controller's speed for it.
    void SetStateSpeed(const std::string& state, float speed);

private:
    void PlayStart();
    void Take(std::string_view name, bool on);
    float SpeedOf(const std::string& state) const;

    std::shared_ptr<AnimatorController> m_controller;
    bool m_isStarted = false;  // the controller's first state has been played
    std::string m_state;
    std::map<std::string, float> m_speeds;
    std::map<std::string, bool, std::less<>> m_switches;
};

}  // namespace engine
