/*
 * Gives the cake a new shape or topper by sending the item in a signal, either during the drag,
 * once IsReached holds, or when the finger lets go. The subclasses decide what counts as reached
 * and what is counted or scored.
 */
#include "wedding/cake/CakeWholeButtons.h"

#include "engine/ioc/Injector.h"
#include "game/analytics/FNFlurry.h"
#include "wedding/cake/CakeData.h"

namespace game {

void CakeWholeButton::Inject(Injector& injector) {
    CakeItemButton::Inject(injector);
    injector(m_ItemSingal);
}

void CakeWholeButton::OnStartDarg() {
    CakeItemButton::OnStartDarg();
    SetUnSelected();
}

void CakeWholeButton::OnFNDragMove(const PointerEvent& event) {
    CakeItemButton::OnFNDragMove(event);
    if (!IsOnItsWay() || !IsReached()) return;
    OnReached();
    m_ItemSingal->Dispatch(m_ItemInfo);
    // Chosen, but unmarked while it travels; MoveBackFinish marks it again if it is still the
    // chosen one.
    SetSelectedButton();
    SetUnSelected();
    // Calls the base version, since this class's own would send the item a second time.
    CakeItemButton::OnFNDragEnd(event);
}

void CakeWholeButton::OnFNDragEnd(const PointerEvent& event) {
    // An item already on its way back isn't sent again.
    if (IsCarried() && !InMoveBack) {
        OnLetGo();
        m_ItemSingal->Dispatch(m_ItemInfo);
        SetSelectedButton();
    }
    CakeItemButton::OnFNDragEnd(event);
}

void CakeWholeButton::MoveBackFinish() {
    if (Selected_Button == this) SetSelected();
}

void CakeShapeButton::OnButtonClick() {
    CakeWholeButton::OnButtonClick();
    m_ItemSingal->Dispatch(m_ItemInfo);
    SetSelectedButton();
    OnLetGo();
}

bool CakeShapeButton::IsReached() const {
    // The shape that the cake already has is never reached, however long the finger stays there.
    return m_CakeControl->ShapeIndex() != m_ItemInfo.index && m_CakeControl->IsTouch();
}

void CakeShapeButton::OnLetGo() {
    FNFlurry::Count("CakeDesign_part1_select_cake_shape");
}

void CakeTopperButton::OnStartDarg() {
    CakeWholeButton::OnStartDarg();
    FNFlurry::Count("CakeDesign_part5_select_top");
}

bool CakeTopperButton::IsReached() const {
    return m_CakeControl->TopIndex() != m_ItemInfo.index && m_CakeControl->IsTouchTop();
}

void CakeTopperButton::OnReached() {
    FNFlurry::Count("CakeDesign_part5_apply_top");
    CakeData::Instance().AddFinishedScore(CakeCategory::Topper);
}

}  // namespace game
