#pragma once

namespace game {

// Enters this room's classes, so that levels, templates and bindings can name them.
void AddOnlineTypes();
// Adds what this room brings into the contexts.
void AddOnlineBindings();

}  // namespace game
