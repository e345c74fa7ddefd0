#pragma once

#include "game/ui/FNDragButton.h"

namespace game {

// For developers who try out drags.
class FNDragButtonTest : public FNDragButton {};

// Marks an object whose animation belongs to a drag.
class GameDragAnimationData : public Component {};

}  // namespace game
