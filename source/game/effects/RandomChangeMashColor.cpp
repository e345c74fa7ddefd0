/*
 * Recolours a fixed set of renderers in rounds of m_Time seconds. OnFirstFrame collects the
 * renderers and starts the endless routine ChangeColors, which picks colours from m_Colors and
 * writes them to the materials. Renderers added below the object later are not reached.
 */
#include "game/effects/RandomChangeMashColor.h"

#include "core/utilities/Random.h"
#include "engine/render/MeshRenderer.h"
#include "engine/routine/Routine.h"

namespace game {

void RandomChangeMashColor::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_RandomSameColor", m_RandomSameColor);
    fields("m_Time", m_Time);
    fields("m_Colors", m_Colors);
}

void RandomChangeMashColor::OnFirstFrame() {
    m_RenderList = GetComponentsInChildren<MeshRenderer>();
    StartRoutine(ChangeColors());
}

Color RandomChangeMashColor::PickColor() const {
    if (m_Colors.empty()) return Color::Clear;
    return m_Colors[static_cast<std::size_t>(Random::Range(0, static_cast<int>(m_Colors.size())))];
}

MatProperty RandomChangeMashColor::FindColor(const Material& material) {
    // The order counts: a material with both properties has only _TintColor changed.
    for (const char* name : {"_TintColor", "_ConeColor"})
        if (material.HasProperty(name)) return {name, material.GetColor(name)};
    return {};
}

Routine RandomChangeMashColor::ChangeColors() {
    for (;;) {
        Color color = PickColor();
        for (const Ref<MeshRenderer>& renderer : m_RenderList) {
            // The list is never renewed, so a renderer may be gone by now.
            if (!renderer) continue;
            // Otherwise all renderers share the colour drawn at the start of the round.
            if (!m_RandomSameColor) color = PickColor();
            const auto material = renderer->GetMaterial();
            const MatProperty shown = FindColor(*material);
            // The material keeps its own alpha; the alpha in m_Colors is not used.
            if (!shown.propertyName.empty())
                material->SetColor(shown.propertyName, color.WithAlpha(shown.color.a));
        }
        co_yield Seconds(m_Time);
    }
}

}  // namespace game
