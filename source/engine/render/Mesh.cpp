/*
 * Derives what a mesh needs beyond its written lists: bounds, normals, the vertex order for coarse
 * forms and the reach of its bones. Changed is the hub: it rebuilds the bounds, drops coarse forms
 * and reaches, and raises the version. Reaches and the GpuMesh are made on request and then kept.
 * Two unit squares are built here too, one instance of each for everybody who asks.
 */
#include "engine/render/Mesh.h"

#include <glm/geometric.hpp>

#include "engine/render/GpuMesh.h"

namespace engine {

// Defined here because the header knows GpuMesh by name alone, and unique_ptr needs the whole type
// to delete it.
Mesh::Mesh() = default;
Mesh::~Mesh() = default;

void Mesh::Changed() {
    m_forms.clear();
    m_boneReaches.clear();
    m_bounds = {};
    for (const glm::vec3& position : positions) m_bounds.Add(position);
    ++m_version;
}

void Mesh::ComputeNormals() {
    normals.assign(positions.size(), glm::vec3(0));
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        const glm::vec3& a = positions[corners[i]];
        // The cross product is as long as twice the triangle's area, so larger triangles weigh
        // more in the sum.
        const glm::vec3 normal =
            glm::cross(positions[corners[i + 1]] - a, positions[corners[i + 2]] - a);
        for (std::size_t k = 0; k < 3; ++k) normals[corners[i + k]] += normal;
    }
    for (glm::vec3& normal : normals) {
        const float length = glm::length(normal);
        // Vertices without a triangle, or whose sums cancel out, have no direction; dividing by 0
        // would give NaN.
        normal = length > 0 ? normal / length : glm::vec3(0, 0, -1);
    }
}

namespace {

// The places must be a different index below the list's size for each element: {2, 0, 1} turns a,
// b, c into b, c, a.
template <class T>
void Reorder(std::vector<T>& list, const std::vector<std::uint32_t>& places) {
    if (list.empty()) return;
    std::vector<T> ordered(list.size());
    for (std::size_t i = 0; i < list.size(); ++i) ordered[places[i]] = std::move(list[i]);
    list = std::move(ordered);
}

}  // namespace

void Mesh::SetCoarseForms(std::vector<CoarseForm> forms) {
    // What the coarsest needs comes first, and so on.
    constexpr std::uint32_t Nowhere = ~0u;
    std::vector<std::uint32_t> places(positions.size(), Nowhere);
    std::uint32_t next = 0;
    for (auto form = forms.rbegin(); form != forms.rend(); ++form) {
        for (const std::uint32_t corner : form->corners)
            if (places[corner] == Nowhere) places[corner] = next++;
        // If the coarsest form has corners 5, 2, 7, these get places 0, 1, 2 and its count is 3; a
        // finer one with 2, 7, 4 adds vertex 4 at place 3 and counts 4.
        form->vertexCount = next;
    }
    // Vertices that no form uses follow, so that Reorder finds a place for each.
    for (std::uint32_t& place : places)
        if (place == Nowhere) place = next++;
    Reorder(positions, places);
    Reorder(normals, places);
    Reorder(uv, places);
    Reorder(uv2, places);
    Reorder(colors, places);
    Reorder(boneShares, places);
    for (BlendShape& shape : blendShapes) {
        Reorder(shape.moves, places);
        Reorder(shape.turns, places);
    }
    for (std::uint32_t& corner : corners) corner = places[corner];
    for (CoarseForm& form : forms)
        for (std::uint32_t& corner : form.corners) corner = places[corner];
    // Comes before the forms are stored, because Changed clears m_forms.
    Changed();
    m_forms = std::move(forms);
}

const std::vector<float>& Mesh::GetBoneReaches() const {
    if (!m_boneReaches.empty() || boneShares.empty()) return m_boneReaches;
    m_boneReaches.assign(bindPoses.size(), -1);
    for (std::size_t i = 0; i < positions.size(); ++i) {
        // Adds up the lengths of the shapes' moves, as if all pulled the same way at full weight.
        float moves = 0;
        for (const BlendShape& shape : blendShapes)
            if (i < shape.moves.size()) moves += glm::length(shape.moves[i]);
        for (std::size_t k = 0; k < 4; ++k) {
            const std::uint16_t bone = boneShares[i].bones[k];
            if (boneShares[i].shares[k] <= 0 || bone >= bindPoses.size()) continue;
            const glm::vec3 place = bindPoses[bone] * glm::vec4(positions[i], 1);
            m_boneReaches[bone] = std::max(m_boneReaches[bone], glm::length(place) + moves);
        }
    }
    return m_boneReaches;
}

GpuMesh& Mesh::GetGpu() const {
    if (!m_gpu) m_gpu = std::make_unique<GpuMesh>();
    return *m_gpu;
}

namespace {

std::shared_ptr<Mesh> MakeSquare(const glm::vec3& up, const glm::vec3& normal) {
    auto mesh = std::make_shared<Mesh>();
    for (const glm::vec2& corner : {glm::vec2(0, 0), {0, 1}, {1, 1}, {1, 0}}) {
        // Shifts the corner from 0..1 to -0.5..0.5, which centres the square on the origin.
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
