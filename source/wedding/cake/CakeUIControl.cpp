/*
 * Runs the panel of the cake kitchen: it holds the current step, fills the scroll list with that
 * step's items and shows a finger hint. A change of step goes through SetCategory, which starts
 * UpdateList; that swaps the list by way of LoadItemList and then shows the hint. Which hints are
 * still due is read from the preferences once and kept in a map. Other classes reach the panel
 * through CakeData::CakeUI, which is set on the first frame.
 */
#include "wedding/cake/CakeUIControl.h"

#include <fmt/format.h>

#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Routine.h"
#include "game/guide/FNGuideManager.h"
#include "game/scenes/GameMainController.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeItemButton.h"

namespace game {
void CakeUIControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_CategoryScroll", m_CategoryScroll);
    fields("m_CakeControl", m_CakeControl);
    fields("m_cakeCenter", m_cakeCenter);
    fields("m_cakeTop", m_cakeTop);
    fields("m_PreButton", m_PreButton);
    fields("m_NextButton", m_NextButton);
}

void CakeUIControl::OnFirstFrame() {
    GameView::OnFirstFrame();
    // Must come before the first step is set, since the hint of that step is looked up in this
    // map.
    InitFingerGuide();
    SetCategory(m_CurCategory);
    CakeData::CakeUI = this;
}

void CakeUIControl::ResetCategory(CakeCategory category) {
    SetCategory(category);
    UpdatePreButton();
    // The cake doesn't turn by itself in the step of the 3D decorations.
    if (m_CakeControl) m_CakeControl->SetAutoRotateEnable(category != CakeCategory::Decoration3d);
    Resources::ReleaseUnused();
}

void CakeUIControl::SetCategory(CakeCategory category) {
    FNDragButton::Clear();
    m_CurCategory = category;
    // Stops a change that is still running, so that a quick second step doesn't leave two routines
    // at work on one list.
    StopRoutine(m_update);
    m_update = StartRoutine(UpdateList());
    if (m_CakeControl) m_CakeControl->SetTopColliderEnable(category == CakeCategory::Topper);
}

void CakeUIControl::UpdatePreButton() {
    if (m_PreButton) m_PreButton->SetActive(m_CurCategory != CakeCategory::Shape);
}

Routine CakeUIControl::UpdateList() {
    if (const Ref<FNGuideManager> guide = GameMainController::Guide()) guide->HideFinger();
    Routine change = m_CategoryScroll->Exchange(Handler<>(this, &CakeUIControl::LoadItemList));
    co_yield change;
    // Waits for the exchange, because LoadItemList sets the m_FirstButton that the finger starts
    // from.
    ShowFingerGuide();
}

void CakeUIControl::ShowFingerGuide() {
    const Ref<FNGuideManager> guide = GameMainController::Guide();
    const Ref<Transform> goal = m_CurCategory == CakeCategory::Topper ? m_cakeTop : m_cakeCenter;
    // The shape step never shows this finger, even while its hint counts as due.
    if (guide && goal && m_FirstButton && m_CurCategory != CakeCategory::Shape &&
        GetGuideEnable(m_CurCategory))
        guide->ShowFinger(m_FirstButton->GetTransform().GetPosition(), goal->GetPosition(), true);
}

void CakeUIControl::InitItemInfo() {
    m_ItemInfoList.clear();
    const int count = CakeData::Instance().GetCount(m_CurCategory);
    for (int i = 1; i <= count; ++i) {
        if (m_CurCategory != CakeCategory::Patten) {
            m_ItemInfoList.push_back({m_CurCategory, i});
            continue;
        }
        // A pattern comes in four colours, and one number holds both: pattern 3 in colour 2 is
        // 302.
        for (int color = 1; color <= 4; ++color)
            m_ItemInfoList.push_back({m_CurCategory, i * 100 + color});
    }
    // The eraser becomes the second button, so the list must already hold an item.
    if (m_CurCategory == CakeCategory::Patten)
        m_ItemInfoList.insert(m_ItemInfoList.begin() + 1, {m_CurCategory, CakeItemInfo::Eraser});
    // Shows the sixth ribbon before the fifth: 1, 2, 3, 4, 6, 5. This needs at least six ribbons.
    if (m_CurCategory == CakeCategory::Ribbon) std::swap(m_ItemInfoList[4], m_ItemInfoList[5]);
}

void CakeUIControl::LoadItemList() {
    // Cleared first, so that the finger can't point from a button of the previous list when no new
    // one is made.
    m_FirstButton = nullptr;
    InitItemInfo();
    FNGridExtensions::SetInfo(*m_CategoryScroll->GridGroup(),
                              CakeCategoryExtentions::GetGridInfo(m_CurCategory));
    for (const CakeItemInfo& item : m_ItemInfoList) CreateItemButton(item);
    m_CategoryScroll->InitSize();
    m_CategoryScroll->SetGridEnable(true);
}

void CakeUIControl::CreateItemButton(const CakeItemInfo& _data) {
    const Ref<CakeItemButton> button =
        _data.CreateButton(m_CategoryScroll->GridGroup()->GetTransform());
    if (!button) return;
    // The first button that could be made, which need not belong to the first item.
    if (!m_FirstButton) m_FirstButton = button;
    if (!m_CakeControl) return;
    // What the cake has already.
    if ((m_CurCategory == CakeCategory::Shape && _data.index == m_CakeControl->ShapeIndex()) ||
        (m_CurCategory == CakeCategory::Topper && _data.index == m_CakeControl->TopIndex()))
        button->SetSelectedButton();
}

std::string CakeUIControl::GetFingetKey(CakeCategory category) {
    return fmt::format("cake_fingerguide_{}", EnumName(category));
}

void CakeUIControl::InitFingerGuide() {
    m_GuideDcit.clear();
    // Follows GetNext from the shape on, so it ends only because the last step is followed by
    // Null. A stored 0 means that the hint is still due.
    for (CakeCategory step = CakeCategory::Shape; step != CakeCategory::Null;
         step = CakeCategoryExtentions::GetNext(step))
        m_GuideDcit[step] = Preferences::GetInt(GetFingetKey(step)) == 0;
}

bool CakeUIControl::GetGuideEnable(CakeCategory category) const {
    const auto found = m_GuideDcit.find(category);
    // A step that isn't in the map counts as done.
    return found != m_GuideDcit.end() && found->second;
}

void CakeUIControl::AddGuideFinished(CakeCategory category) {
    // Returns early once the hint is done, so the preference is written a single time per step.
    if (!GetGuideEnable(category)) return;
    m_GuideDcit[category] = false;
    Preferences::SetInt(GetFingetKey(category), 1);
}

void CakeUIControl::PlayNextButtonComplete() {
    if (!m_NextButton) return;
    m_NextButton->PlayPingpong();
    m_NextButton->PlayShowEffect();
}

void CakeUIControl::PlayPingpong() {
    if (m_NextButton) m_NextButton->PlayPingpong();
}

}  // namespace game
