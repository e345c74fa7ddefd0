#pragma once

namespace game {

// Enters this room's classes, so that levels, templates and bindings can name them.
void AddPresentationTypes();
// Adds what this room brings into the contexts.
void AddPresentationBindings();

}  // namespace game
