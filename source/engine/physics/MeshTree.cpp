/*
 * Sorts a mesh's triangles into a binary tree of boxes and finds the nearest one that a ray hits.
 * The constructor copies the triangles, and Build reorders them in place so that each leaf is a
 * run in m_triangles. Cast walks the nodes with a stack of its own and skips boxes that the ray
 * misses or reaches too late. The tree doesn't follow later changes of the mesh.
 */
#include "engine/physics/MeshTree.h"

#include <algorithm>
#include <array>

#include <glm/geometric.hpp>

#include "engine/render/Mesh.h"

namespace engine {
namespace {

constexpr std::uint32_t FewTriangles = 4;

// The ray meets the box if its latest entry comes no later than its earliest exit. The 0 lets a
// ray begin inside, and distance cuts off boxes behind the nearest hit so far.
bool MeetsBox(const Bounds& box, const Ray& ray, const glm::vec3& inverse, float distance) {
    const glm::vec3 a = (box.min - ray.origin) * inverse, b = (box.max - ray.origin) * inverse;
    const glm::vec3 in = glm::min(a, b), out = glm::max(a, b);
    const float enter = std::max({in.x, in.y, in.z, 0.0f});
    return enter <= std::min({out.x, out.y, out.z, distance});
}

}  // namespace

MeshTree::MeshTree(const Mesh& mesh) {
    const std::size_t count = mesh.corners.size() / 3;
    m_triangles.reserve(count);
    for (std::size_t i = 0; i < count; ++i) {
        const auto corner = [&](std::size_t k) { return mesh.positions[mesh.corners[3 * i + k]]; };
        const glm::vec3 first = corner(0);
        m_triangles.push_back(
            {first, corner(1) - first, corner(2) - first, static_cast<std::uint32_t>(i)});
    }
    // Enough for all nodes: only five triangles or more are split, so leaves below a split hold at
    // least two.
    m_nodes.reserve(count);
    // Without nodes, Cast returns false at once.
    if (count == 0) return;
    Build(0, static_cast<std::uint32_t>(count));
    // A ray that runs exactly along a side must not slip between two boxes.
    const glm::vec3 seam(glm::length(m_nodes[0].box.Size()) * 1e-5f);
    for (Node& node : m_nodes) {
        node.box.min -= seam;
        node.box.max += seam;
    }
}

// Adds the node for this run of triangles and then all nodes below it, first half before second.
void MeshTree::Build(std::uint32_t first, std::uint32_t count) {
    const std::size_t index = m_nodes.size();
    Node node;
    Bounds middles;
    const auto middle = [](const Triangle& t) {
        return t.corner + (t.toSecond + t.toThird) / 3.0f;
    };
    for (std::uint32_t i = first; i < first + count; ++i) {
        const Triangle& triangle = m_triangles[i];
        node.box.Add(triangle.corner);
        node.box.Add(triangle.corner + triangle.toSecond);
        node.box.Add(triangle.corner + triangle.toThird);
        middles.Add(middle(triangle));
    }
    // Added before its halves, so that the first one lands at index + 1. Their calls add to
    // m_nodes too, hence the access by index.
    m_nodes.push_back(node);
    if (count <= FewTriangles) {
        m_nodes[index].first = first;
        m_nodes[index].count = count;
        return;
    }
    const glm::vec3 size = middles.Size();
    // The axis along which the triangles' middles spread the most.
    const int axis = size.x >= size.y && size.x >= size.z ? 0 : size.y >= size.z ? 1 : 2;
    const auto begin = m_triangles.begin() + first;
    // Only parts the run at its median, without a full sort. Halving by count ends even when all
    // middles coincide.
    std::nth_element(
        begin, begin + count / 2, begin + count,
        [&](const Triangle& a, const Triangle& b) { return middle(a)[axis] < middle(b)[axis]; });
    Build(first, count / 2);
    // The first half is complete, so the next node is the second half. With ten triangles the
    // first half takes nodes 1 to 3, and the root's first is 4.
    m_nodes[index].first = static_cast<std::uint32_t>(m_nodes.size());
    Build(first + count / 2, count - count / 2);
}

bool MeshTree::Cast(const Ray& ray, float distance, Hit& hit) const {
    if (m_nodes.empty()) return false;
    const glm::vec3 inverse = 1.0f / ray.direction;
    bool found = false;
    std::array<std::uint32_t, 64> open{0};  // halving leaves no deeper tree
    std::size_t openCount = 1;
    while (openCount > 0) {
        const std::uint32_t index = open[--openCount];
        const Node& node = m_nodes[index];
        if (!MeetsBox(node.box, ray, inverse, distance)) continue;
        if (node.count == 0) {
            open[openCount++] = node.first;
            // Put on last, so the first half is looked at next.
            open[openCount++] = index + 1;
            continue;
        }
        for (std::uint32_t i = node.first; i < node.first + node.count; ++i) {
            const Triangle& triangle = m_triangles[i];
            const glm::vec3 across = glm::cross(ray.direction, triangle.toThird);
            const float volume = glm::dot(triangle.toSecond, across);
            // The ray runs along the triangle's plane, or the triangle has no area.
            if (volume == 0) continue;
            const glm::vec3 way = ray.origin - triangle.corner;
            // Solves origin + direction * at = corner + toSecond * second + toThird * third. From
            // (0.25, 0.25, -2) along +z, with sides (1, 0, 0) and (0, 1, 0) at the origin: volume
            // -1, second and third 0.25, at 2.
            const float second = glm::dot(way, across) / volume;
            const glm::vec3 other = glm::cross(way, triangle.toSecond);
            const float third = glm::dot(ray.direction, other) / volume;
            const float at = glm::dot(triangle.toThird, other) / volume;
            // Also false for what isn't a number.
            if (!(second >= 0 && third >= 0 && second + third <= 1 && at >= 0 && at <= distance))
                continue;
            // From here on only triangles at most this far count, and farther boxes are skipped.
            distance = at;
            hit = {at, triangle.index, second, third};
            found = true;
        }
    }
    return found;
}

}  // namespace engine
