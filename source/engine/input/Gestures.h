#pragma once

#include <glm/vec2.hpp>

#include "engine/object/Event.h"

namespace engine {

enum class GesturePhase { Started = 1, Updated = 2, Ended = 3 };

// Places are in pixels from the lower left corner.
struct TapGesture {
    glm::vec2 position;
};

// One finger that moves over the screen, or two together: then the place is the middle.
struct DragGesture {
    GesturePhase phase;
    glm::vec2 position;
    // Since the last update; at the start, since the finger came down.
    glm::vec2 delta;
    glm::vec2 start;
};

struct PinchGesture {
    GesturePhase phase;
    glm::vec2 position;  // the middle
    float delta;         // by how much the gap between the fingers grew since the last update
    float gap;
};

// One finger that crossed a part of the screen quickly.
struct SwipeGesture {
    glm::vec2 start, position;
};

struct FingerGesture {
    int finger;
    glm::vec2 position;
};

// Recognises what fingers do anywhere on the screen, beside the interface. Two fingers that move
// against each other pinch; two that move together drag; a finger that comes or goes in between
// ends what was going on. One that only rests on the glass doesn't count.
class Gestures {
public:
    static Event<const TapGesture&>& Tapped();
    static Event<const TapGesture&>& LongPressed();
    static Event<const DragGesture&>& Dragged();
    static Event<const DragGesture&>& DraggedByTwo();
    static Event<const PinchGesture&>& Pinched();
    static Event<const SwipeGesture&>& Swiped();
    static Event<const FingerGesture&>& FingerDown();
    static Event<const FingerGesture&>& FingerUp();

    // The frame loop's step.
    static void Run();
    static void Reset();
};

}  // namespace engine
