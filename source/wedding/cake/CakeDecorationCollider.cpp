/*
 * Gives a lying decoration two colliders, finds it again under a touch, and carries the object set
 * by SetMoveTarget over the cake. A move asks the cake to place that object and keeps the answer
 * in Added; the end of the drag reads it to keep or destroy the object.
 */
#include "wedding/cake/CakeDecorationCollider.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/Mesh.h"
#include "game/utilities/FNCollider.h"
#include "wedding/cake/Cake3DControl.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"

namespace game {

void CakeDecorationCollider::OnCreate() {
    const auto mesh = GetObject().AddComponent<MeshCollider>().GetMesh();
    // Without a mesh there are no bounds to derive the box from.
    if (!mesh) return;
    // Also between the stems of cherries. A larger one would take its neighbours' touches.
    auto& middle = GetObject().AddComponent<BoxCollider>();
    middle.SetCenter(mesh->GetBounds().Center());
    middle.SetSize(mesh->GetBounds().Size() * 0.5f);
}

Ref<CakeDecorationCollider> CakeDecorationCollider::GetTouchDecoration() {
    if (CakeData::CurCategory() != CakeCategory::Decoration3d) return nullptr;
    const RayHit hit = FNCollider::GetTouchHit();
    return hit ? hit.collider->GetComponent<CakeDecorationCollider>() : nullptr;
}

void CakeDecorationCollider::move() {
    if (!m_CakeControl) m_CakeControl = GetComponentInParent<CakeControl>();
    const Ref<Cake3DControl> cake = m_CakeControl ? m_CakeControl->Cake3DContorl() : nullptr;
    if (m_MoveObject && cake) Added = cake->Place(*m_MoveObject);
}

// Added starts as true, so a drag that ends before move() ran leaves the object alive.
void CakeDecorationCollider::OnDragEnd() {
    if (!Added && m_MoveObject) m_MoveObject->Destroy();
}

}  // namespace game
