#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include <glm/vec3.hpp>

#include "engine/render/GpuObject.h"

namespace engine {

class Mesh;

// What of a mesh can move.
struct MovingVertex {
    glm::vec3 position;
    glm::vec3 normal;
};

// A mesh's vertices in the drawing context. Its triangles go there with each picture.
class GpuMesh {
public:
    // Sends what has changed since the last time.
    void Update(const Mesh& mesh);
    unsigned GetVertexArray() const { return m_array.Name(); }
    // The same mesh with its moving part from another buffer.
    void BindWith(unsigned movingBuffer) const;

private:
    GpuObject m_array, m_moving, m_still;
    std::uint32_t m_version = 0;
};

// A skinned mesh's moving part, with the mesh's still part.
class GpuPose {
public:
    void Update(const Mesh& mesh, std::span<const MovingVertex> vertices);
    unsigned GetVertexArray() const { return m_array.Name(); }

private:
    GpuObject m_array, m_moving;
    const GpuMesh* m_mesh = nullptr;
};

}  // namespace engine
