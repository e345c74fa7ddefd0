/*
 * Copies a canvas's triangles into a vertex buffer and an index buffer, tied together by one
 * vertex array. Update compares the batch's version with the last one sent and does nothing when
 * they agree. The attribute layout is recorded once, when the objects are made.
 */
#include "engine/render/GpuBatch.h"

#include <GLES3/gl3.h>

#include <cstddef>

#include "engine/render/CanvasBatch.h"

namespace engine {

void GpuBatch::Update(const CanvasBatch& batch) {
    if (m_array.Name() && m_version == batch.Version()) return;
    m_version = batch.Version();
    const bool isNew = !m_array.Name();
    if (isNew) {
        m_vertices.Make(GpuObject::Kind::Buffer);
        m_corners.Make(GpuObject::Kind::Buffer);
        m_array.Make(GpuObject::Kind::VertexArray);
    }
    glBindVertexArray(m_array.Name());
    glBindBuffer(GL_ARRAY_BUFFER, m_vertices.Name());
    // The vertex array remembers this binding, so it must be bound first.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_corners.Name());
    if (isNew) {
        const auto point = [](GLuint attribute, GLint size, GLenum type, std::size_t offset) {
            glEnableVertexAttribArray(attribute);
            glVertexAttribPointer(attribute, size, type, type != GL_FLOAT, sizeof(BatchVertex),
                                  reinterpret_cast<const void*>(offset));
        };
        // The places that the programs give to them.
        point(0, 3, GL_FLOAT, offsetof(BatchVertex, position));
        // Attributes 1 and 3 are left off for a batch.
        point(2, 2, GL_FLOAT, offsetof(BatchVertex, uv));
        point(4, 4, GL_UNSIGNED_BYTE, offsetof(BatchVertex, color));
    }
    const auto send = [](GLenum target, const auto& values) {
        glBufferData(target, static_cast<GLsizeiptr>(values.size() * sizeof(values[0])),
                     values.data(), GL_STREAM_DRAW);
    };
    send(GL_ARRAY_BUFFER, batch.Vertices());
    send(GL_ELEMENT_ARRAY_BUFFER, batch.Corners());
}

}  // namespace engine
