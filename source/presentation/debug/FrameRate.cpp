#include "presentation/debug/FrameRate.h"

#include "engine/routine/Clock.h"

namespace game {

void FrameRate::CountFrame() {
    // A frame without time says nothing.
    if (Clock::FrameTime() <= 0) return;
    m_accum += Clock::TimeScale() / Clock::FrameTime();
    ++m_frames;
}

double FrameRate::Take() {
    const double rate = m_frames > 0 ? m_accum / m_frames : 0;
    *this = FrameRate();
    return rate;
}

}  // namespace game
