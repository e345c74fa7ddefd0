#pragma once

#include <functional>

#include "core/Namespace.h"

namespace game {

// Runs actions on the main thread, now or in a later frame.
class IDispatcher {
public:
    virtual ~IDispatcher() = default;
    // Runs the action in that many frames, 1 being the next one.
    virtual void Post(std::function<void()> action, int minFrameDelay) = 0;
    virtual void Send(const std::function<void()>& action) = 0;
};

}  // namespace game
