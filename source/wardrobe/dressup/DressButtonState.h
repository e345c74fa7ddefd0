#pragma once

#include "game/gold/ButtonStateControl.h"

namespace game {

// Marks an entry of the dress-up lists.
class DressButtonState : public ButtonStateControl {};

}  // namespace game
