#pragma once

#include <memory>

#include "engine/object/IColored.h"
#include "engine/render/CanvasBatch.h"
#include "engine/ui/RectTransform.h"

namespace engine {

// Something that a canvas shows in its object's rectangle: the base of images and texts. It also
// catches pointers there, however clear it is.
class Graphic : public Component, public IColored {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

    Color GetColor() const override { return m_color; }
    void SetColor(const Color& color) override;
    // Multiplied with the colour: what a control shows of its state.
    void SetTint(const Color& tint);
    const std::shared_ptr<Material>& GetMaterial() const { return m_material; }
    void SetMaterial(std::shared_ptr<Material> material);
    bool CatchesPointer() const { return m_catchesPointer; }
    void SetCatchesPointer(bool catches) { m_catchesPointer = catches; }
    // Whether a line from the screen meets what catches: its rectangle.
    virtual bool IsMetBy(const Ray& line) const { return GetRectTransform().IsMetBy(line); }

    // Of an object that was made as a rectangle.
    RectTransform& GetRectTransform() const;
    // The size at which it looks best, in units of the canvas.
    virtual glm::vec2 GetNativeSize() const = 0;
    void SetNativeSize() { GetRectTransform().SetSize(GetNativeSize()); }

    // For the canvas: the triangles in the object's own units, made anew after a change, and a
    // number that changes with them.
    const CanvasBatch& GetMesh(float pixelsPerUnit);
    std::uint32_t Version() const { return m_version; }
    // Letters are made for the size in which they come out: their corners belong on whole pixels.
    // They may also stand over the rectangle.
    virtual bool IsMadeOfPixels() const { return false; }

protected:
    // Draws into the rectangle; pixelsPerUnit tells how large a unit comes out on the screen.
    virtual void Fill(CanvasBatch& mesh, const Rect& rect, float pixelsPerUnit) = 0;
    void MarkChanged();

    Color32 GetVertexColor() const;

private:
    Color m_color;
    Color m_tint;
    std::shared_ptr<Material> m_material;
    bool m_catchesPointer = true;

    CanvasBatch m_mesh;
    Rect m_meshRect;
    float m_meshPixels = 0;
    bool m_isMeshOld = true;
    std::uint32_t m_version = 0;
};

}  // namespace engine
