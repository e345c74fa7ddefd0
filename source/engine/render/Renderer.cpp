/*
 * Keeps the list of living renderers and decides which of them may change a material. A material
 * belongs to at most one renderer, or is shared; whoever asks for one to write to gets a copy if
 * it isn't the owner. Reading goes through the shared getters and copies nothing.
 */
#include "engine/render/Renderer.h"

#include <algorithm>

#include "engine/render/DrawList.h"

namespace engine {
namespace {
// Made at first use, so it exists before any renderer enters itself.
std::vector<Renderer*>& Renderers() {
    static std::vector<Renderer*> renderers;
    return renderers;
}
}  // namespace

Renderer::Renderer() {
    Renderers().push_back(this);
}

Renderer::~Renderer() {
    std::erase(Renderers(), this);
}

// This is the live list: making or destroying a renderer while going through it invalidates
// iterators.
const std::vector<Renderer*>& Renderer::All() {
    return Renderers();
}

void Renderer::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("materials", m_materials);
    fields("order", m_order);
    if (!fields.IsReading()) return;
    // The copy of an object doesn't change with it.
    for (std::shared_ptr<Material>& material : m_materials) {
        if (!material) continue;
        if (material->m_owner && material->m_owner != this) material = material->Copy();
        Adopt(material);
    }
}

// The first renderer to get a free material owns it; shared ones and those with an owner stay as
// they are.
void Renderer::Adopt(const std::shared_ptr<Material>& material) {
    if (material && !material->m_isShared && !material->m_owner) material->m_owner = this;
}

std::shared_ptr<Material> Renderer::GetMaterial(std::size_t index) {
    // Places skipped on the way stay null.
    if (index >= m_materials.size()) m_materials.resize(index + 1);
    std::shared_ptr<Material>& material = m_materials[index];
    if (!material)
        material = std::make_shared<Material>("Standard");
    else if (material->m_owner != this)
        material = material->Copy();
    Adopt(material);
    return material;
}

std::vector<std::shared_ptr<Material>> Renderer::GetMaterials() {
    for (std::size_t i = 0; i < m_materials.size(); ++i) GetMaterial(i);
    return m_materials;
}

void Renderer::SetMaterial(std::shared_ptr<Material> material, std::size_t index) {
    // Must come before the move, which leaves the pointer empty.
    Adopt(material);
    if (index >= m_materials.size()) m_materials.resize(index + 1);
    m_materials[index] = std::move(material);
}

void Renderer::SetMaterials(std::vector<std::shared_ptr<Material>> materials) {
    for (const auto& material : materials) Adopt(material);
    m_materials = std::move(materials);
}

std::shared_ptr<Material> Renderer::GetSharedMaterial(std::size_t index) const {
    return index < m_materials.size() ? m_materials[index] : nullptr;
}

Color Renderer::GetColor() const {
    const auto material = GetSharedMaterial();
    return material ? material->GetColor() : Color::White;
}

void Renderer::SetColor(const Color& color) {
    // Through GetMaterial, so that others with the same material keep their colour.
    GetMaterial()->SetColor(color);
}

void BatchRenderer::Gather(DrawList& list) {
    // The batch outlives the picture, so the last camera's triangles must go first.
    m_batch.Clear();
    Fill(m_batch, list.GetCamera());
    list.AddBatch(*this, m_batch);
}

}  // namespace engine
