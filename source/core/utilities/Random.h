#pragma once

#include <cstdint>
#include <random>

#include "core/Namespace.h"

namespace game {

// The random generator that the whole game shares.
class Random {
public:
    // From min up to, but without, max; min if there is nothing between them.
    static int Range(int min, int max) {
        return max <= min ? min : std::uniform_int_distribution<int>(min, max - 1)(Generator());
    }
    // From min to max.
    static float Range(float min, float max) {
        return std::uniform_real_distribution<float>(min, max)(Generator());
    }

    // Makes the numbers repeatable.
    static void Seed(std::uint32_t seed) { Generator().seed(seed); }
    static std::mt19937& Generator() {
        static std::mt19937 generator{std::random_device()()};
        return generator;
    }
};

}  // namespace game
