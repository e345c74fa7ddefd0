#pragma once

namespace game {

// Enters this room's classes, so that levels, templates and bindings can name them.
void AddPublishingTypes();
// Adds what this room brings into the contexts.
void AddPublishingBindings();

}  // namespace game
