#pragma once

namespace game {

// Enters this room's classes, so that levels, templates and bindings can name them.
void AddSocialTypes();

}  // namespace game
