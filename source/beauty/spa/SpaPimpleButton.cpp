/*
 * Serves both the needle and the swab, told apart by m_category. A press sets up the paint kit;
 * during the drag, a pimple found under the tip is painted over, recorded and answered with sound
 * and particles. The effect on the face comes with the last pimple, but the signal for the next
 * step waits until the tool is let go.
 */
#include "beauty/spa/SpaPimpleButton.h"

#include "beauty/spa/SpaData.h"
#include "beauty/spa/SpaParticleControl.h"
#include "game/audio/FNSound.h"

namespace game {

void SpaPimpleButton::Describe(Fields& fields) {
    SpaDragButton::Describe(fields);
    fields("canvasMask", canvasMask);
    fields("m_category", m_category);
}

void SpaPimpleButton::OnFirstFrame() {
    SpaDragButton::OnFirstFrame();
    BackAnimation = false;
    m_Patten = std::make_shared<FenuMakeupPattern>(canvasMask, FillMode::BrushArea);
}

void SpaPimpleButton::OnButtonPress(bool press) {
    SpaDragButton::OnButtonPress(press);
    SetScale(m_Shadow, m_Icon, press);
    if (!press) return;
    Face().FaceToCamera();
    // The paint kit belongs to the face and not to this tool, so layer and pattern are set anew on
    // each press.
    Face().MainPaintKit().SetCurrentCanvasLayer(SpaCategoryExtensions::GetPaintLayer(m_category));
    Face().MainPaintKit().CurrentPattern = m_Patten;
}

void SpaPimpleButton::BeginUse() {
    Face().SetEyeOpenEnable(false);
    Face().ShowPimpleGuide(m_category);
    // Kept for EndUse, which has to tell the drag that finished the pimples from a later one that
    // found them finished.
    m_Finished = SpaData::Instance().ArePimplesFinished();
    Face().FaceToCamera();
}

void SpaPimpleButton::Use() {
    const auto hit = FindFaceHit();
    if (!hit) return;
    const SpaData& data = SpaData::Instance();
    // Compared again after the treatment, so the effect plays in the one call that brings the
    // change.
    const bool wasFinished = data.ArePimplesFinished();
    // Each tool searches its own list; a negative result means that no pimple is near enough.
    const int pimple = SpaData::FindNear(
        m_category == SpaCategory::PimpleSwab ? data.m_PimpleSwabData : data.m_PimpleData, *hit,
        0.001f);
    if (pimple >= 0) Treat(pimple);
    if (!wasFinished && data.ArePimplesFinished()) Face().PlayFaceEffect();
}

void SpaPimpleButton::Treat(int pimple) {
    SpaData& data = SpaData::Instance();
    // The place comes from m_PimpleData for the swab too, so an index has to mean the same pimple
    // in both lists. The paint goes on that place, not on where the tip happened to hit.
    const glm::vec2 place = data.m_PimpleData.PosData()[static_cast<std::size_t>(pimple)];
    Face().MainPaintKit().Paint(place.x, place.y);
    // Ending the stroke at once keeps two pimples from being joined by one.
    Face().MainPaintKit().PaintEnd();
    data.m_Particle->ShowPimple(ScreenPoint(*m_Icon));
    if (m_category == SpaCategory::PimpleSwab) {
        FNSound::Play(GameAudioType::Spa_PimpleSwab);
        data.AddPimpleSwab(pimple);
        // Shown after the pimple is recorded, so that the guide is made from the new state.
        Face().ShowPimpleGuide(m_category);
    } else {
        FNSound::Play(GameAudioType::Spa_Pimple);
        data.AddPimple(pimple);
        Face().Play(GameData::Instance().CA_Face_Pain);
        Face().HidePimpleGuide();
    }
}

void SpaPimpleButton::EndUse() {
    Face().SetEyeOpenEnable(true);
    Face().HidePimpleGuide();
    if (!m_Finished && SpaData::Instance().ArePimplesFinished())
        m_NextSingal->Dispatch(SpaCategory::Pimple);
}

}  // namespace game
