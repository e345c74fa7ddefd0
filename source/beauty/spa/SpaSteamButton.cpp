/*
 * Shows steam at m_ParticlePos while the tool is dragged and fills a bar as long as that point is
 * over the face. BeginUse empties m_Amount, OnFrame raises it and EndUse reads it, so progress
 * doesn't carry over from one drag to the next.
 */
#include "beauty/spa/SpaSteamButton.h"

#include <algorithm>

#include "beauty/spa/SpaData.h"
#include "beauty/spa/SpaParticleControl.h"
#include "engine/routine/Clock.h"
#include "game/audio/FNSound.h"

namespace game {

void SpaSteamButton::Describe(Fields& fields) {
    SpaDragButton::Describe(fields);
    fields("m_Spirte_Normal", m_Spirte_Normal);
    fields("m_Spirte_Drag", m_Spirte_Drag);
    fields("m_IconImage", m_IconImage);
    fields("m_Progress", m_Progress);
    fields("m_Bar", m_Bar);
    fields("m_ParticlePos", m_ParticlePos);
}

void SpaSteamButton::BeginUse() {
    BackAnimation = false;
    m_IconImage->SetSprite(m_Spirte_Drag);
    m_Amount = 0;
    m_Progress->SetFillAmount(0);
    m_Bar->SetActive(true);
    Face().FaceToCamera();
    Face().SetEyeOpenEnable(false);
    FNSound::Play(GetObject(), GameAudioType::Spa_Steam, true);
    Use();
}

void SpaSteamButton::Use() {
    SpaData::Instance().m_Particle->ShowSteam(ScreenPoint(*m_ParticlePos));
}

void SpaSteamButton::OnFrame() {
    if (!InDrag || m_Amount >= 1 || !Face().IsTouchFace(ScreenPoint(*m_ParticlePos))) return;
    // The bar takes 1 / 0.4 = 2.5 seconds over the face; a frame of 0.05 seconds adds 0.02.
    // Stopping at 1 lets the check above end the filling, so the effect plays once in a drag.
    m_Amount = std::min(m_Amount + Clock::FrameTime() * 0.4f, 1.0f);
    m_Progress->SetFillAmount(m_Amount);
    if (m_Amount >= 1) Face().PlayFaceEffect();
}

void SpaSteamButton::EndUse() {
    FNSound::Stop(GetObject());
    m_IconImage->SetSprite(m_Spirte_Normal);
    SpaData::Instance().m_Particle->HideSteam();
    m_Bar->SetActive(false);
    Face().SetEyeOpenEnable(true);
    // A drag let go with the bar part full reports nothing, and the step has to be begun again.
    if (m_Amount >= 1) m_NextSingal->Dispatch(SpaCategory::Steam);
}

}  // namespace game
