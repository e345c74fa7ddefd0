/*
 * Decides at the moment of the call where a click callback is attached, so a button added later
 * isn't taken into account.
 */
#include "presentation/lists/EventTriggerExtensions.h"

#include "engine/ui/Button.h"

namespace game {

void EventTriggerExtensions::AddClickListener(SceneObject& object, Handler<> callback) {
    // On an object with both, only the button gets the callback, so a click isn't told twice.
    if (const auto button = object.GetComponent<Button>())
        button->Clicked().Add(std::move(callback));
    else if (const auto trigger = object.GetComponent<EventTrigger>())
        AddTriggertListener(*trigger, PointerEventKind::Click,
                            [callback](const PointerEvent&) { callback(); });
}

}  // namespace game
