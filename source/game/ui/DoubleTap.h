#pragma once

#include <utility>

#include "engine/routine/Clock.h"

namespace game {

// Small hands tap twice where once is meant. Where a tap takes back what the last one did, or meets
// what has just come under the finger, the second of the two must not count.
class DoubleTap {
public:
    // Asked at each tap: whether it comes less than so many seconds after the one before.
    bool IsSecond(double seconds = 0.5) {
        const double now = engine::Clock::RealTime();
        return now - std::exchange(m_last, now) < seconds;
    }

private:
    double m_last = -1;
};

}  // namespace game
