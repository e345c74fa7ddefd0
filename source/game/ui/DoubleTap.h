#pragma once

#include <utility>

#include "engine/routine/Clock.h"

namespace game {

// Small hands tap twice where once is meant. Where a tap takes back what the last one did, the
// second of the two must not count.
class DoubleTap {
public:
    // Asked at each tap.
    bool IsSecond() {
        constexpr double Seconds = 0.3;
        const double now = engine::Clock::RealTime();
        return now - std::exchange(m_last, now) < Seconds;
    }

private:
    double m_last = -1;
};

}  // namespace game
