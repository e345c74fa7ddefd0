/*
 * Decides whether a control reacts, and tints its picture to match. Pressing, releasing and
 * changing the setting all end in ShowState, which derives the tint afresh from the two flags.
 */
#include "engine/ui/Control.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

namespace engine {
namespace {
constexpr Color PressedTint(0.85f, 0.85f, 0.85f), RefusingTint(1, 1, 1, 0.5f);
}

void Control::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("interactable", m_interactable);
    fields("picture", m_picture);
}

bool Control::IsInteractable() const {
    if (!m_interactable) return false;
    for (const Transform* place = &GetTransform(); place; place = place->GetParent()) {
        const Ref<CanvasGroup> group = place->GetComponent<CanvasGroup>();
        // The search includes the control's own object. One enabled group that refuses is enough,
        // and a disabled one has no say.
        if (group && group->IsEnabled() && !group->IsInteractable()) return false;
    }
    return true;
}

void Control::SetInteractable(bool interactable) {
    m_interactable = interactable;
    ShowState();
}

void Control::OnPointerDown(const PointerEvent&) {
    // A control that refuses isn't marked as pressed.
    m_isPressed = IsInteractable();
    ShowState();
}

void Control::OnPointerUp(const PointerEvent&) {
    m_isPressed = false;
    ShowState();
}

void Control::ShowState() {
    // Looked up when first needed; a control without a picture simply shows no state.
    if (!m_picture) m_picture = GetComponent<Graphic>();
    if (m_picture)
        m_picture->SetTint(!m_interactable ? RefusingTint
                           : m_isPressed   ? PressedTint
                                           : Color::White);
}

}  // namespace engine
