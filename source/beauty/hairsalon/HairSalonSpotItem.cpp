/*
 * Runs a drag tool over a list of spots collected once at creation. Drag start shows the stream
 * and calls BeginUse, each move in use calls Work for every spot, and subclasses call HasDoneAll
 * when a spot reports back.
 */
#include "beauty/hairsalon/HairSalonSpotItem.h"

#include "game/audio/FNSound.h"

namespace game {

void HairSalonSpotItem::Describe(Fields& fields) {
    HairSalonBaseItem::Describe(fields);
    fields("paoWaterParent", paoWaterParent);
    fields("moveTarget", moveTarget);
}

void HairSalonSpotItem::OnCreate() {
    HairSalonBaseItem::OnCreate();
    paoWaterList = paoWaterParent->GetComponentsInChildren<HairSalonPaoWater>(true);
    paoLen = static_cast<int>(paoWaterList.size());
}

void HairSalonSpotItem::OnEnable() {
    HairSalonBaseItem::OnEnable();
    paoWaterParent->GetObject().SetActive(true);
}

void HairSalonSpotItem::OnDisable() {
    HairSalonBaseItem::OnDisable();
    if (paoWaterParent) paoWaterParent->GetObject().SetActive(false);
}

void HairSalonSpotItem::OnFNDragStart(const PointerEvent& event) {
    if (!m_EnableDrag || IsBusy()) return;
    HairSalonBaseItem::OnFNDragStart(event);
    ShowStream(true);
    BeginUse();
}

void HairSalonSpotItem::OnFNDragMove(const PointerEvent& event) {
    HairSalonBaseItem::OnFNDragMove(event);
    if (!IsInUse()) return;
    for (const auto& spot : paoWaterList) Work(*spot);
}

void HairSalonSpotItem::OnFNDragEnd(const PointerEvent& event) {
    HairSalonBaseItem::OnFNDragEnd(event);
    ShowStream(false);
}

void HairSalonSpotItem::ShowStream(bool show) {
    if (!moveTarget) return;
    // Only the alpha changes, so the tool's image stays active while the stream stands in for it.
    baseImg->SetColor(Color(1, 1, 1, show ? 0 : 1));
    moveTarget->SetActive(show);
    if (!show || FNSound::GetSoundEnable()) return;
    if (const auto sound = moveTarget->GetComponentInChildren<AudioSource>()) sound->Stop();
}

// With 3 spots the calls give false, false, true, then false for good. The flag is set before the
// virtual OnFNDragEnd, since overrides read it there.
bool HairSalonSpotItem::HasDoneAll() {
    if (m_Finished || ++m_Done < paoLen) return false;
    m_Finished = true;
    OnFNDragEnd({});
    return true;
}

}  // namespace game
