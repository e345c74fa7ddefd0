#include "engine/render/Mesh.h"

#include <glm/geometric.hpp>

#include "engine/render/GpuMesh.h"

namespace engine {

Mesh::Mesh() = default;
Mesh::~Mesh() = default;

void Mesh::Changed() {
    m_bounds = {};
    for (const glm::vec3& position : positions) m_bounds.Add(position);
    ++m_version;
}

void Mesh::ComputeNormals() {
    normals.assign(positions.size(), glm::vec3(0));
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        const glm::vec3& a = positions[corners[i]];
        const glm::vec3 normal =
            glm::cross(positions[corners[i + 1]] - a, positions[corners[i + 2]] - a);
        for (std::size_t k = 0; k < 3; ++k) normals[corners[i + k]] += normal;
    }
    for (glm::vec3& normal : normals) {
        const float length = glm::length(normal);
        normal = length > 0 ? normal / length : glm::vec3(0, 0, -1);
    }
}

GpuMesh& Mesh::GetGpu() const {
    if (!m_gpu) m_gpu = std::make_unique<GpuMesh>();
    return *m_gpu;
}

namespace {

std::shared_ptr<Mesh> MakeSquare(const glm::vec3& up, const glm::vec3& normal) {
    auto mesh = std::make_shared<Mesh>();
    for (const glm::vec2& corner : {glm::vec2(0, 0), {0, 1}, {1, 1}, {1, 0}}) {
        mesh->positions.push_back(glm::vec3(corner.x - 0.5f, 0, 0) + up * (corner.y - 0.5f));
        mesh->normals.push_back(normal);
        mesh->uv.push_back(corner);
    }
    mesh->corners = {0, 1, 2, 0, 2, 3};
    mesh->submeshes = {{0, 6}};
    mesh->Changed();
    return mesh;
}

}  // namespace

std::shared_ptr<Mesh> Mesh::Quad() {
    static const auto quad = MakeSquare({0, 1, 0}, {0, 0, -1});
    return quad;
}

std::shared_ptr<Mesh> Mesh::Ground() {
    static const auto ground = MakeSquare({0, 0, 1}, {0, 1, 0});
    return ground;
}

}  // namespace engine
