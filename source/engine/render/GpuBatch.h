#pragma once

#include <cstdint>

#include "engine/render/GpuObject.h"

namespace engine {

class CanvasBatch;

// A canvas's triangles in the drawing context.
class GpuBatch {
public:
    // Sends what has changed since the last time.
    void Update(const CanvasBatch& batch);
    unsigned GetVertexArray() const { return m_array.Name(); }

private:
    GpuObject m_array, m_vertices, m_corners;
    std::uint32_t m_version = 0;
};

}  // namespace engine
