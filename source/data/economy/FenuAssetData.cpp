/*
 * Destroys each non-null scene object and renderer, then empties their lists and that of the
 * materials, leaving loaded icons alone.
 */
#include "data/economy/FenuAssetData.h"

#include "engine/object/SceneObject.h"

namespace game {

void FenuAssetData::CleanModelsAsset() {
    for (const Ref<SceneObject>& object : targetGameObjs)
        if (object) object->Destroy();
    for (const Ref<SkinnedMeshRenderer>& mesh : targetSMRs)
        if (mesh) mesh->Destroy();
    targetGameObjs.clear();
    targetSMRs.clear();
    targetMats.clear();
}

}  // namespace game
