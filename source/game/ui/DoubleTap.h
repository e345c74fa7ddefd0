#pragma once

#include <utility>

#include "engine/routine/Clock.h"

namespace game {

// Small hands tap twice where once is meant. Where a tap takes back what the last one did, or meets
// what has just come under the finger, the second of the two must not count.
class DoubleTap {
public:
    // Asked at each tap whose next one takes something back: whether it comes less than so many
    // seconds after the one before.
    bool IsSecond(double seconds = 0.5) {
        const double now = engine::Clock::RealTime();
        return now - std::exchange(m_last, now) < seconds;
    }

    // Asked at each tap that leads on or closes: whether it belongs to the one before. Whoever goes
    // on tapping is heard again after two seconds.
    bool IsTooSoon() {
        const double now = engine::Clock::RealTime();
        if (now - std::exchange(m_last, now) < 1 && now - m_counted < 2) return true;
        m_counted = now;
        return false;
    }
    // As if a tap had counted now: something new has come under the finger.
    void Begin() { m_last = m_counted = engine::Clock::RealTime(); }

private:
    double m_last = -1;
    double m_counted = -2;  // the last one that wasn't too soon
};

}  // namespace game
