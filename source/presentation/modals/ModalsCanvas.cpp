/*
 * Switches the mask behind the modals on and off, and passes clicks on it to whoever listens to
 * the canvas.
 */
#include "presentation/modals/ModalsCanvas.h"

#include "engine/object/Fields.h"
#include "engine/ui/EventTrigger.h"
#include "presentation/lists/EventTriggerExtensions.h"

namespace game {

void ModalsCanvas::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("mask", mask);
}

// The click is caught by an EventTrigger on the mask's own object. Without one the mask can still
// be shown, but MaskClickEvent stays silent.
void ModalsCanvas::OnCreate() {
    const auto trigger = mask ? mask->GetComponent<EventTrigger>() : nullptr;
    if (!trigger) return;
    EventTriggerExtensions::AddTriggertListener(
        *trigger, PointerEventKind::Click,
        {this, [this](const PointerEvent&) { m_maskClick.Invoke(); }});
}

void ModalsCanvas::ShowMask() {
    if (mask) mask->SetActive(true);
}

void ModalsCanvas::HideMask() {
    if (mask) mask->SetActive(false);
}

}  // namespace game
