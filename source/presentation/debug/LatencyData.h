#pragma once

#include <vector>

#include "core/Namespace.h"

namespace game {

// Estimates how long a message takes one way, from the times of some there and back.
class LatencyData {
public:
    static constexpr std::size_t NUM_OF_SAMPLES = 10;

    void Reset() { _samplesList.clear(); }
    void StartSample();
    void EndSample();
    bool IsFinished() const { return _samplesList.size() == NUM_OF_SAMPLES; }
    // In seconds, without the samples that lie far off; 0 before the first one.
    double CalcLatency();

private:
    double CalcAverage() const;

    std::vector<double> _samplesList;
    double _lastTime = 0;
};

}  // namespace game
