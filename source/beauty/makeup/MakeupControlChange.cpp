/*
 * Swaps a whole texture on the renderer's material, either directly or at the end of a stroke
 * whose last point hits the mesh.
 */
#include "beauty/makeup/MakeupControlChange.h"

#include "engine/resource/Resources.h"

namespace game {

MakeupControlChange::MakeupControlChange(SceneObject& target, std::string property)
    : MakeupControlExecutorBase(target),
      m_Material(m_Renderer->GetMaterial()),
      m_MaterialProperty(std::move(property)) {}

void MakeupControlChange::SwitchItem(MakeupItemData*, MakeupItemData* newItem) {
    m_Texture = newItem ? Resources::Load<Texture>(newItem->texturePath) : nullptr;
    // With no texture the property is cleared at once, without waiting for a stroke.
    if (!m_Texture) PaintDirectly();
}

void MakeupControlChange::PaintDirectly() {
    m_Material->SetTexture(m_MaterialProperty, m_Texture);
}

bool MakeupControlChange::OnPaintEnd() {
    if (!FindHit(m_ScreenPos)) return false;
    PaintDirectly();
    return true;
}

}  // namespace game
