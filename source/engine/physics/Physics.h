#pragma once

namespace engine {

// Enters the classes of colliders. Called once for each engine. There is nothing else to physics
// than rays.
void InstallPhysics();

}  // namespace engine
