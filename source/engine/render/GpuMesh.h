#pragma once

#include <cstdint>
#include <span>

#include <glm/vec3.hpp>

#include "engine/render/GpuObject.h"

namespace engine {

class Mesh;

// What of a mesh can move.
struct MovingVertex {
    glm::vec3 position;
    glm::vec3 normal;
};

// Where the vertices of a mesh are, and where they look, with or without bones.
class VertexPlaces {
public:
    explicit VertexPlaces(const Mesh& mesh);
    explicit VertexPlaces(std::span<const MovingVertex> vertices);

    bool HaveNormals() const { return m_normals != nullptr; }
    const glm::vec3& Position(std::size_t index) const { return At(m_positions, index); }
    const glm::vec3& Normal(std::size_t index) const { return At(m_normals, index); }

private:
    const glm::vec3& At(const glm::vec3* first, std::size_t index) const {
        return first[index * m_step];
    }

    const glm::vec3 *m_positions, *m_normals;
    std::size_t m_step;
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
