/*
 * Holds what the executors share: the target's skinned renderer, a collider for hit tests and the
 * current item. The target must have such a renderer on itself or below it.
 */
#include "beauty/makeup/MakeupControlExecutorBase.h"

#include <utility>

#include "game/utilities/FNCollider.h"

namespace game {

MakeupControlExecutorBase::MakeupControlExecutorBase(SceneObject& target)
    : m_Renderer(target.GetComponentInChildren<SkinnedMeshRenderer>()) {
    SceneObject& object = m_Renderer->GetObject();
    m_MeshCollider = object.GetComponent<MeshCollider>();
    // A collider found here belongs to someone else, so Clear leaves it; only one added below is
    // destroyed.
    if (m_MeshCollider) return;
    m_MeshCollider = &object.AddComponent<MeshCollider>();
    m_ColliderIsOwned = true;
}

void MakeupControlExecutorBase::Clear() {
    if (m_ColliderIsOwned && m_MeshCollider) m_MeshCollider->Destroy();
    m_MeshCollider = nullptr;
    m_Renderer = nullptr;
}

// No item is passed on every time: the face may still wear one from an earlier visit.
void MakeupControlExecutorBase::OnCategoryItemChanged(MakeupItemData* item) {
    if (item && item == m_ItemData) return;
    // m_ItemData is already the new item when SwitchItem runs.
    SwitchItem(std::exchange(m_ItemData, item), item);
}

RayHit MakeupControlExecutorBase::FindHit(const glm::vec2& screenPoint) const {
    return m_MeshCollider ? FNCollider::GetColliderHit(*m_MeshCollider, screenPoint) : RayHit();
}

}  // namespace game
