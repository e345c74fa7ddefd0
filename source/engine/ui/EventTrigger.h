/*
 * Gathers all the handler interfaces of pointers and selection in one component and sorts what
 * they report by kind. Each callback ends in the private Run, which serves two stores: entries
 * that are described as fields, and listeners that are added through On. The two are independent,
 * so a kind may have either, both or none.
 */
#pragma once

#include <map>
#include <vector>

#include "engine/object/Component.h"
#include "engine/object/Event.h"
#include "engine/object/Operations.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// Each kind has one callback below that passes it to Run; the last four belong to the selection. A
// new kind stays silent until a callback passes it on.
enum class PointerEventKind {
    Enter,
    Exit,
    Down,
    Up,
    Click,
    BeginDrag,
    Drag,
    EndDrag,
    Drop,
    Scroll,
    Select,
    Deselect,
    UpdateSelected,
    Move
};

// Hears everything that happens to its object, and runs what was entered for it: calls from the
// level file, and listeners of the game. Selections come with an empty event.
class EventTrigger : public Component,
                     public IPointerEnterHandler,
                     public IPointerExitHandler,
                     public IPointerDownHandler,
                     public IPointerUpHandler,
                     public IPointerClickHandler,
                     public IBeginDragHandler,
                     public IDragHandler,
                     public IEndDragHandler,
                     public IDropHandler,
                     public IScrollHandler,
                     public ISelectHandler {
public:
    void Describe(Fields& fields) override;

    // Makes an empty event when the kind is asked for the first time. The reference stays good
    // while the trigger lives, since a map doesn't move its values when others are added.
    Event<const PointerEvent&>& On(PointerEventKind kind) { return m_listeners[kind]; }

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnDrop(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnUpdateSelected() override;
    void OnMove(const glm::vec2& direction) override;

private:
    // Ties a list of calls to one kind. A fresh entry stands for Click until its field says
    // otherwise.
    struct Entry {
        PointerEventKind event = PointerEventKind::Click;
        std::vector<Call> calls;

        void Describe(Fields& fields) {
            fields("event", event);
            fields("calls", calls);
        }
    };

    // Runs the matching calls, then the listeners. Only the listeners see the event.
    void Run(PointerEventKind kind, const PointerEvent& event);

    std::vector<Entry> m_entries;
    // Holds only kinds for which On was called; it isn't among the described fields.
    std::map<PointerEventKind, Event<const PointerEvent&>> m_listeners;
};

}  // namespace engine
