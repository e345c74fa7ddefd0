#pragma once

#include "characters/FNCharacterDress.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace game {

// The hair that somebody wears, to be dyed. Its colour is that of "_Discolor".
class HairSalonHair {
public:
    static constexpr const char* Dye = "_Discolor";

    // None without hair.
    static Ref<SkinnedMeshRenderer> FindMesh(const FNCharacterDress& dress) {
        const Ref<SceneObject> hair = dress.GetDressObject(DressCategory::Hair);
        return hair ? hair->GetComponentInChildren<SkinnedMeshRenderer>(true) : nullptr;
    }
    // What takes the dye: the second of two materials, else the first.
    static std::shared_ptr<Material> FindMaterial(const FNCharacterDress& dress) {
        const Ref<SkinnedMeshRenderer> mesh = FindMesh(dress);
        if (!mesh) return nullptr;
        return mesh->GetMaterial(mesh->GetSharedMaterials().size() == 2 ? 1 : 0);
    }
};

}  // namespace game
