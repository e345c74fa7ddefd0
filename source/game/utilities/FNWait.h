#pragma once

#include "core/Namespace.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Operation.h"

namespace game {

// A pause in seconds of real time that others can cut short. RealSeconds does where nobody does so.
class FNWait : public Operation {
public:
    explicit FNWait(double seconds) : m_end(Clock::RealTime() + seconds) {}

    bool IsDone() const override { return Clock::RealTime() >= m_end; }
    // It is over.
    void Reset() { m_end = 0; }

private:
    double m_end;
};

}  // namespace game
