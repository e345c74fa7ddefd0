/*
 * Plays a start, a loop and an end clip, one at a time, each in a routine. The start clip leads on
 * to the loop by itself, and the loop goes on until another clip is asked for. m_CurrAnimData
 * holds the current clip, so that asking for it again does not restart it.
 */
#include "beauty/hairsalon/HairMoveAnimationControl.h"

namespace game {

void HairMoveAnimationControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("base_str", base_str);
}

void HairMoveAnimationControl::OnCreate() {
    GameView::OnCreate();
    m_animation = GetComponentInChildren<Animation>();
    const auto make = [this](const char* part, FNWrapMode mode) {
        // A base_str of "hair" gives "hair_start", "hair_loop" and "hair_end", so base_str must be
        // filled in before OnCreate.
        return std::make_shared<FNAnimationData>(FNAnimationData{base_str + "_" + part, "", mode});
    };
    startA = make(start_str, FNWrapMode::Once);
    loopA = make(loop_str, FNWrapMode::Loop);
    endA = make(end_str, FNWrapMode::Once);
}

void HairMoveAnimationControl::Begin(const AnimationPtr& clip) {
    if (!IsActive() || clip == m_CurrAnimData) return;
    // The old routine has to go first: one still waiting for the start clip would later begin the
    // loop over the new clip.
    StopRoutine(m_playing);
    m_playing = StartRoutine(PlayClip(clip));
}

Routine HairMoveAnimationControl::PlayClip(AnimationPtr clip) {
    m_CurrAnimData = clip;
    const auto found = m_animation->GetClip(clip->AnimName);
    if (!found) {
        Console::Error("Animation lost : " + clip->AnimName);
        co_return;
    }
    const bool loops = clip->mWrapMode == FNWrapMode::Loop;
    m_animation->Stop();
    m_animation->SetWrapMode(loops ? WrapMode::Loop : WrapMode::Once);
    m_animation->Play(clip->AnimName, 0.1f);
    // Another clip ends this routine.
    do co_yield Seconds(found->GetLength());
    while (loops);
    if (clip == startA) beginLoop();
    // With no current clip, even the end clip can be asked for again.
    if (clip == endA) m_CurrAnimData = nullptr;
}

}  // namespace game
