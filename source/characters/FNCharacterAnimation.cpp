/*
 * Plays clips on the animator below the character, each in a routine that waits for the clip's
 * length, repeats the sound of a loop and then asks the scene's table for the next clip.
 * PlayAnimation keeps its routine in m_playing, where Stop finds it. StartPlay keeps its own
 * apart, so m_turn is what tells such a clip that another has begun.
 */
#include "characters/FNCharacterAnimation.h"

#include "engine/device/Console.h"
#include "engine/resource/Resources.h"
#include "game/audio/FNSound.h"

namespace game {

void FNCharacterAnimation::OnCreate() {
    m_animator = GetComponentInChildren<Animator>(true);
}

void FNCharacterAnimation::SetAnimatorController(const std::string& name) {
    const auto controller = Resources::Load<AnimatorController>(name);
    if (!controller) return Console::Error("RuntimeAnimatorController is null : " + name);
    if (m_animator) m_animator->SetController(controller);
}

std::shared_ptr<AnimationClip> FNCharacterAnimation::GetAnimationClip(
    const std::string& name) const {
    const auto controller = m_animator ? m_animator->GetController() : nullptr;
    const auto* state = controller ? controller->Find(name) : nullptr;
    if (state && state->clip) return state->clip;
    Console::Error("CharacterAnimator doesn't contain :" + name);
    return nullptr;
}

float FNCharacterAnimation::GetAnimatinClipLength(const FNAnimationData& clip) const {
    const auto found = GetAnimationClip(clip.AnimName);
    if (!found) return 0;
    // The animator and its controller are there, since GetAnimationClip has just found the clip
    // through them. A clip of 3 seconds at speed 1.5 lasts 2; a speed of 0 or less counts as
    // normal speed.
    const float speed = m_animator->GetController()->Find(clip.AnimName)->speed;
    return speed > 0 ? found->GetLength() / speed : found->GetLength();
}

RoutineHandle FNCharacterAnimation::StartClip(const AnimationPtr& clip) {
    Stop();
    Console::Log("pAnimData : " + clip->AnimName);
    // The raised number overtakes a clip from StartPlay, which the Stop above doesn't reach.
    return StartRoutine(PlayClip(clip, ++m_turn));
}

void FNCharacterAnimation::PlayAnimation(AnimationPtr clip) {
    if (!clip) return;
    // Called before the clip begins, so CurrAnimData doesn't give the new clip yet.
    m_OnPlayAnimation(clip);
    m_playing = StartClip(clip);
}

Routine FNCharacterAnimation::StartPlay(AnimationPtr clip) {
    if (!clip) co_return;
    const RoutineHandle playing = StartClip(clip);
    co_yield Ended(playing);
}

void FNCharacterAnimation::Stop() {
    StopRoutine(m_playing);
}

void FNCharacterAnimation::Pose(const FNAnimationData& clip) {
    Stop();
    m_currAnimData = nullptr;
    // An unknown clip leaves the stance as it is, but what was playing has been stopped by then.
    if (!GetAnimationClip(clip.AnimName)) return;
    m_animator->Play(clip.AnimName);
    m_animator->Settle();
}

// While the character is hidden or has no table, the chain of clips ends here, and it takes
// another call to go on.
void FNCharacterAnimation::SwitchAnimation() {
    if (GetObject().IsActive() && m_sceneAnimData)
        PlayAnimation(m_sceneAnimData->GetNextAnimData());
}

void FNCharacterAnimation::PlayTouch(CharacterPart part) {
    if (m_sceneAnimData) PlayAnimation(m_sceneAnimData->GetTouchData(part));
}

void FNCharacterAnimation::SetStopSound() {
    FNSound::Stop(GetObject());
}

void FNCharacterAnimation::PlaySound(const FNAnimationData& clip) {
    if (m_soundEnable) FNSound::Play(GetObject(), clip.Audio, false);
}

Routine FNCharacterAnimation::PlayClip(AnimationPtr clip, int turn) {
    m_currAnimData = clip;
    const float length = GetAnimatinClipLength(*clip);
    // A clip that the controller lacks has length 0. It ends here without a sound, and the table
    // isn't asked for another.
    if (length <= 0) {
        Console::Error("Animation lost : " + clip->AnimName);
        m_currAnimData = nullptr;
        co_return;
    }
    m_animator->Play(clip->AnimName);
    if (m_soundEnable) SetStopSound();
    PlaySound(*clip);
    co_yield Seconds(length);
    // The last stance is held: the clip stays the current one and no other follows by itself.
    if (clip->mWrapMode == FNWrapMode::ClampForever) co_return;
    // The number is compared after each round, so an overtaken loop plays no further sound.
    while (clip->mWrapMode == FNWrapMode::Loop && turn == m_turn) {
        PlaySound(*clip);
        co_yield Seconds(length);
    }
    // Another clip may have begun over one that nobody stopped.
    if (turn != m_turn) co_return;
    m_currAnimData = nullptr;
    if (m_autoSwitch) SwitchAnimation();
}

}  // namespace game
