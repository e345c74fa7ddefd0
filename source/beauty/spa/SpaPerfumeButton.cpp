/*
 * Fills a bar by the time the bottle is held in a drag, whether or not it moves. Each drag starts
 * from an empty bar, so short sprays do not add up. The step is passed on in the frame that fills
 * the bar, while the release decides how the face goes on.
 */
#include "beauty/spa/SpaPerfumeButton.h"

#include <algorithm>

#include "beauty/spa/SpaData.h"
#include "beauty/spa/SpaParticleControl.h"
#include "engine/routine/Clock.h"
#include "game/audio/FNSound.h"

namespace game {

void SpaPerfumeButton::Describe(Fields& fields) {
    SpaDragButton::Describe(fields);
    fields("m_Progress", m_Progress);
    fields("m_Bar", m_Bar);
    fields("m_ParticlePos", m_ParticlePos);
}

void SpaPerfumeButton::BeginUse() {
    m_Amount = 0;
    m_Progress->SetFillAmount(0);
    m_Bar->SetActive(true);
    Face().SetEyeOpenEnable(false);
    Face().FaceToCamera();
    FNSound::Play(GetObject(), GameAudioType::Spa_Perfume, true);
}

void SpaPerfumeButton::OnFrame() {
    if (!InDrag) return;
    // Stands before the test for a full bar, so the spray goes on until the bottle is let go.
    SpaData::Instance().m_Particle->ShowPerfume(ScreenPoint(*m_ParticlePos));
    if (m_Amount >= 1) return;
    // A frame of 0.02 seconds adds 0.008, so the bar is full after about 2.5 seconds. The cap
    // makes the last value exactly 1, and the test above then keeps the signal to one per drag.
    m_Amount = std::min(m_Amount + Clock::FrameTime() * 0.4f, 1.0f);
    m_Progress->SetFillAmount(m_Amount);
    if (m_Amount < 1) return;
    m_NextSingal->Dispatch(SpaCategory::Perfume);
    Face().PlayFaceEffect();
}

void SpaPerfumeButton::EndUse() {
    SpaData::Instance().m_Particle->HidePerfume();
    m_Bar->SetActive(false);
    FNSound::Stop(GetObject());
    // Let go too early, the face may open its eyes again; after a full bar the perfume animation
    // is played instead.
    if (m_Amount < 1) return Face().SetEyeOpenEnable(true);
    Face().Character()->Animation()->SetAutoSwithEnable(true);
    Face().Play(GameData::Instance().CA_Face_Perfume);
}

}  // namespace game
