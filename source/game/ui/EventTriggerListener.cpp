/*
 * Finds or adds an object's listener, and lets each drag event pass through the base trigger
 * before the matching handler gets the same event.
 */
#include "game/ui/EventTriggerListener.h"

namespace game {

EventTriggerListener& EventTriggerListener::Get(SceneObject& object) {
    // An existing listener is reused, so those who ask for the same object share its handlers.
    const Ref<EventTriggerListener> listener = object.GetComponent<EventTriggerListener>();
    return listener ? *listener : object.AddComponent<EventTriggerListener>();
}

void EventTriggerListener::OnBeginDrag(const PointerEvent& event) {
    EventTrigger::OnBeginDrag(event);
    onDragStart(event);
}

void EventTriggerListener::OnDrag(const PointerEvent& event) {
    EventTrigger::OnDrag(event);
    onDrag(event);
}

void EventTriggerListener::OnEndDrag(const PointerEvent& event) {
    EventTrigger::OnEndDrag(event);
    onDragEnd(event);
}

void EventTriggerListener::OnDrop(const PointerEvent& event) {
    EventTrigger::OnDrop(event);
    onDragDrop(event);
}

}  // namespace game
