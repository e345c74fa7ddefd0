#pragma once

#include <functional>

namespace engine {

// The steps of one frame, in their fixed order. The object, routine and tween steps are built in;
// input, animation, layout and drawing enter theirs here.
enum class FrameStep {
    Levels,
    Clocks,
    Input,
    Objects,
    Tweens,
    Routines,
    Animation,
    Layout,
    Drawing,
    FrameEnd,
    Destruction,
};

class FrameLoop {
public:
    // Adds work to a step; work of one step runs in the order in which it was added.
    static void Add(FrameStep step, std::function<void()> work);

    // One frame by the device's clock.
    static void Run();
    // One frame by hand, with that many seconds on both clocks; without drawing, if nobody looks.
    static void Step(double seconds, bool draw = true);
    static void Reset();
};

}  // namespace engine
