#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "core/Namespace.h"
#include "engine/ui/GridLayout.h"

namespace game {

// How the items of a grid are laid out.
struct GridInfo {
    // As they are counted everywhere: left, right, top, bottom.
    struct Offsets {
        int left = 0, right = 0, top = 0, bottom = 0;
    };
    Offsets padding;
    glm::vec2 cellSize{0};
    glm::vec2 spacing{0};
};

class FNGridExtensions {
public:
    static void SetInfo(GridLayout& grid, const GridInfo& info) {
        const GridInfo::Offsets& padding = info.padding;
        grid.SetPadding({padding.left, padding.bottom, padding.right, padding.top});
        grid.SetCellSize(info.cellSize);
        grid.SetSpacing(info.spacing);
    }
};

}  // namespace game
