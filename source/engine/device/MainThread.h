#pragma once

#include <functional>

namespace engine {

// What other threads want of the game. Everything else in the engine belongs to the thread that
// steps the frames, so they leave their work here.
class MainThread {
public:
    // From any thread. The work runs in the order of the calls, before the next frame, and holds
    // copies only.
    static void Do(std::function<void()> work);
    // The frame loop's step. A paused application has no frames, and takes this one all the same.
    static void RunWaiting();
    static void Reset();
};

}  // namespace engine
