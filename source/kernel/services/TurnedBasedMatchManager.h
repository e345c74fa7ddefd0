#pragma once

#include "core/Namespace.h"

namespace game {

// For matches in which the players take turns. This game has none.
class TurnedBasedMatchManager {};

}  // namespace game
