#pragma once

#include <array>

#include "core/Namespace.h"

namespace game {

// Knuth's subtractive generator. One seed gives the same numbers on every device, so that players
// of one match draw alike.
class SeededRandom {
public:
    explicit SeededRandom(int seed);

    // From 0 up to, but without, the largest int.
    int Next();
    // From 0 up to 1.
    double NextDouble() { return Next() * (1.0 / Largest); }

private:
    static constexpr int Largest = 2147483647;

    std::array<int, 56> m_table{};  // the first place stays unused
    std::size_t m_first = 0;
    std::size_t m_second = 21;
};

}  // namespace game
