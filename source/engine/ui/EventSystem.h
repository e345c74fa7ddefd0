#pragma once

#include <glm/vec2.hpp>

#include "engine/object/SceneObject.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// Tells the interface what fingers do to it, in this order: down, begin of a drag, at most one move
// a frame, up, click, drop, end of the drag; enter and exit on the way. A press holds on to what it
// met, whatever appears over it later. When that is hidden or destroyed, the drag ends, and the
// finger does nothing more until it is lifted.
class EventSystem {
public:
    // How far a finger may slide before it drags, in pixels; half a centimetre unless it was set.
    static int GetDragThreshold();
    static void SetDragThreshold(int pixels);

    // What would catch a pointer at this point of the screen.
    static Ref<SceneObject> Hit(const glm::vec2& point);
    // Whether any finger is over the interface.
    static bool IsPointerOver();

    static Ref<SceneObject> GetSelected();
    static void Select(Ref<SceneObject> object);

    // The frame loop's step.
    static void Run();
    static void Reset();
};

}  // namespace engine
