#pragma once

#include <memory>
#include <vector>

#include "engine/object/Component.h"
#include "engine/object/IColored.h"
#include "engine/render/Bounds.h"
#include "engine/render/CanvasBatch.h"
#include "engine/render/Material.h"

namespace engine {

class Camera;
class DrawList;

// The base of everything that cameras show in a level. It is drawn while it is active, by the
// cameras that see its object's layer. Its materials are shared with others until they are first
// asked for to be written: from then on they are its own.
class Renderer : public Component, public IColored {
public:
    Renderer();
    ~Renderer() override;
    void Describe(Fields& fields) override;

    // This renderer's own material, to be changed; a copy of the shared one is made at first. With
    // no material there, a plain one.
    std::shared_ptr<Material> GetMaterial(std::size_t index = 0);
    std::vector<std::shared_ptr<Material>> GetMaterials();
    void SetMaterial(std::shared_ptr<Material> material, std::size_t index = 0);
    void SetMaterials(std::vector<std::shared_ptr<Material>> materials);
    // The materials as they are, perhaps shared: to be read, or changed for everybody.
    const std::vector<std::shared_ptr<Material>>& GetSharedMaterials() const { return m_materials; }
    std::shared_ptr<Material> GetSharedMaterial(std::size_t index = 0) const;

    // The box around it in the world.
    virtual Bounds GetBounds() const = 0;

    // The main colour ("_Color") of its first material.
    Color GetColor() const override;
    void SetColor(const Color& color) override;

    // Among see-through things of one queue, higher ones are drawn later, whatever their depth.
    int GetOrder() const { return m_order; }
    void SetOrder(int order) { m_order = order; }

    // For cameras: puts what it shows into the list.
    virtual void Gather(DrawList& list) = 0;
    static const std::vector<Renderer*>& All();

private:
    void Adopt(const std::shared_ptr<Material>& material);

    std::vector<std::shared_ptr<Material>> m_materials;
    int m_order = 0;
};

// The base of what makes its triangles anew for each picture: sprites, particles.
class BatchRenderer : public Renderer {
public:
    // Adds the triangles, in world coordinates, as the camera should see them.
    virtual void Fill(CanvasBatch& batch, const Camera& camera) = 0;

    void Gather(DrawList& list) override;

private:
    CanvasBatch m_batch;
};

}  // namespace engine
