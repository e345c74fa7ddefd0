#pragma once

namespace game {

// Enters what levels, templates and bindings may name of this room, and how its assets are loaded.
void AddCoreTypes();

}  // namespace game
