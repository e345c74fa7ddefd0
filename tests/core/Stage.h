#pragma once

#include <fmt/format.h>

#include <string>

#include "core/tasks/TaskFactory.h"
#include "engine/Engine.h"
#include "engine/routine/Clock.h"
#include "engine/routine/FrameLoop.h"

namespace game {

class StageHost : public TaskFactory {};

// A running engine with a task factory, whose frames of half a second are counted, and a record of
// what happened when.
struct Stage {
    Engine engine{EngineOptions{}};
    StageHost& host = SceneObject::Create("Host").AddComponent<StageHost>();
    int frame = 0;
    std::string told;

    // From the first frame on, real time goes by hand too.
    Stage() { FrameLoop::Step(0); }
    void Step(int frames = 1) {
        while (frames-- > 0) {
            ++frame;
            FrameLoop::Step(0.5);
        }
    }
    void Tell(std::string_view what) { told += fmt::format("{}@{} ", what, frame); }
    // Tells a task's ending.
    Handler<TaskEnding> Ending() {
        return [this](TaskEnding ending) { Tell(EnumName(ending)); };
    }
};

// A routine that waits so many frames.
inline Routine Frames(int count) {
    while (count-- > 0) co_yield NextFrame;
}

}  // namespace game
