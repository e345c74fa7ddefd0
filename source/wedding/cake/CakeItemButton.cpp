/*
 * Common behaviour of the kitchen's buttons. InitInfo fills a button from its item and fetches the
 * cake and the guide flag from the panel; the drag methods of derived buttons then rely on these.
 * The marks work through ShowMark, and Selected_Button, shared by the buttons, lets a new choice
 * clear the previous one.
 */
#include "wedding/cake/CakeItemButton.h"

#include "game/audio/FNSound.h"
#include "game/guide/FNGuideManager.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeUIControl.h"

namespace game {

void CakeItemButton::Describe(Fields& fields) {
    FNScrollDragButton::Describe(fields);
    fields("m_Icon", m_Icon);
    fields("m_Selected", m_Selected);
}

void CakeItemButton::InitInfo(const CakeItemInfo& _data) {
    m_ItemInfo = _data;
    GetObject().SetName(_data.GetUIName());
    if (m_Icon) {
        // The eraser needs its own name: GetSpriteName would turn pattern index 0 into
        // "cakedesign_decoration_2d_000_000", with a colour part.
        const bool isEraser =
            _data.category == CakeCategory::Patten && _data.index == CakeItemInfo::Eraser;
        FNLoad::SetSprite(*m_Icon,
                          isEraser ? "cakedesign_decoration_2d_000" : _data.GetSpriteName(), true);
    }
    SetUnSelected();
    const Ref<CakeUIControl> panel = CakeData::CakeUI;
    // Without a panel m_CakeControl isn't set here, and a button with no cake doesn't pass
    // IsOnItsWay.
    if (!panel) return;
    m_GuideEnable = panel->GetGuideEnable(_data.category);
    m_CakeControl = panel->Cake();
}

void CakeItemButton::ShowMark(bool show) {
    InSelected = show;
    if (m_Selected) m_Selected->SetActive(show);
}

void CakeItemButton::SetSelectedButton() {
    if (Selected_Button && Selected_Button != this) Selected_Button->SetUnSelected();
    Selected_Button = this;
    SetSelected();
}

void CakeItemButton::OnDressSelected(bool pSelected) {
    if (!pSelected) return;
    SetSelected();
    const auto mark = m_Selected ? m_Selected->GetComponent<Image>() : nullptr;
    if (mark) mark->SetEnabled(true);
}

void CakeItemButton::OnStartDarg() {
    if (m_Icon && m_Icon->IsEnabled()) FNSound::Play(m_SoundType);
    HideGuide();
}

void CakeItemButton::HideGuide() {
    // The flag is cleared as it is read, so the finger is hidden and the guide reported as
    // finished on the first drag, not on later ones.
    if (!std::exchange(m_GuideEnable, false)) return;
    if (const Ref<FNGuideManager> guide = GameMainController::Guide()) guide->HideFinger();
    if (const Ref<CakeUIControl> panel = CakeData::CakeUI)
        panel->AddGuideFinished(m_ItemInfo.category);
}

// A true result also promises that m_CakeControl is set; derived buttons use it afterwards without
// another check.
bool CakeItemButton::IsOnItsWay() const {
    return IsCarried() && !InMoveBack && m_CakeControl &&
           GameMainController::SceneStaus() == SceneStatus::Play;
}

bool CakeItemButton::HideIconOutside() {
    const bool isOverList = IsOutFrame();
    if (m_Icon) m_Icon->SetEnabled(isOverList);
    return !isOverList;
}

}  // namespace game
