#pragma once

namespace game {

// Enters this room's classes, so that levels, templates and bindings can name them.
void AddSocialTypes();
// Adds what this room brings into the contexts.
void AddSocialBindings();

}  // namespace game
