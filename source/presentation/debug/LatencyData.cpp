/*
 * Halves the time between StartSample and EndSample to estimate one way, and averages the samples
 * without the outliers.
 */
#include "presentation/debug/LatencyData.h"

#include <cmath>
#include <numeric>

#include "engine/device/Console.h"
#include "engine/routine/Clock.h"

namespace game {

void LatencyData::StartSample() {
    _lastTime = Clock::Time();
}

void LatencyData::EndSample() {
    _samplesList.push_back((Clock::Time() - _lastTime) * 0.5);
}

double LatencyData::CalcLatency() {
    const double average = CalcAverage();
    // Erases them for good. Of 0.10, 0.10, 0.10 and 0.18 the average is 0.12; 0.18 lies 50% off
    // and goes, which leaves 0.10.
    std::erase_if(_samplesList,
                  [&](double sample) { return std::abs((sample - average) / average) > 0.35; });
    return CalcAverage();
}

double LatencyData::CalcAverage() const {
    Console::Log(" CalcAverage ");
    if (_samplesList.empty()) return 0;
    return std::accumulate(_samplesList.begin(), _samplesList.end(), 0.0) /
           static_cast<double>(_samplesList.size());
}

}  // namespace game
