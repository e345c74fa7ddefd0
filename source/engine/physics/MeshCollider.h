#pragma once

#include <memory>

#include "engine/physics/Collider.h"
#include "engine/physics/MeshTree.h"

namespace engine {

class Mesh;

// The very triangles of a mesh, from either side, with their texture coordinates.
class MeshCollider : public Collider {
public:
    void Describe(Fields& fields) override;

    // Without one of its own: the mesh that its object shows.
    std::shared_ptr<Mesh> GetMesh() const;
    void SetMesh(std::shared_ptr<Mesh> mesh) { m_mesh = std::move(mesh); }

protected:
    bool CastLocal(const Ray& ray, float distance, LocalHit& hit) const override;

private:
    std::shared_ptr<Mesh> m_mesh;
    // Made at the first ray, and again when the mesh has changed.
    mutable std::unique_ptr<MeshTree> m_tree;
    mutable std::shared_ptr<const Mesh> m_treeMesh;
    mutable std::uint32_t m_treeVersion = 0;
};

}  // namespace engine
