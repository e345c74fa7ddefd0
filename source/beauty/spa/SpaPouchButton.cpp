/*
 * Rubs over the face and ticks off the points it passes until none is left. The effect and the
 * signal belong to the drag in which the last point is reached. Use erases the remaining texture
 * on the call after that point; EndUse makes up for it if no such call came, and then announces
 * the next step.
 */
#include "beauty/spa/SpaPouchButton.h"

#include "beauty/spa/SpaData.h"
#include "game/audio/FNSound.h"

namespace game {

void SpaPouchButton::OnFirstFrame() {
    SpaDragButton::OnFirstFrame();
    BackAnimation = false;
    // Each newly loaded tool begins with no point ticked off, also when the step is chosen again.
    SpaData::Instance().m_PouchData.Clear();
}

void SpaPouchButton::OnButtonPress(bool press) {
    SpaDragButton::OnButtonPress(press);
    SetScale(m_Shadow, m_Icon, press);
    if (press) Face().FaceToCamera();
}

void SpaPouchButton::BeginUse() {
    Face().SetEyeOpenEnable(false);
    Face().ShowPouchGuide();
    FNSound::Play(GetObject(), GameAudioType::Spa_Pouch, true);
    // Remembers whether the work was done before this drag; if so, neither effect nor signal is
    // repeated.
    m_Finished = SpaData::Instance().m_PouchData.IsAllFinished();
}

void SpaPouchButton::Use() {
    SpaItemData& points = SpaData::Instance().m_PouchData;
    if (points.IsAllFinished()) return TakeOffRest();
    const auto hit = FindFaceHit();
    if (!hit) return;
    // Paints wherever the tip touches the face; the search for a point below does not limit it.
    Face().MainPaintKit().Paint(hit->x, hit->y);
    const int point = SpaData::FindNear(points, *hit, 0.0025f);
    if (point < 0) return;
    points.AddFinished(point);
    Face().ShowPouchGuide();
}

void SpaPouchButton::TakeOffRest() {
    // Use may come here many times in one drag, and EndUse once more; the exchange lets the first
    // call through and stops the others.
    if (m_Finished || std::exchange(PlayedEffect, true)) return;
    Face().EraseTextures(SpaCategory::Pouch);
    Face().PlayFaceEffect();
}

void SpaPouchButton::EndUse() {
    Face().SetEyeOpenEnable(true);
    Face().Play(GameData::Instance().CA_Spa_Standby_Loop);
    FNSound::Stop(GetObject());
    // Use leaves its stroke open from call to call, so it is closed here, before the rest is
    // erased.
    Face().MainPaintKit().PaintEnd();
    if (m_Finished || !SpaData::Instance().m_PouchData.IsAllFinished()) return;
    // The finger may have left with the last touch.
    TakeOffRest();
    m_NextSingal->Dispatch(SpaCategory::Pouch);
}

}  // namespace game
