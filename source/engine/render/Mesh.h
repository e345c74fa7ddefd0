#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/render/Bounds.h"
#include "engine/render/Color32.h"
#include "engine/resource/Resource.h"

namespace engine {

// How much each of up to four bones moves a corner.
struct BoneShares {
    std::array<std::uint16_t, 4> bones{};
    std::array<float, 4> shares{};
};

// Another form of a mesh: how far its corners move at full weight.
struct BlendShape {
    std::string name;
    std::vector<glm::vec3> moves;
    std::vector<glm::vec3> turns;  // of the normals; may be empty
};

// The triangles that have one material.
struct Submesh {
    std::uint32_t first = 0, count = 0;  // among the corners
};

// A level of detail: the same shape in fewer triangles, for where it is seen from afar.
struct CoarseForm {
    float error = 0;  // how far anything lies off, at most
    std::vector<std::uint32_t> corners;
    std::vector<Submesh> submeshes;
    std::size_t vertexCount = 0;  // it uses the first ones only
};

// A shape made of triangles. The lists run in parallel, one entry for each vertex; all but the
// positions may be empty. Whoever changes them says so by Changed.
class Mesh : public Resource {
public:
    std::vector<glm::vec3> positions;
    std::vector<glm::vec3> normals;
    std::vector<glm::vec2> uv;
    std::vector<glm::vec2> uv2;
    // The alpha says how thick the outline is there.
    std::vector<Color32> colors;
    std::vector<BoneShares> boneShares;
    std::vector<BlendShape> blendShapes;
    // The index buffer: three for each triangle, clockwise seen from its front.
    std::vector<std::uint32_t> corners;
    std::vector<Submesh> submeshes;
    // For each bone, from the mesh's space into that of the bone when the mesh was bound to it.
    std::vector<glm::mat4> bindPoses;

    // Smooth ones, from the triangles.
    void ComputeNormals();
    // Takes over what was written: bounds, and what is drawn. There are no coarse forms of it then.
    void Changed();
    const Bounds& GetBounds() const { return m_bounds; }
    std::uint32_t Version() const { return m_version; }

    // The finest first. Each has a list of corners like the mesh's own, and as many submeshes. The
    // vertices are put into another order for it.
    void SetCoarseForms(std::vector<CoarseForm> forms);
    const std::vector<CoarseForm>& GetCoarseForms() const { return m_forms; }
    // For each bone, how far from it a corner that it moves can be, in the bone's own units; below
    // 0 where it moves none.
    const std::vector<float>& GetBoneReaches() const;

    // Flat squares of 1 x 1 around the origin, facing the viewer or lying on the ground: "#Quad"
    // and
    // "#Ground" in files.
    static std::shared_ptr<Mesh> Quad();
    static std::shared_ptr<Mesh> Ground();

    Mesh();
    ~Mesh() override;
    // For drawing.
    class GpuMesh& GetGpu() const;

private:
    Bounds m_bounds;
    std::uint32_t m_version = 0;
    std::vector<CoarseForm> m_forms;
    mutable std::vector<float> m_boneReaches;
    mutable std::unique_ptr<GpuMesh> m_gpu;
};

}  // namespace engine
