/*
 * Forwards the engine's pointer, selection and move events of one object to public handlers, so
 * other code can react to them without a component class of its own. A user calls Get for the
 * object, then fills in the handlers it cares about. Each override passes its event straight on
 * and keeps no state.
 */
#pragma once

#include <any>

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/object/Handler.h"
#include "engine/ui/PointerEvent.h"

namespace game {

// Gives any object of the interface a callback for each thing that can happen to it.
class UGUIEventListener : public Component,
                          public IPointerClickHandler,
                          public IPointerDownHandler,
                          public IPointerUpHandler,
                          public IPointerEnterHandler,
                          public IPointerExitHandler,
                          public ISelectHandler,
                          public IBeginDragHandler,
                          public IDragHandler,
                          public IEndDragHandler,
                          public IDropHandler,
                          public IScrollHandler {
public:
    using VoidDelegate = Handler<const PointerEvent&>;
    using BoolDelegate = Handler<const PointerEvent&, bool>;
    using VoidBaseEventDelegate = Handler<>;
    using VoidAxisEventDelegate = Handler<const glm::vec2&>;

    // The object's own, added when it has none.
    static UGUIEventListener& Get(SceneObject& object) {
        // Callers asking for the same object share one listener, and with it the handlers and the
        // parameter. Whatever one of them sets there, the others find.
        const Ref<UGUIEventListener> listener = object.GetComponent<UGUIEventListener>();
        return listener ? *listener : object.AddComponent<UGUIEventListener>();
    }

    // These receive the pointer event unchanged; a drag arrives as onDragStart, onDrag and
    // onDragEnd.
    VoidDelegate onClick, onEnter, onExit, onDragStart, onDrag, onDragEnd, onDrop, onScroll;
    // True when it goes down.
    BoolDelegate onPress;
    // These carry no arguments, so a handler that needs to know the object must bring that
    // knowledge itself.
    VoidBaseEventDelegate onSelect, onUpdateSelect, onDeSelect;
    // Gets the direction of the move, not a pointer event.
    VoidAxisEventDelegate onMove;
    // Whatever its user wants to find here again.
    std::any parameter;

    void OnPointerClick(const PointerEvent& event) override { onClick(event); }
    // Down and up both end in onPress, told apart by the flag. A handler that only wants the press
    // must test it, or it runs twice for one touch.
    void OnPointerDown(const PointerEvent& event) override { onPress(event, true); }
    void OnPointerUp(const PointerEvent& event) override { onPress(event, false); }
    void OnPointerEnter(const PointerEvent& event) override { onEnter(event); }
    void OnPointerExit(const PointerEvent& event) override { onExit(event); }
    void OnSelect() override { onSelect(); }
    void OnUpdateSelected() override { onUpdateSelect(); }
    void OnDeselect() override { onDeSelect(); }
    void OnMove(const glm::vec2& direction) override { onMove(direction); }
    void OnBeginDrag(const PointerEvent& event) override { onDragStart(event); }
    void OnDrag(const PointerEvent& event) override { onDrag(event); }
    void OnEndDrag(const PointerEvent& event) override { onDragEnd(event); }
    void OnDrop(const PointerEvent& event) override { onDrop(event); }
    void OnScroll(const PointerEvent& event) override { onScroll(event); }
};

}  // namespace game
