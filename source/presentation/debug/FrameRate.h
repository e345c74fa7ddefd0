#pragma once

#include "core/Namespace.h"

namespace game {

// Counts frames until somebody asks how many there were a second.
class FrameRate {
public:
    void CountFrame();
    // The average since the last call, and starts anew; 0 when no time has passed.
    double Take();

private:
    double _accum = 0;
    int _frames = 0;
};

}  // namespace game
