#pragma once

#include <glm/vec2.hpp>

#include "engine/object/Ref.h"

namespace engine {

class Camera;
class SceneObject;

// What a finger, or the mouse, does to the interface. Places are in pixels from the lower left
// corner of the screen.
struct PointerEvent {
    int finger = 0;
    glm::vec2 position{0};
    // Since the last event that moved it; the end of a drag still has that of the last move, which
    // is zero when the finger stood still before it was lifted.
    glm::vec2 delta{0};
    glm::vec2 pressPosition{0};
    // That of the canvas that was pressed; converts the places.
    Ref<Camera> camera;
    // What lies under the finger now, what took its press, and what it drags.
    Ref<SceneObject> hit;
    Ref<SceneObject> pressed;
    Ref<SceneObject> dragged;
    bool isDragging = false;
    // Turns of the wheel.
    glm::vec2 wheel{0};
};

// Components hear of a pointer by these interfaces: those on the object under it, or else on the
// next parent that has any.

class IPointerDownHandler {
public:
    virtual ~IPointerDownHandler() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};

// To whatever took the press, wherever the finger is lifted; and already at the begin of a drag,
// when something else takes that.
class IPointerUpHandler {
public:
    virtual ~IPointerUpHandler() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};

// Lifted over what was pressed, without a drag.
class IPointerClickHandler {
public:
    virtual ~IPointerClickHandler() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

class IBeginDragHandler {
public:
    virtual ~IBeginDragHandler() = default;
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
};

// What has this, or lies below it, can be dragged.
class IDragHandler {
public:
    virtual ~IDragHandler() = default;
    virtual void OnDrag(const PointerEvent& event) = 0;
};

// Exactly once for each begin, however the drag ends.
class IEndDragHandler {
public:
    virtual ~IEndDragHandler() = default;
    virtual void OnEndDrag(const PointerEvent& event) = 0;
};

// Something was dragged and let go over the object.
class IDropHandler {
public:
    virtual ~IDropHandler() = default;
    virtual void OnDrop(const PointerEvent& event) = 0;
};

// These two go to the object under the finger and to all its parents.
class IPointerEnterHandler {
public:
    virtual ~IPointerEnterHandler() = default;
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
};

class IPointerExitHandler {
public:
    virtual ~IPointerExitHandler() = default;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

class IScrollHandler {
public:
    virtual ~IScrollHandler() = default;
    virtual void OnScroll(const PointerEvent& event) = 0;
};

// One object of the interface at a time can be selected: a press selects what it takes, if that has
// this interface, else nothing.
class ISelectHandler {
public:
    virtual ~ISelectHandler() = default;
    virtual void OnSelect() = 0;
    virtual void OnDeselect() = 0;
    // In every frame while it is selected.
    virtual void OnUpdateSelected() {}
    // An arrow key was pressed.
    virtual void OnMove(const glm::vec2& /*direction*/) {}
};

}  // namespace engine
