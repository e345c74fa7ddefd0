/*
 * Prepares a target for painting with a mesh collider and a paint kit for one texture property. A
 * null target leaves the former target and kit in place.
 */
#include "beauty/makeup/GameMakeupController.h"

#include "engine/render/SkinnedMeshRenderer.h"

namespace game {

void GameMakeupController::SetMakeupTarget(Transform* target, const std::string& property) {
    if (!target) return;
    mMakeupTarget = target;
    SceneObject& object = target->GetObject();
    mMeshCollider = &object.AddComponent<MeshCollider>();
    if (const auto renderer = object.GetComponent<SkinnedMeshRenderer>())
        mMeshCollider->SetMesh(renderer->GetMesh());
    // The new kit replaces the former one.
    MakeupKit = MakeOwned<FenuMakeupPaintKit>(&object, property);
}

void GameMakeupController::ResetAll() {
    if (MakeupKit) MakeupKit->Reset();
}

}  // namespace game
