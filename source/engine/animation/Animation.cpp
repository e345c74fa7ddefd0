/*
 * Chooses a clip by name and hands it to the player underneath, which keeps the time and the pose.
 * Playing, sampling and the start on being shown all choose through GetClip.
 */
#include "engine/animation/Animation.h"

#include "engine/device/Console.h"

namespace engine {

void Animation::Describe(Fields& fields) {
    AnimationPlayer::Describe(fields);
    fields("set", m_set);
    fields("clips", m_clips);
    fields("wrapMode", m_mode);
    fields("playAutomatically", m_playsAutomatically);
}

void Animation::OnEnable() {
    AnimationPlayer::OnEnable();
    if (m_playsAutomatically && GetClip()) Play();
}

// The object's own clips come before those of the set, so they hide the same names there; empty
// entries are skipped.
std::shared_ptr<AnimationClip> Animation::GetClip(std::string_view name) const {
    for (const auto& clip : m_clips)
        if (clip && (name.empty() || clip->GetName() == name)) return clip;
    if (!m_set || m_set->GetClips().empty()) return nullptr;
    return name.empty() ? m_set->GetClips().front() : m_set->Find(name);
}

void Animation::Play(std::string_view name, float fade) {
    if (auto clip = GetClip(name))
        Start(std::move(clip), m_mode, 1, fade);
    else
        Console::Error(fmt::format("{} has no clip \"{}\"", GetObject().GetName(), name));
}

void Animation::SetPlayAutomatically(bool plays) {
    // Only the change from on to off stops; switching off again leaves a clip from Play running.
    if (!plays && m_playsAutomatically) Stop();
    m_playsAutomatically = plays;
}

void Animation::Sample(float time, std::string_view name) {
    if (const auto clip = GetClip(name)) Show(clip, time);
}

}  // namespace engine
