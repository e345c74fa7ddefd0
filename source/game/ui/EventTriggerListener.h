#pragma once

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/EventTrigger.h"

namespace game {

// Gives any object callbacks for what a finger does to it. The first seven stand in the place of
// what the trigger was set up with, the drags come after it.
class EventTriggerListener : public EventTrigger {
public:
    // The object's own, added when it has none.
    static EventTriggerListener& Get(SceneObject& object);

    Handler<SceneObject&> onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect;
    Handler<const PointerEvent&> onDragStart, onDrag, onDragEnd, onDragDrop;

    void OnPointerClick(const PointerEvent&) override { onClick(GetObject()); }
    void OnPointerDown(const PointerEvent&) override { onDown(GetObject()); }
    void OnPointerEnter(const PointerEvent&) override { onEnter(GetObject()); }
    void OnPointerExit(const PointerEvent&) override { onExit(GetObject()); }
    void OnPointerUp(const PointerEvent&) override { onUp(GetObject()); }
    void OnSelect() override { onSelect(GetObject()); }
    void OnUpdateSelected() override { onUpdateSelect(GetObject()); }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnDrop(const PointerEvent& event) override;
};

}  // namespace game
