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
    fields("animTime", m_animTime);
    fields("_WaitTime", m_waitTime);
    fields("playAnim", playAnim);
    fields("playEffect", playEffect);
    fields("m_DefaultGrey", m_defaultGrey);
}

void WeddingNextScreenButton::AddListeners() {
    FNButton::AddListeners();
    SetGrey(m_defaultGrey);
}

void WeddingNextScreenButton::OnEnable() {
    FNButton::OnEnable();
    StartPulse();
}

void WeddingNextScreenButton::OnDisable() {
    StopPulse();
    FNButton::OnDisable();
}

void WeddingNextScreenButton::SetGrey(bool grey) {
    m_isGrey = grey;
    FNDark::SetImage(&GetObject(), grey ? 150 : 255);
}

void WeddingNextScreenButton::SetWaitTime(float seconds) {
    m_waitTime = seconds;
    StartPulse();
}

void WeddingNextScreenButton::StartPulse() {
    StopPulse();
    m_pulse = StartRoutine(Pulse());
}

void WeddingNextScreenButton::StopPulse() {
    StopRoutine(m_pulse);
    Tweens::Cancel(GetObject());
    GetTransform().SetLocalScale(glm::vec3(1));
}

Routine WeddingNextScreenButton::Pulse() {
    if (!playAnim) co_return;
    co_yield Seconds(m_waitTime);
    do co_yield FrameEnd;
    while (m_isGrey);
    FNAction::ScalePingPongTo(GetObject(), glm::vec3(1.1f), m_animTime, Ease::Linear);
    if (playEffect) FNLoad::LoadSceneObject("particle_getfree", &GetTransform(), true);
}

void WeddingNextScreenButton::OnButtonClick() {
    if (m_isGrey) return;
    StopPulse();
    FNButton::OnButtonClick();
}

}  // namespace game
