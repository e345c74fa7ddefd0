/*
 * Keeps the mesh of a canvas element and makes it anew only when it is asked for and something has
 * changed. Setters and reading fields only mark it as old; GetMesh then compares rectangle and
 * scale too and lets the derived class fill it.
 */
#include "engine/ui/Graphic.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/render/Material.h"

namespace engine {

void Graphic::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("color", m_color);
    fields("material", m_material);
    fields("catchesPointer", m_catchesPointer);
    // Reading writes the fields directly, past the setters that would mark the change.
    if (fields.IsReading()) MarkChanged();
}

void Graphic::OnCreate() {
    // Only reports the mistake. GetRectTransform casts to a reference and throws std::bad_cast on
    // such an object.
    if (!dynamic_cast<RectTransform*>(&GetTransform()))
        Console::Error(
            fmt::format("{} has no rectangle to show its {} in", GetName(), ClassName()));
}

void Graphic::SetColor(const Color& color) {
    if (m_color == color) return;
    m_color = color;
    MarkChanged();
}

void Graphic::SetTint(const Color& tint) {
    // An unchanged tint returns early, so setting it repeatedly costs no new mesh.
    if (m_tint == tint) return;
    m_tint = tint;
    MarkChanged();
}

void Graphic::SetMaterial(std::shared_ptr<Material> material) {
    m_material = std::move(material);
    MarkChanged();
}

RectTransform& Graphic::GetRectTransform() const {
    return dynamic_cast<RectTransform&>(GetTransform());
}

void Graphic::MarkChanged() {
    m_isMeshOld = true;
    ++m_version;
}

Color32 Graphic::GetVertexColor() const {
    return Color32(Color(m_color.Vector() * m_tint.Vector()));
}

const CanvasBatch& Graphic::GetMesh(float pixelsPerUnit) {
    const Rect rect = GetRectTransform().GetRect();
    // Other meshes don't depend on the scale, so a fixed 0 spares them a rebuild when it changes.
    if (!IsMadeOfPixels()) pixelsPerUnit = 0;
    if (m_isMeshOld || rect != m_meshRect || pixelsPerUnit != m_meshPixels) {
        // Cleared before Fill, so that a change marked while filling leads to another rebuild at
        // the next call.
        m_isMeshOld = false;
        m_meshRect = rect;
        m_meshPixels = pixelsPerUnit;
        m_mesh.Clear();
        Fill(m_mesh, rect, pixelsPerUnit);
    }
    return m_mesh;
}

}  // namespace engine
