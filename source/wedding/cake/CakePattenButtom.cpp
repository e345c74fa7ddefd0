/*
 * Carries a pattern or the eraser to the cake. The start of the drag sets the pattern control to
 * print or erase, moves swap icon and stamp and paint at the button's position, and the end closes
 * the stroke and hides the stamp.
 */
#include "wedding/cake/CakePattenButtom.h"

#include "game/analytics/FNFlurry.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNTool.h"
#include "wedding/cake/CakePattenControl.h"

namespace game {

// Hidden while it was carried.
void CakePattenButtom::OnDisable() {
    // A disabled button may get no end of its drag, so the stamp is hidden here too.
    if (IsCarried() && m_CakeControl && m_CakeControl->PattenControl())
        m_CakeControl->PattenControl()->ShowTool(false);
    CakeItemButton::OnDisable();
}

void CakePattenButtom::OnStartDarg() {
    CakeItemButton::OnStartDarg();
    m_Icon->SetEnabled(false);
    m_ResultChanged = false;
    const Ref<CakePattenControl> cake = m_CakeControl ? m_CakeControl->PattenControl() : nullptr;
    if (cake) {
        const bool erases = m_ItemInfo.index == CakeItemInfo::Eraser;
        // The eraser leaves the chosen pattern loaded, so picking the same pattern again needs no
        // new textures.
        if (!erases) cake->SetPattenIndex(m_ItemInfo.index);
        cake->SetEraseEnable(erases);
    }
    FNFlurry::Count("CakeDesign_part3_select_decoration_paste");
}

void CakePattenButtom::OnFNDragMove(const PointerEvent& event) {
    CakeItemButton::OnFNDragMove(event);
    // IsOnItsWay comes first because it checks m_CakeControl, which the second test dereferences.
    if (!IsOnItsWay() || !m_CakeControl->PattenControl()) return;
    CakePattenControl& cake = *m_CakeControl->PattenControl();
    cake.ShowTool(HideIconOutside());
    // Set but not taken back: a later miss in the same drag doesn't undo what was painted.
    if (cake.Paint(glm::vec2(FNTool::GetUIToScreenPos(GetTransform().GetPosition()))))
        m_ResultChanged = true;
}

void CakePattenButtom::OnFNDragEnd(const PointerEvent& event) {
    const bool wasCarried = IsCarried();
    CakeItemButton::OnFNDragEnd(event);
    if (!wasCarried) return;
    if (m_CakeControl && m_CakeControl->PattenControl()) {
        m_CakeControl->PattenControl()->PaintEnd();
        m_CakeControl->PattenControl()->ShowTool(false);
    }
    FNSound::Stop(GetObject());
    if (m_ResultChanged) FNFlurry::Count("CakeDesign_part3_apply_decoration_paste");
}

// The icon was hidden at the start and switched during the drag; whatever its state, it shows
// again once the button is back.
void CakePattenButtom::MoveBackFinish() {
    m_Icon->SetEnabled(true);
}

}  // namespace game
