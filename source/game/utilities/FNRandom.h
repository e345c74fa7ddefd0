#pragma once

#include <cstdint>
#include <limits>
#include <random>

#include "core/utilities/Random.h"

namespace game {

// Numbers that nobody can foresee. The game's generator starts with a seed from the device's own
// source, so nothing more is needed, and tests can repeat them.
class FNRandom {
public:
    // Without max.
    static int Range(int min, int max) { return Random::Range(min, max); }
    static float Range(float min, float max) { return Random::Range(min, max); }
    static int Range() { return Random::Range(0, std::numeric_limits<int>::max()); }
    // From the device's own source.
    static std::int32_t GetRandomSeed() {
        return static_cast<std::int32_t>(std::random_device()());
    }
    static bool Bool() { return Random::Range(0.0f, 2.0f) >= 1; }
};

}  // namespace game
