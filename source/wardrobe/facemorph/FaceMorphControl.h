#pragma once

#include "characters/FNCharacterBody.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "wardrobe/facemorph/FaceMorphType.h"

namespace game {

// Gives the bride the face that the player has chosen for her, wherever she is shown.
class FaceMorphControl {
public:
    // Binds the body that Morph changes, as long as none is bound, and gives the bound one its
    // face.
    static void Init(FNCharacterBody& body);
    // All choices, without binding the body.
    static void SetFace(FNCharacterBody& body);
    // One choice for the bound body; it is kept.
    static void Morph(FaceMorphType type, int option);

    // Of a group of blend shapes, only that one counts.
    static void SetBlendShapeWeight(const Ref<SkinnedMeshRenderer>& renderer, int first, int count,
                                    int shape, float weight);
    // The six tones of skin, the lightest last.
    static Color GetColorByIndex(int tone);

private:
    static void Apply(FNCharacterBody& body, FaceMorphType type, int option);
};

}  // namespace game
