#include "presentation/debug/FrameRate.h"

#include "engine/routine/Clock.h"

namespace game {

void FrameRate::CountFrame() {
    // A frame without time says nothing.
    if (Clock::FrameTime() <= 0) return;
    _accum += Clock::TimeScale() / Clock::FrameTime();
    ++_frames;
}

double FrameRate::Take() {
    const double rate = _frames > 0 ? _accum / _frames : 0;
    *this = FrameRate();
    return rate;
}

}  // namespace game
