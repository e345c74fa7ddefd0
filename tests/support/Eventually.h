#pragma once

#include <chrono>
#include <functional>
#include <limits>
#include <thread>

#include "engine/routine/FrameLoop.h"

// For what takes real time: servers, other cores, the disk. Steps frames until the condition holds;
// false when it doesn't within so many seconds of the game, or a minute on the clock.
inline bool Eventually(const std::function<bool()>& condition,
                       double seconds = std::numeric_limits<double>::infinity()) {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::minutes(1);
    for (double passed = 0; passed < seconds && Clock::now() < end; passed += 1.0 / 30) {
        if (condition()) return true;
        engine::FrameLoop::Step(1.0 / 30, false);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return condition();
}
