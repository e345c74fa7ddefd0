#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <glm/glm.hpp>
#include <string>
#include <vector>

#include "Skeleton.h"

namespace models {

// The bones that carry a point, at most four.
class Weights {
public:
    Weights() = default;
    Weights(Bone bone) { Add(bone, 1); }

    // Adds a share; shares need no particular sum until Tidy.
    void Add(Bone bone, float share);
    void Add(const Weights& others, float share);
    // Keeps the four largest shares and makes their sum one.
    void Tidy();

    struct Share {
        Bone bone = Bone::Root;
        float amount = 0;
    };
    const Share* begin() const { return m_Shares.data(); }
    const Share* end() const { return m_Shares.data() + m_Count; }

private:
    std::array<Share, 10> m_Shares;
    int m_Count = 0;
};

struct Vertex {
    glm::vec3 position{0};
    glm::vec3 normal{0};
    glm::vec2 uv{0};
    // The second set of texture coordinates.
    glm::vec2 detail{0};
    // How thick the ink line is here, 0 to 1.
    float ink = 1;
    // How much of the light is kept off by something that always hangs over it, 0 to 1.
    float dim = 0;
    Weights weights;
};

// A named change of the shape: one move for each vertex.
struct Morph {
    std::string name;
    std::vector<glm::vec3> moves;
};

struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> triangles;
    std::vector<Morph> morphs;

    void Add(const Mesh& other);
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);
    // Normals from the faces, smooth across vertices that lie at one place.
    void Smooth();
    // Sets all normals.
    Mesh& Lit(const std::vector<glm::vec3>& normals);
    // Turns every face to the side to which its normals point.
    Mesh& FaceNormals();
    // Turns the inside out.
    void Flip();

    using Change = std::function<void(Vertex&)>;
    Mesh& Each(const Change& change);
    Mesh& Carry(const std::function<Weights(const glm::vec3&)>& weights);
    Mesh& Move(const glm::mat4& place);
};

// A surface from two parameters in 0..1: `across` runs around or along a row, `along` from row to
// row. Faces look outward when `across` x `along` does, or to where the normals point that the
// points bring along; without any, they are made from the faces. A closed one meets itself where
// `across` ends, with vertices of its own there so that a texture can run around.
Mesh Sheet(int across, int along, const std::function<Vertex(float across, float along)>& point);

}  // namespace models
