/*
 * Lets the button pulse after a wait, as soon as it isn't grey, and swallows its clicks while it
 * is. Enabling the button or setting another wait starts the pulse routine afresh; disabling it or
 * an accepted click stops the pulse.
 */
#include "wedding/ceremony/WeddingNextScreenButton.h"

#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNDark.h"
#include "game/utilities/FNLoad.h"

namespace game {

void WeddingNextScreenButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("animTime", animTime);
    fields("_WaitTime", m_WaitTime);
    fields("playAnim", playAnim);
    fields("playEffect", playEffect);
    fields("m_DefaultGrey", m_DefaultGrey);
}

void WeddingNextScreenButton::AddListeners() {
    FNButton::AddListeners();
    Setgrey(m_DefaultGrey);
}

void WeddingNextScreenButton::OnEnable() {
    FNButton::OnEnable();
    StartPulse();
}

void WeddingNextScreenButton::OnDisable() {
    StopPulse();
    FNButton::OnDisable();
}

void WeddingNextScreenButton::Setgrey(bool isGrey) {
    mIsGrey = isGrey;
    FNDark::SetImage(&GetObject(), isGrey ? 150 : 255);
}

void WeddingNextScreenButton::SetwaitTime(float waitTime) {
    m_WaitTime = waitTime;
    StartPulse();
}

void WeddingNextScreenButton::StartPulse() {
    // Ends an earlier routine first, so that a new wait replaces the old one instead of running
    // beside it.
    StopPulse();
    m_pulse = StartRoutine(Pulse());
}

void WeddingNextScreenButton::StopPulse() {
    StopRoutine(m_pulse);
    // The tween outlives the routine that began it, so it is cancelled separately. It may stop at
    // any size up to 1.1, hence the reset to 1.
    Tweens::Cancel(GetObject());
    GetTransform().SetLocalScale(glm::vec3(1));
}

Routine WeddingNextScreenButton::Pulse() {
    if (!playAnim) co_return;
    co_yield Seconds(m_WaitTime);
    // Passes at least one frame, then looks again after each until Setgrey(false) has been called.
    do co_yield FrameEnd;
    while (mIsGrey);
    FNAction::ScalePingPongTo(GetObject(), glm::vec3(1.1f), animTime, Ease::Linear);
    if (playEffect) FNLoad::LoadSceneObject("particle_getfree", &GetTransform(), true);
}

void WeddingNextScreenButton::OnButtonClick() {
    if (mIsGrey) return;
    StopPulse();
    FNButton::OnButtonClick();
}

}  // namespace game
