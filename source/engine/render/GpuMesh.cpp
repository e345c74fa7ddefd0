/*
 * Keeps a mesh's vertices in two buffers: one for positions and normals, which a pose can replace,
 * and one for the uvs and colours, which it can't. GpuMesh fills both from the mesh and records
 * them in its vertex array. GpuPose first brings that mesh up to date, then uses a vertex array
 * that reads the mesh's still buffer and a moving buffer of its own.
 */
#include "engine/render/GpuMesh.h"

#include <GLES3/gl3.h>

#include <cstddef>

#include "engine/render/Mesh.h"

namespace engine {
namespace {

struct StillVertex {
    glm::vec2 uv{0}, uv2{0};
    Color32 color{255, 255, 255, 255};
};

enum Attribute : GLuint { Position, Normal, Uv, Uv2, VertexColor };

void Point(Attribute attribute, GLint size, std::size_t stride, std::size_t offset,
           GLenum type = GL_FLOAT) {
    glEnableVertexAttribArray(attribute);
    glVertexAttribPointer(attribute, size, type, type != GL_FLOAT, static_cast<GLsizei>(stride),
                          reinterpret_cast<const void*>(offset));
}

template <class T>
T At(const std::vector<T>& list, std::size_t index, const T& missing) {
    return index < list.size() ? list[index] : missing;
}

}  // namespace

// Normals count only when there is at least one for each position; otherwise HaveNormals is false
// and Normal must not be called.
VertexPlaces::VertexPlaces(const Mesh& mesh)
    : m_positions(mesh.positions.data()),
      m_normals(mesh.normals.size() < mesh.positions.size() ? nullptr : mesh.normals.data()),
      m_step(1) {}

// Positions and normals alternate here, so a step of 2 stays on one kind: Position(3) reads the
// seventh vec3 of the list.
VertexPlaces::VertexPlaces(std::span<const MovingVertex> vertices)
    : m_positions(&vertices.data()->position), m_normals(&vertices.data()->normal), m_step(2) {
    static_assert(sizeof(MovingVertex) == 2 * sizeof(glm::vec3));
}

void GpuMesh::Update(const Mesh& mesh) {
    if (m_array.Name() && m_version == mesh.Version()) return;
    m_version = mesh.Version();
    if (!m_array.Name()) {
        m_array.Make(GpuObject::Kind::VertexArray);
        m_moving.Make(GpuObject::Kind::Buffer);
        m_still.Make(GpuObject::Kind::Buffer);
    }
    const std::size_t count = mesh.positions.size();
    std::vector<MovingVertex> moving(count);
    std::vector<StillVertex> still(count);
    for (std::size_t i = 0; i < count; ++i) {
        // Lists shorter than the positions are filled up, so that every vertex has a whole record.
        moving[i] = {mesh.positions[i], At(mesh.normals, i, {0, 0, -1})};
        still[i] = {At(mesh.uv, i, {}), At(mesh.uv2, i, {}),
                    At(mesh.colors, i, Color32(255, 255, 255))};
    }
    glBindVertexArray(0);
    glBindBuffer(GL_ARRAY_BUFFER, m_moving.Name());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(count * sizeof(MovingVertex)),
                 moving.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ARRAY_BUFFER, m_still.Name());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(count * sizeof(StillVertex)),
                 still.data(), GL_STATIC_DRAW);
    glBindVertexArray(m_array.Name());
    BindWith(m_moving.Name());
}

// The vertex array that is to change must be bound already: each pointer records in it the buffer
// bound at that moment.
void GpuMesh::BindWith(unsigned movingBuffer) const {
    glBindBuffer(GL_ARRAY_BUFFER, movingBuffer);
    Point(Position, 3, sizeof(MovingVertex), offsetof(MovingVertex, position));
    Point(Normal, 3, sizeof(MovingVertex), offsetof(MovingVertex, normal));
    glBindBuffer(GL_ARRAY_BUFFER, m_still.Name());
    Point(Uv, 2, sizeof(StillVertex), offsetof(StillVertex, uv));
    Point(Uv2, 2, sizeof(StillVertex), offsetof(StillVertex, uv2));
    // Bytes are scaled to 0..1, so 255 arrives as 1.0.
    Point(VertexColor, 4, sizeof(StillVertex), offsetof(StillVertex, color), GL_UNSIGNED_BYTE);
}

void GpuPose::Update(const Mesh& mesh, std::span<const MovingVertex> vertices) {
    GpuMesh& gpu = mesh.GetGpu();
    // Goes first, since BindWith needs the still buffer to exist.
    gpu.Update(mesh);
    const auto size = static_cast<GLsizeiptr>(vertices.size_bytes());
    if (!m_moving.Name() || m_mesh != &gpu) {
        m_mesh = &gpu;
        m_moving.Make(GpuObject::Kind::Buffer);
        glBindVertexArray(m_array.Make(GpuObject::Kind::VertexArray));
        gpu.BindWith(m_moving.Name());
    }
    glBindVertexArray(0);
    glBindBuffer(GL_ARRAY_BUFFER, m_moving.Name());
    glBufferData(GL_ARRAY_BUFFER, size, vertices.data(), GL_STREAM_DRAW);
}

}  // namespace engine
