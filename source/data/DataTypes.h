#pragma once

namespace game {

// Enters the components of this room, so that levels and templates can name them.
void AddDataTypes();
// Adds what this room brings into the contexts.
void AddDataBindings();

}  // namespace game
