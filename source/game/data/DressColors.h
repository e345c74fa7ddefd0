#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

// The families of colours that clothes come in.
enum class FNColorType {
    None = 0,
    Red = 1,
    Blue = 2,
    Green = 3,
    Yellow = 4,
    Purple = 5,
    Powder = 6,
    Young = 7,
    Orange = 8,
};

// Which colours an item of clothing can be had in.
class DressColors {
public:
    // Slots count from 0; None for an item or slot without a colour.
    static FNColorType Get(const std::string& categoryWord, int itemIndex, int slot);
    // The picture of the colour on the colour bar.
    static std::string GetSpriteName(FNColorType color);
};

}  // namespace game
