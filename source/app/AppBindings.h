#pragma once

namespace game {

// Adds the start-up commands to the contexts.
void AddAppBindings();

}  // namespace game
