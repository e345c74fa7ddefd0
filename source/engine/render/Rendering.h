#pragma once

namespace engine {

// Enters the classes, loaders and frame steps of drawing. Called once for each engine; without a
// window everything works but the drawing itself.
void InstallRendering();

}  // namespace engine
