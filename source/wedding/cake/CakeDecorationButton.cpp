/*
 * Carries a decoration from its button to the cake. A drag loads the object at its start, tries to
 * place it as the finger moves, and at its end keeps or destroys it. Between drags m_MoveObject is
 * null, which the methods take as nothing being carried.
 */
#include "wedding/cake/CakeDecorationButton.h"

#include "engine/render/MeshRenderer.h"
#include "game/analytics/FNFlurry.h"
#include "game/utilities/FNLoad.h"
#include "wedding/cake/Cake3DControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeDecorationCollider.h"

namespace game {

// Hidden while it was carried.
void CakeDecorationButton::OnDisable() {
    if (m_MoveObject) m_MoveObject->Destroy();
    m_MoveObject = nullptr;
    CakeItemButton::OnDisable();
}

void CakeDecorationButton::OnStartDarg() {
    CakeItemButton::OnStartDarg();
    // A drag that ends before any placement then counts as not placed, whatever the last one did.
    Added = false;
    m_MoveObject =
        FNLoad::LoadSceneObject(CakeItemInfo::GetDecorationName(m_ItemInfo.index), nullptr, true);
    const auto mesh = m_MoveObject ? m_MoveObject->GetComponentInChildren<MeshRenderer>() : nullptr;
    if (mesh) {
        m_Collider = &mesh->GetObject().AddComponent<CakeDecorationCollider>();
        m_Collider->SetMoveTarget(m_MoveObject);
    }
    FNFlurry::Count("CakeDesign_part6_select_addings");
}

void CakeDecorationButton::OnFNDragMove(const PointerEvent& event) {
    CakeItemButton::OnFNDragMove(event);
    if (!IsOnItsWay() || !m_MoveObject || !m_CakeControl->Cake3DContorl()) return;
    m_MoveObject->SetActive(HideIconOutside());
    Added = m_CakeControl->Cake3DContorl()->Place(*m_MoveObject);
}

void CakeDecorationButton::OnFNDragEnd(const PointerEvent& event) {
    CakeItemButton::OnFNDragEnd(event);
    if (!m_MoveObject) return;
    if (!Added || !m_MoveObject->IsActive()) {
        m_MoveObject->Destroy();
    } else {
        m_CakeControl->Cake3DContorl()->AddCount();
        CakeData::Instance().AddFinishedScore(CakeCategory::Decoration3d);
        FNFlurry::Count("CakeDesign_part6_apply_addings");
    }
    // A decoration left on the cake is let go of here, so that a later OnDisable doesn't destroy
    // it.
    m_MoveObject = nullptr;
}

void CakeDecorationButton::MoveBackFinish() {
    m_Icon->SetEnabled(true);
}

}  // namespace game
