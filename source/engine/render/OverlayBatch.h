#pragma once

#include "engine/render/CanvasBatch.h"

namespace engine {

// Asks everybody who draws over the cameras for this frame's triangles.
void CollectOverlay(CanvasBatch& batch);

}  // namespace engine
