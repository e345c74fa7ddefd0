#pragma once

#include <memory>
#include <vector>

#include "core/Namespace.h"
#include "engine/render/Material.h"

namespace game {

// The fabrics that gowns are made of, counted from 1, each in four colours.
class GownFabric {
public:
    static constexpr int Colors = 4;

    // Puts one on a top and a bottom whose models take fabrics.
    static void UpdateMat(const std::shared_ptr<Material>& topMat,
                          const std::vector<std::shared_ptr<Material>>& bottomMat, int texture,
                          int color);
    // What its colour does to the cloth.
    static Color GetColor(int color);
};

}  // namespace game
