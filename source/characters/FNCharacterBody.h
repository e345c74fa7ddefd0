#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/data/FNDressItemData.h"

namespace game {

class FNCharacterDress;

// The body of the bride, with everything on it set in its template. The face's shape, skin and
// makeup are changed on these meshes.
class FNCharacterBody : public Component {
public:
    void Describe(Fields& fields) override;

    Ref<SceneObject> Body, Head, Eye, EyeBlow, Eyelash;
    Ref<SkinnedMeshRenderer> BodyRenderer, HeadRenderer, EyeRenderer, EyelashRenderer;
    // Where the cameras of her pictures stand.
    Ref<Transform> SnapshotDress, SnapshotHead, SnapshotCharacter;

    // Drawn over the skin.
    void SetTattoo(int index);
    void RemoveTatton();

    // Without effect here.
    void toggleMessyHairVisable(bool, const Color&) {}
    void loadColor(DressCategory, FNCharacterDress&) {}
};

}  // namespace game
