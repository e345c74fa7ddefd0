#pragma once

namespace game {

// Adds what this room brings into the contexts.
void AddDataBindings();

}  // namespace game
