#include "presentation/debug/LatencyData.h"

#include <cmath>
#include <numeric>

#include "engine/device/Console.h"
#include "engine/routine/Clock.h"

namespace game {

void LatencyData::StartSample() {
    m_lastTime = Clock::Time();
}

void LatencyData::EndSample() {
    m_samples.push_back((Clock::Time() - m_lastTime) * 0.5);
}

double LatencyData::CalcLatency() {
    const double average = CalcAverage();
    std::erase_if(m_samples,
                  [&](double sample) { return std::abs((sample - average) / average) > 0.35; });
    return CalcAverage();
}

double LatencyData::CalcAverage() const {
    Console::Log(" CalcAverage ");
    if (m_samples.empty()) return 0;
    return std::accumulate(m_samples.begin(), m_samples.end(), 0.0) /
           static_cast<double>(m_samples.size());
}

}  // namespace game
