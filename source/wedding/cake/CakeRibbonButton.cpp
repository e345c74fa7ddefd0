/*
 * Carries a ribbon from the list over the cake and ties it to each tier that the control reports
 * during the drag, remembering in m_ResultChanged whether one was handed over.
 */
#include "wedding/cake/CakeRibbonButton.h"

#include "game/analytics/FNFlurry.h"
#include "wedding/cake/CakeRibbonControl.h"

namespace game {

void CakeRibbonButton::OnStartDarg() {
    CakeItemButton::OnStartDarg();
    FNFlurry::Count("CakeDesign_part4_select_ribbon");
    m_ResultChanged = false;
}

void CakeRibbonButton::OnFNDragMove(const PointerEvent& event) {
    CakeItemButton::OnFNDragMove(event);
    if (!IsOnItsWay() || !m_CakeControl->RibbonControl()) return;
    const int layer = m_CakeControl->RibbonControl()->GetTouchLayer();
    if (layer < 0) return;
    m_CakeControl->RibbonControl()->AddRibbon(layer, m_ItemInfo.index);
    m_ResultChanged = true;
}

void CakeRibbonButton::OnFNDragEnd(const PointerEvent& event) {
    // Read before the base class ends the drag, because the count below depends on the state
    // during it.
    const bool wasCarried = IsCarried();
    CakeItemButton::OnFNDragEnd(event);
    if (wasCarried && m_ResultChanged) FNFlurry::Count("CakeDesign_part4_apply_ribbon");
}

}  // namespace game
