#pragma once

namespace game {

// What this room brings: the components that levels and templates name, and its part of the
// contexts.
void AddPaintingTypes();
void AddPaintingBindings();

}  // namespace game
