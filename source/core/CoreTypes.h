#pragma once

namespace game {

// Enters the components of this room, so that levels and templates can name them.
void AddCoreTypes();

}  // namespace game
