/*
 * Casts rays at a mesh's triangles through a MeshTree that is kept between casts. The tree gives
 * the triangle and the corner weights, from which the normal and the texture coordinates are
 * worked out.
 */
#include "engine/physics/MeshCollider.h"

#include <glm/geometric.hpp>

#include "engine/render/MeshRenderer.h"

namespace engine {

void MeshCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields("mesh", m_mesh);
}

std::shared_ptr<Mesh> MeshCollider::GetMesh() const {
    if (m_mesh) return m_mesh;
    const Ref<MeshRenderer> renderer = GetComponent<MeshRenderer>();
    return renderer ? renderer->GetMesh() : nullptr;
}

bool MeshCollider::CastLocal(const Ray& ray, float distance, LocalHit& hit) const {
    const std::shared_ptr<const Mesh> mesh = GetMesh();
    if (!mesh) return false;
    // Holding the mesh in m_treeMesh keeps it alive, so another mesh can't appear at the same
    // address and pass for it.
    if (mesh != m_treeMesh || mesh->Version() != m_treeVersion) {
        m_tree = std::make_unique<MeshTree>(*mesh);
        m_treeMesh = mesh;
        m_treeVersion = mesh->Version();
    }
    MeshTree::Hit found;
    if (!m_tree->Cast(ray, distance, found)) return false;

    const std::uint32_t* corners = &mesh->corners[std::size_t{3} * found.triangle];
    // The first corner gets what the others leave: with second 0.25 and third 0.25 it counts 0.5.
    const auto mix = [&](const auto& values) {
        const auto &a = values[corners[0]], &b = values[corners[1]], &c = values[corners[2]];
        return a + (b - a) * found.second + (c - a) * found.third;
    };
    const glm::vec3 corner = mesh->positions[corners[0]];
    hit.distance = found.distance;
    // Neither of length 1 nor turned to the ray yet: Collider::Cast does both.
    hit.normal =
        glm::cross(mesh->positions[corners[1]] - corner, mesh->positions[corners[2]] - corner);
    if (!mesh->uv.empty()) hit.uv = mix(mesh->uv);
    if (!mesh->uv2.empty()) hit.uv2 = mix(mesh->uv2);
    return true;
}

}  // namespace engine
