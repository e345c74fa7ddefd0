/*
 * Offers a mesh to the draw list when the list shows its moved bounds, along with the form to draw
 * and the matrix.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/render/DrawList.h"
#include "engine/render/GpuMesh.h"

namespace engine {

void MeshRenderer::Describe(Fields& fields) {
    Renderer::Describe(fields);
    // Reads into a copy, so that a new mesh goes through the virtual SetMesh.
    std::shared_ptr<Mesh> mesh = m_mesh;
    fields("mesh", mesh);
    if (fields.IsReading() && mesh != m_mesh) SetMesh(std::move(mesh));
}

float MeshRenderer::ScaleOf(const glm::mat4& matrix) {
    // The columns are the moved axes; a scale of (1, 3, 2) gives 3.
    return std::max({glm::length(glm::vec3(matrix[0])), glm::length(glm::vec3(matrix[1])),
                     glm::length(glm::vec3(matrix[2]))});
}

Bounds MeshRenderer::GetBounds() const {
    return m_mesh ? m_mesh->GetBounds().Moved(GetTransform().LocalToWorld()) : Bounds();
}

void MeshRenderer::Gather(DrawList& list) {
    const Bounds bounds = GetBounds();
    if (!m_mesh || !list.Shows(bounds)) return;
    GpuMesh& gpu = m_mesh->GetGpu();
    // Brings the GpuMesh up to date before its vertex array is handed on.
    gpu.Update(*m_mesh);
    const glm::mat4& matrix = GetTransform().LocalToWorld();
    list.AddMesh(*this, *m_mesh, list.FormOf(*m_mesh, bounds, ScaleOf(matrix)),
                 VertexPlaces(*m_mesh), gpu.GetVertexArray(), matrix);
}

}  // namespace engine
