/*
 * Dresses a top and the materials of a bottom in one fabric and colour. The first bottom material
 * builds the texture and the others borrow it, so it has to come first; a missing top is skipped.
 */
#include "wardrobe/gowns/GownFabric.h"

namespace game {

void GownFabric::UpdateMat(const std::shared_ptr<Material>& topMat,
                           const std::vector<std::shared_ptr<Material>>& bottomMat, int texture,
                           int color) {
    const auto choose = [&](Material& material) {
        // Fabric and colour make one running number: fabric 2 in colour 3 gives (2 - 1) * 4 + 3 =
        // 7.
        material.SetFloat("Input_Selection", static_cast<float>((texture - 1) * Colors + color));
        material.SetColor(GetColor(color));
        material.BuildTextures();
    };
    for (const auto& material : bottomMat) {
        if (material == bottomMat.front()) {
            choose(*material);
            continue;
        }
        material->SetTexture(bottomMat.front()->GetTexture());
        material->SetColor(GetColor(color));
    }
    if (topMat) choose(*topMat);
}

Color GownFabric::GetColor(int color) {
    switch (color) {
        case 2:
            return {201 / 255.0f, 120 / 255.0f, 204 / 255.0f, 1};
        case 3:
            return {99 / 255.0f, 125 / 255.0f, 171 / 255.0f, 1};
        case 4:
            return {142 / 255.0f, 141 / 255.0f, 0, 1};
        default:
            return {150 / 255.0f, 150 / 255.0f, 150 / 255.0f, 1};
    }
}

}  // namespace game
