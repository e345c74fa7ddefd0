#pragma once

#include "engine/render/CanvasBatch.h"

namespace engine {

// Asks everybody who draws over the cameras for this frame's triangles.
void CollectOverlay(CanvasBatch& batch);
// Adds the developers' windows to it.
void MakeDeveloperWindows();

}  // namespace engine
