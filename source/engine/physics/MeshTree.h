#pragma once

#include <cstdint>
#include <vector>

#include "engine/render/Bounds.h"

namespace engine {

class Mesh;

// The triangles of a mesh, sorted into boxes within boxes so that a ray looks at few of them.
class MeshTree {
public:
    struct Hit {
        float distance = 0;
        std::uint32_t triangle = 0;
        // How much the second and the third corner count at the point.
        float second = 0, third = 0;
    };

    explicit MeshTree(const Mesh& mesh);
    // The nearest triangle, seen from either side; the direction may have any length.
    bool Cast(const Ray& ray, float distance, Hit& hit) const;

private:
    struct Triangle {
        glm::vec3 corner, toSecond, toThird;
        std::uint32_t index;
    };
    // Two halves (the first follows at once), or triangles.
    struct Node {
        Bounds box;
        std::uint32_t first = 0;  // the triangle, or the second half
        std::uint32_t count = 0;  // of triangles; 0 for halves
    };

    void Build(std::uint32_t first, std::uint32_t count);

    std::vector<Triangle> m_triangles;
    std::vector<Node> m_nodes;
};

}  // namespace engine
