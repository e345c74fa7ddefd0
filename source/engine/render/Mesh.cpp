#include "engine/render/Mesh.h"

#include "engine/render/GpuMesh.h"

namespace engine {

Mesh::Mesh() = default;
Mesh::~Mesh() = default;

void Mesh::Changed() {
    m_bounds = {};
    for (const glm::vec3& position : positions) m_bounds.Add(position);
    ++m_version;
}

GpuMesh& Mesh::GetGpu() const {
    if (!m_gpu) m_gpu = std::make_unique<GpuMesh>();
    return *m_gpu;
}

std::shared_ptr<Mesh> Mesh::Quad() {
    auto mesh = std::make_shared<Mesh>();
    mesh->positions = {{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}};
    mesh->normals.assign(4, {0, 0, -1});
    mesh->uv = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    mesh->corners = {0, 1, 2, 0, 2, 3};
    mesh->submeshes = {{0, 6}};
    mesh->Changed();
    return mesh;
}

}  // namespace engine
