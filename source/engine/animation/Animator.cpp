/*
 * Translates state names, triggers and switches into clips that the base player starts. Triggers
 * and switches go through Take, which looks up a transition and plays its target; Play resolves
 * the state in the controller and hands clip, wrap mode, speed and fade to Start. m_isStarted
 * keeps the controller's first state from being played twice.
 */
#include "engine/animation/Animator.h"

#include "engine/device/Console.h"

namespace engine {

void Animator::Describe(Fields& fields) {
    AnimationPlayer::Describe(fields);
    fields("controller", m_controller);
}

void Animator::OnEnable() {
    AnimationPlayer::OnEnable();
    PlayStart();
}

// Names and switches of the old controller mean nothing to the new one, so both are cleared before
// its start state can play. The speeds in m_speeds stay and apply to states of the same name.
void Animator::SetController(std::shared_ptr<AnimatorController> controller) {
    m_controller = std::move(controller);
    m_isStarted = false;
    m_state.clear();
    m_switches.clear();
    Stop();
    Forget();
    if (IsActive()) PlayStart();
}

// Another component of the object may already use the animator before its own hooks have run.
void Animator::PlayStart() {
    if (m_isStarted || !m_controller) return;
    m_isStarted = true;
    if (!m_controller->GetStart().empty()) Play(m_controller->GetStart());
}

void Animator::Play(std::string_view state) {
    Play(state, m_controller ? m_controller->GetFade() : 0);
}

void Animator::Play(std::string_view name, float fade) {
    // Set even before the state is looked up: a Play that comes before OnEnable must not be
    // replaced by the start state afterwards.
    m_isStarted = true;
    const AnimatorController::State* state = m_controller ? m_controller->Find(name) : nullptr;
    if (!state) {
        Console::Error(fmt::format("The animator of {} has no state \"{}\" ({})",
                                   GetObject().GetName(), name,
                                   m_controller ? m_controller->GetPath() : "no controller"));
        return;
    }
    m_state = name;
    const bool loops = state->loop.value_or(state->clip->IsLooping());
    Start(state->clip, loops ? WrapMode::Loop : WrapMode::Once, SpeedOf(m_state), fade);
}

void Animator::SetTrigger(std::string_view name) {
    Take(name, true);
}

void Animator::SetBool(std::string_view name, bool on) {
    const auto found = m_switches.find(name);
    // A switch that was never set counts as off, so clearing it first does nothing.
    if (on == (found != m_switches.end() && found->second)) return;
    m_switches[std::string(name)] = on;
    Take(name, on);
}

void Animator::Take(std::string_view name, bool on) {
    const AnimatorController::Transition* transition =
        m_controller ? m_controller->FindTransition(name, on) : nullptr;
    if (transition)
        Play(transition->to, transition->fade.value_or(m_controller->GetFade()));
    else
        Console::Error(fmt::format("The animator of {} has no transition for \"{}\"",
                                   GetObject().GetName(), name));
}

float Animator::SpeedOf(const std::string& state) const {
    const auto own = m_speeds.find(state);
    // The two speeds multiply: 0.85 in the controller and 2 here give 1.7. The state has to exist
    // in the controller, as the result of Find is used unchecked.
    return m_controller->Find(state)->speed * (own == m_speeds.end() ? 1 : own->second);
}

void Animator::SetStateSpeed(const std::string& state, float speed) {
    m_speeds[state] = speed;
    if (state == m_state) SetClipSpeed(SpeedOf(state));
}

}  // namespace engine
