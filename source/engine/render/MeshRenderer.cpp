#include "engine/render/MeshRenderer.h"

#include "engine/render/DrawList.h"
#include "engine/render/GpuMesh.h"

namespace engine {

void MeshRenderer::Describe(Fields& fields) {
    Renderer::Describe(fields);
    std::shared_ptr<Mesh> mesh = m_mesh;
    fields("mesh", mesh);
    if (fields.IsReading() && mesh != m_mesh) SetMesh(std::move(mesh));
}

Bounds MeshRenderer::GetBounds() const {
    return m_mesh ? m_mesh->GetBounds().Moved(GetTransform().LocalToWorld()) : Bounds();
}

void MeshRenderer::Gather(DrawList& list) {
    if (!m_mesh || !list.Shows(GetBounds())) return;
    GpuMesh& gpu = m_mesh->GetGpu();
    gpu.Update(*m_mesh);
    list.AddMesh(*this, *m_mesh, gpu.GetVertexArray(), GetTransform().LocalToWorld());
}

}  // namespace engine
