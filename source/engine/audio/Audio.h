#pragma once

namespace engine {

// Enters the classes, loaders and frame steps of sound. Called once for each engine; without a
// sound device everything goes its way in silence.
void InstallAudio();

}  // namespace engine
