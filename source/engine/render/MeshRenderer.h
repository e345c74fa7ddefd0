#pragma once

#include <memory>

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

// Shows a mesh at its object's place: one material for each submesh; further ones are drawn over
// the last submesh.
class MeshRenderer : public Renderer {
public:
    void Describe(Fields& fields) override;

    const std::shared_ptr<Mesh>& GetMesh() const { return m_mesh; }
    virtual void SetMesh(std::shared_ptr<Mesh> mesh) { m_mesh = std::move(mesh); }

    Bounds GetBounds() const override;
    void Gather(DrawList& list) override;

protected:
    // How much larger a matrix makes things, at most.
    static float ScaleOf(const glm::mat4& matrix);

    std::shared_ptr<Mesh> m_mesh;
};

}  // namespace engine
