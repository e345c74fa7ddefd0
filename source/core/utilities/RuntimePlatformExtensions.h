#pragma once

#include "core/Namespace.h"
#include "engine/device/Application.h"

namespace game {

class RuntimePlatformExtensions {
public:
    // Every platform that the engine knows is a player's; it has no editor to run the game in.
    static constexpr bool IsEditor(Platform) { return false; }
};

}  // namespace game
