#pragma once

#include "core/Namespace.h"
#include "engine/object/Color.h"

namespace game {

// By which developers tell good from bad.
struct DebugColors {
    static constexpr Color Green{0, 1, 0}, Yellow{1, 0.9215686f, 0.0156863f}, Red{1, 0, 0},
        Magenta{1, 0, 1};
};

}  // namespace game
