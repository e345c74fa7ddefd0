#pragma once

namespace engine {

// Enters the classes, loaders and frame steps of the interface and of what fingers and keys do.
// Called once for each engine.
void InstallInterface();
// Forgets fingers, keys and fonts, at the engine's end.
void ResetInterface();

}  // namespace engine
