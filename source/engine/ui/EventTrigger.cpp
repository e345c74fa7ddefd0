/*
 * Turns each pointer or selection callback into one kind and hands it to Run, which does the work
 * for them all. Run starts the calls described in the fields first, then invokes the listeners
 * that code has added for that kind. The calls get no event, while the listeners get the one
 * passed in.
 */
#include "engine/ui/EventTrigger.h"

#include "engine/object/SceneObject.h"

namespace engine {

void EventTrigger::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("entries", m_entries);
}

void EventTrigger::Run(PointerEventKind kind, const PointerEvent& event) {
    // Goes through a copy, so that the loop stays valid if a call changes m_entries. Two entries
    // of the same kind both run, in their order in the list.
    for (const Entry& entry : std::vector<Entry>(m_entries))
        if (entry.event == kind)
            for (const Call& call : entry.calls) call.Run();
    // Looks with find rather than [], which would add an empty listener list for each kind that
    // happens.
    const auto listeners = m_listeners.find(kind);
    if (listeners != m_listeners.end()) listeners->second.Invoke(event);
}

void EventTrigger::OnPointerEnter(const PointerEvent& event) {
    Run(PointerEventKind::Enter, event);
}
void EventTrigger::OnPointerExit(const PointerEvent& event) {
    Run(PointerEventKind::Exit, event);
}
void EventTrigger::OnPointerDown(const PointerEvent& event) {
    Run(PointerEventKind::Down, event);
}
void EventTrigger::OnPointerUp(const PointerEvent& event) {
    Run(PointerEventKind::Up, event);
}
void EventTrigger::OnPointerClick(const PointerEvent& event) {
    Run(PointerEventKind::Click, event);
}
void EventTrigger::OnBeginDrag(const PointerEvent& event) {
    Run(PointerEventKind::BeginDrag, event);
}
void EventTrigger::OnDrag(const PointerEvent& event) {
    Run(PointerEventKind::Drag, event);
}
void EventTrigger::OnEndDrag(const PointerEvent& event) {
    Run(PointerEventKind::EndDrag, event);
}
void EventTrigger::OnDrop(const PointerEvent& event) {
    Run(PointerEventKind::Drop, event);
}
void EventTrigger::OnScroll(const PointerEvent& event) {
    Run(PointerEventKind::Scroll, event);
}
void EventTrigger::OnSelect() {
    Run(PointerEventKind::Select, {});
}
void EventTrigger::OnDeselect() {
    Run(PointerEventKind::Deselect, {});
}
void EventTrigger::OnUpdateSelected() {
    Run(PointerEventKind::UpdateSelected, {});
}
// There is no pointer here, so the direction travels in delta and the rest of the event keeps its
// defaults. A listener for Move reads {1, 0} there for a step along x.
void EventTrigger::OnMove(const glm::vec2& direction) {
    PointerEvent event;
    event.delta = direction;
    Run(PointerEventKind::Move, event);
}

}  // namespace engine
