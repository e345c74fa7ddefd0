/*
 * Samples the clip by hand, frame by frame at m_time, with automatic play turned off, and destroys
 * the object at once if there is no clip.
 */
#include "game/effects/AnimationAutoDestory.h"

#include "engine/routine/Clock.h"

namespace game {

void AnimationAutoDestory::OnCreate() {
    m_animation = GetComponentInChildren<Animation>(true);
    if (m_animation && m_animation->GetClip())
        m_animation->SetPlayAutomatically(false);
    else
        GetObject().Destroy();
}

void AnimationAutoDestory::OnFrame() {
    if (!m_animation || m_time >= m_animation->GetClip()->GetLength()) return GetObject().Destroy();
    m_animation->Sample(m_time);
    m_time += Clock::FrameTime();
}

}  // namespace game
