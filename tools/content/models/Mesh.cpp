/*
 * Builds and changes triangle meshes whose vertices carry normals and bone weights. Sheet makes a
 * grid from a function, drops collapsed triangles and settles the normals with Smooth and
 * FaceNormals; Add joins meshes, and the methods that return the mesh can be chained. Triangles
 * are index triples wound so that the cross product of their edges points outwards, and whatever
 * mirrors or flips a mesh has to keep winding and normals in step. Each morph holds one move per
 * vertex.
 */
#include "Mesh.h"

#include <algorithm>
#include <map>
#include <tuple>

namespace models {

// Sums shares of the same bone, so a bone appears once at most. Tiny and negative shares are
// dropped. A full list is first cut to the four strongest, which also rescales them to a sum of 1,
// so later shares are weighed against that.
void Weights::Add(Bone bone, float share) {
    if (share <= 0.001f) return;
    for (int i = 0; i < m_Count; ++i) {
        if (m_Shares[i].bone != bone) continue;
        m_Shares[i].amount += share;
        return;
    }
    if (m_Count == static_cast<int>(m_Shares.size())) Tidy();
    m_Shares[m_Count++] = {bone, share};
}

void Weights::Add(const Weights& others, float share) {
    for (const Share& other : others) Add(other.bone, other.amount * share);
}

// Keeps the four largest shares and makes them sum to 1: 0.5, 0.3, 0.2, 0.1, 0.1 loses the last
// and is divided by 1.1, so the first becomes 0.455. An empty list stays empty and nothing is
// divided.
void Weights::Tidy() {
    std::sort(m_Shares.begin(), m_Shares.begin() + m_Count,
              [](const Share& a, const Share& b) { return a.amount > b.amount; });
    m_Count = std::min(m_Count, 4);
    float sum = 0;
    for (int i = 0; i < m_Count; ++i) sum += m_Shares[i].amount;
    for (int i = 0; i < m_Count; ++i) m_Shares[i].amount /= sum;
}

void Mesh::Add(const Mesh& other) {
    // The old vertex count, taken before the insert: it shifts the other mesh's indices and tells
    // how many still moves a new morph needs.
    const auto first = static_cast<std::uint32_t>(vertices.size());
    vertices.insert(vertices.end(), other.vertices.begin(), other.vertices.end());
    for (std::uint32_t index : other.triangles) triangles.push_back(first + index);
    // What the other one lacks stays still; both know the same morphs, or one knows none.
    if (morphs.empty())
        for (const Morph& morph : other.morphs)
            morphs.push_back({morph.name, std::vector<glm::vec3>(first, glm::vec3(0))});
    for (std::size_t i = 0; i < morphs.size(); ++i) {
        if (i < other.morphs.size())
            morphs[i].moves.insert(morphs[i].moves.end(), other.morphs[i].moves.begin(),
                                   other.morphs[i].moves.end());
        morphs[i].moves.resize(vertices.size(), glm::vec3(0));
    }
}

void Mesh::AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    triangles.insert(triangles.end(), {a, b, c});
}

void Mesh::Smooth() {
    using Place = std::tuple<int, int, int>;
    const auto place = [](const glm::vec3& p) {
        // Rounds to steps of 0.00005, so vertices that share a place but are stored separately, as
        // along a seam, get one common normal. 0.1 and 0.10001 both land in cell 2000.
        const glm::ivec3 cell(glm::round(p * 20000.0f));
        return Place(cell.x, cell.y, cell.z);
    };
    std::map<Place, glm::vec3> sums;
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const glm::vec3 corners[] = {vertices[triangles[i]].position,
                                     vertices[triangles[i + 1]].position,
                                     vertices[triangles[i + 2]].position};
        // Left unnormalised: its length is twice the area, so large triangles count for more.
        const glm::vec3 face = glm::cross(corners[1] - corners[0], corners[2] - corners[0]);
        for (const glm::vec3& corner : corners) sums[place(corner)] += face;
    }
    for (Vertex& vertex : vertices) {
        const glm::vec3 sum = sums[place(vertex.position)];
        const float length = glm::length(sum);
        // Without triangles, or when they cancel out, the sum is zero and cannot be normalised, so
        // the normal points up.
        vertex.normal = length > 0 ? sum / length : glm::vec3(0, 1, 0);
    }
}

void Mesh::Flip() {
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3)
        std::swap(triangles[i + 1], triangles[i + 2]);
    for (Vertex& vertex : vertices) vertex.normal = -vertex.normal;
}

