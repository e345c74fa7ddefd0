#pragma once

#include <memory>

#include "core/Namespace.h"
#include "engine/java/StandInSide.h"

namespace game {

// The native side that the game brings along: a device on which the publishing SDK starts and has
// nothing to show, and on which the player has granted everything. Her gallery is the user's own
// folder for pictures, and pages open in the browser. It has no store.
std::shared_ptr<StandInSide> MakeQuietDevice();

}  // namespace game
