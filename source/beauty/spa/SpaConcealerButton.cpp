/*
 * Rubs out the concealer layer on the main paint kit under the dragged tool and marks the spots it
 * reaches in SpaData. When the last one is marked, the rest of the layer is cleared at once, but
 * the next step is announced only when the drag ends.
 */
#include "beauty/spa/SpaConcealerButton.h"

#include "beauty/spa/SpaData.h"
#include "game/audio/FNSound.h"

namespace game {

void SpaConcealerButton::Describe(Fields& fields) {
    SpaDragButton::Describe(fields);
    fields("m_Particle", m_Particle);
}

void SpaConcealerButton::OnFirstFrame() {
    SpaDragButton::OnFirstFrame();
    BackAnimation = false;
    SpaData::Instance().m_ConcealerData.Clear();
}

void SpaConcealerButton::OnButtonPress(bool press) {
    SpaDragButton::OnButtonPress(press);
    if (press) Face().FaceToCamera();
}

void SpaConcealerButton::BeginUse() {
    Face().SetEyeOpenEnable(false);
    FNSound::Play(GetObject(), GameAudioType::Spa_Concealer, true);
    // Remembered so that EndUse can tell the drag that finished the step from later ones, and the
    // signal goes out once.
    m_DragFinished = m_Finished;
}

void SpaConcealerButton::Use() {
    if (m_Finished) return;
    const auto hit = FindFaceHit();
    if (!hit) {
        Face().MainPaintKit().PaintEnd();
        m_Particle->Stop();
        return;
    }
    Face().MainPaintKit().Paint(hit->x, hit->y);
    CheckPoints(*hit);
    if (!m_Particle->IsPlaying()) m_Particle->Play();
}

void SpaConcealerButton::CheckPoints(const glm::vec2& place) {
    SpaItemData& points = SpaData::Instance().m_ConcealerData;
    // The spots lie so close together that the first one in reach would hide its neighbour.
    const int point = SpaData::FindNearest(points.PosData(), place, 0.004f);
    // A spot that is rubbed again is found again; AddFinished ignores the repeat, so the count
    // stays right.
    if (point >= 0) points.AddFinished(point);
    if (!points.IsAllFinished()) return;
    m_Finished = true;
    Face().EraseTextures(SpaCategory::Concealer);
    Face().PlayFaceEffect();
}

void SpaConcealerButton::EndUse() {
    FNSound::Stop(GetObject());
    Face().SetEyeOpenEnable(true);
    Face().MainPaintKit().PaintEnd();
    m_Particle->Stop();
    if (!m_DragFinished && m_Finished) m_NextSingal->Dispatch(SpaCategory::Concealer);
}

}  // namespace game
