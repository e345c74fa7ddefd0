#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/render/MeshRenderer.h"

namespace engine {

struct Pose;

// Shows a mesh that follows bones and can change its form by blend shapes. The bones are objects of
// the level, in the order in which the mesh counts them; a mesh without any follows its own object.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    void Describe(Fields& fields) override;

    void SetMesh(std::shared_ptr<Mesh> mesh) override;
    const std::vector<Ref<Transform>>& GetBones() const { return m_bones; }
    void SetBones(std::vector<Ref<Transform>> bones);
    Ref<Transform> GetRootBone() const { return m_rootBone; }
    void SetRootBone(Ref<Transform> bone) { m_rootBone = bone; }
    // Follows the bones of the same names among the given ones. A bone without a namesake stays in
    // its place in the list, and is logged.
    void BindTo(const std::vector<Ref<Transform>>& skeleton);

    std::size_t GetBlendShapeCount() const;
    // -1 when the mesh has none of that name.
    int FindBlendShape(std::string_view name) const;
    // 0 to 100; shapes that the mesh doesn't have are 0 and can't be set.
    float GetBlendShapeWeight(std::size_t index) const;
    void SetBlendShapeWeight(std::size_t index, float weight);

    // The mesh in its present pose, in the space of this object without its scale: for colliders,
    // and to find out where its corners are.
    std::shared_ptr<Mesh> Bake() const;

    Bounds GetBounds() const override;
    void Gather(DrawList& list) override;

private:
    // The pose in world coordinates, computed when something has moved: all vertices or the first.
    Pose& GetPose(std::size_t count) const;
    // A box around whatever its bones may do with it, found without moving a single vertex.
    Bounds GetReach() const;
    // How much larger than its mesh it is in the world.
    float GetScale() const;

    std::vector<Ref<Transform>> m_bones;
    Ref<Transform> m_rootBone;
    std::vector<float> m_weights;
    std::uint32_t m_weightsVersion = 0;
    mutable std::shared_ptr<Pose> m_pose;
    std::size_t m_shown = ~std::size_t{0};  // how many vertices its last picture needed
};

}  // namespace engine
