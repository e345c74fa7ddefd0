#pragma once

namespace engine {

// Enters the classes, loaders and the frame step of clips and particles. Called once for each
// engine.
void InstallAnimation();

}  // namespace engine