Mesh& Mesh::Lit(const std::vector<glm::vec3>& normals) {
    // normals needs at least one entry per vertex, in the same order.
    for (std::size_t i = 0; i < vertices.size(); ++i) vertices[i].normal = normals[i];
    return *this;
}

Mesh& Mesh::FaceNormals() {
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const Vertex &a = vertices[triangles[i]], &b = vertices[triangles[i + 1]],
                     &c = vertices[triangles[i + 2]];
        const glm::vec3 face = glm::cross(b.position - a.position, c.position - a.position);
        // Turns the triangle, not the normals: if it faces away from the sum of its corners'
        // normals, two indices change places.
        if (glm::dot(face, a.normal + b.normal + c.normal) < 0)
            std::swap(triangles[i + 1], triangles[i + 2]);
    }
    return *this;
}

Mesh& Mesh::Each(const Change& change) {
    for (Vertex& vertex : vertices) change(vertex);
    return *this;
}

Mesh& Mesh::Carry(const std::function<Weights(const glm::vec3&)>& weights) {
    for (Vertex& vertex : vertices) {
        // Replaces earlier weights and looks them up by the current position, so a Move belongs
        // before it if weights expects the final place.
        vertex.weights = weights(vertex.position);
        vertex.weights.Tidy();
    }
    return *this;
}

Mesh& Mesh::Move(const glm::mat4& place) {
    // The inverse transpose keeps normals upright on their surface under uneven scaling. Doubling
    // x turns (1, 1, 0) into (0.5, 1, 0) before normalising. place must be invertible.
    const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));
    for (Vertex& vertex : vertices) {
        vertex.position = glm::vec3(place * glm::vec4(vertex.position, 1));
        const glm::vec3 normal = turn * vertex.normal;
        if (glm::length(normal) > 0) vertex.normal = glm::normalize(normal);
    }
    // A mirroring matrix reverses the winding, so it is swapped back.
    if (glm::determinant(glm::mat3(place)) < 0)
        for (std::size_t i = 0; i + 2 < triangles.size(); i += 3)
            std::swap(triangles[i + 1], triangles[i + 2]);
    return *this;
}

// Calls point row by row with values from 0 to 1, both ends included; across and along must be at
// least 1.
Mesh Sheet(int across, int along, const std::function<Vertex(float across, float along)>& point) {
    Mesh mesh;
    for (int j = 0; j <= along; ++j)
        for (int i = 0; i <= across; ++i)
            mesh.vertices.push_back(
                point(static_cast<float>(i) / across, static_cast<float>(j) / along));
    const auto index = [&](int i, int j) {
        return static_cast<std::uint32_t>(j * (across + 1) + i);
    };
    const auto same = [&](std::uint32_t a, std::uint32_t b) {
        const glm::vec3 gap = mesh.vertices[a].position - mesh.vertices[b].position;
        return glm::dot(gap, gap) < 1e-12f;
    };
    const auto face = [&](std::uint32_t a, std::uint32_t b, std::uint32_t c) {
        // Where a row shrinks to one point, as at a tip, corners coincide and the triangle is left
        // out.
        if (!same(a, b) && !same(b, c) && !same(c, a)) mesh.AddTriangle(a, b, c);
    };
    const auto place = [&](std::uint32_t vertex) { return mesh.vertices[vertex].position; };
    for (int j = 0; j < along; ++j) {
        for (int i = 0; i < across; ++i) {
            const std::uint32_t a = index(i, j), b = index(i + 1, j), c = index(i + 1, j + 1),
                                d = index(i, j + 1);
            // Folded along the diagonal that bulges out: dents would catch ink near the outline.
            const glm::vec3 out = glm::cross(place(c) - place(a), place(d) - place(b));
            // Compares the middles of the two diagonals along the outward direction. If a and c
            // are raised by 0.1, a to c becomes the fold; a flat cell takes it too.
            const bool bulges = glm::dot(place(a) + place(c) - place(b) - place(d), out) >= 0;
            face(a, b, bulges ? c : d);
            face(bulges ? a : b, c, d);
        }
    }
    // Smooth overwrites the normals, so those given by point are kept aside and put back. A zero
    // normal asks for the computed one.
    std::vector<glm::vec3> told;
    for (const Vertex& vertex : mesh.vertices) told.push_back(vertex.normal);
    mesh.Smooth();
    for (std::size_t i = 0; i < told.size(); ++i)
        if (told[i] != glm::vec3(0)) mesh.vertices[i].normal = told[i];
    // The first vertex decides for the whole sheet: with a given normal there, the winding follows
    // the normals, otherwise it stays as the grid runs.
    if (!told.empty() && told.front() != glm::vec3(0)) mesh.FaceNormals();
    return mesh;
}

}  // namespace models
