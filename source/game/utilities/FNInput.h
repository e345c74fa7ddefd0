#pragma once

#include "core/Namespace.h"
#include "engine/input/Input.h"

namespace game {

class FNInput {
public:
    // The game isn't played with keys.
    static bool GetKeyDown(Key) { return false; }
};

}  // namespace game
