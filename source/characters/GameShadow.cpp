/*
 * Keeps a shadow object under a followed transform: setup measures or sets an offset and a scale,
 * and each frame places the shadow at the root plus that offset. The setup calls share RootOffset
 * and the local scale, so a later one overwrites what an earlier one left there.
 */
#include "characters/GameShadow.h"

#include "engine/render/MeshRenderer.h"
#include "game/utilities/FNLoad.h"

namespace game {

Ref<GameShadow> GameShadow::Create(Transform& followed, Transform* parent) {
    const Ref<GameShadow> shadow = FNLoad::Load<GameShadow>("CharacterShadow", parent);
    if (!shadow) return nullptr;
    const glm::vec3 place = followed.GetPosition();
    // Placed before the root is set, because SetFollowRootTrans measures the offset from here; x
    // and z thus come out as 0.
    shadow->GetTransform().SetPosition({place.x, POSY, place.z});
    shadow->SetFollowRootTrans(&followed);
    shadow->SetFollowRotateTrans(&followed);
    return shadow;
}

void GameShadow::SetFollowRootTrans(Ref<Transform> root) {
    m_root = root;
    if (root) RootOffset = GetTransform().GetPosition() - root->GetPosition();
    GetTransform().SetLocalScale(defaultScale);
}

void GameShadow::SetScale(float x, float y, float z) {
    defaultScale = {x, y, z};
    GetTransform().SetLocalScale(defaultScale);
}

void GameShadow::ResetRootOffset() {
    GetTransform().SetPosition(glm::vec3(0));
    RootOffset = glm::vec3(0);
    Reset();
}

void GameShadow::InitSize(float x, float y, float z) {
    RootOffset = {x / 2, y / 2, 0};
    GetTransform().SetLocalScale(glm::vec3(x, y, z) * 12.0f);
}

void GameShadow::InitSize(const Bounds& bounds) {
    const auto renderer = GetComponentInChildren<MeshRenderer>(true);
    if (!renderer || !renderer->GetMesh() || !m_root) return;
    const glm::vec3 own = renderer->GetMesh()->GetBounds().Size(), size = bounds.Size();
    if (own.x <= 0 || own.z <= 0) return;
    // Stretches the mesh to twice the bounds: 3 wide over a mesh 1.5 wide gives a scale of 4.
    GetTransform().SetLocalScale(glm::vec3(size.x / own.x, 1, size.z / own.z) * 2.0f);
    RootOffset = bounds.Center() - m_root->GetPosition();
    RootOffset.y = 0;
}

void GameShadow::OnFrame() {
    if (!m_root) return GetObject().Destroy();
    const glm::vec3 root = m_root->GetPosition();
    GetTransform().SetPosition(
        {root.x + RootOffset.x, (followY ? root.y : 0) + m_offsetY, root.z + RootOffset.z});
    if (!m_rotation) return;
    // Fixed angles win over the followed rotation.
    if (loaclAngles != glm::vec3(0)) return GetTransform().SetLocalAngles(loaclAngles);
    glm::quat rotation = m_rotation->GetRotation();
    // Without x the quaternion may no longer be of unit length, hence the normalize.
    rotation.x = 0;
    GetTransform().SetRotation(glm::normalize(rotation));
}

}  // namespace game
