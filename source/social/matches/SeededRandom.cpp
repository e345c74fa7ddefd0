/*
 * Fills a table of 55 numbers from the seed, then draws each value as the difference of two
 * places, which replaces one of them. Every draw changes the table, so equal values need the same
 * seed and equally many draws before.
 */
#include "social/matches/SeededRandom.h"

#include <limits>

namespace game {
namespace {

// In 32 bits, wrapping around.
int Minus(int a, int b) {
    return static_cast<int>(static_cast<std::uint32_t>(a) - static_cast<std::uint32_t>(b));
}

}  // namespace

SeededRandom::SeededRandom(int seed) {
    const auto difference = [](int a, int b) {
        const int left = Minus(a, b);
        return left < 0 ? left + Largest : left;
    };
    // The smallest int has no positive counterpart, so Largest takes its place. Seeds 5 and -5
    // give the same numbers.
    const int size = seed == std::numeric_limits<int>::min() ? Largest : std::abs(seed);
    int last = 161803398 - size;
    int next = 1;
    m_table[55] = last;
    for (std::size_t i = 1; i < 55; ++i) {
        // As 21 and 55 share no factor, the steps 21, 42, 8 and so on reach places 1 to 54 once
        // each.
        int& place = m_table[21 * i % 55];
        place = next;
        next = difference(last, next);
        last = place;
    }
    for (int round = 0; round < 4; ++round)
        for (std::size_t i = 1; i < 56; ++i)
            m_table[i] = difference(m_table[i], m_table[1 + (i + 30) % 55]);
}

int SeededRandom::Next() {
    m_first = m_first % 55 + 1;
    m_second = m_second % 55 + 1;
    int number = Minus(m_table[m_first], m_table[m_second]);
    // Keeps the result below Largest. A negative difference is lifted next: -5 becomes 2147483642.
    if (number == Largest) --number;
    if (number < 0) number += Largest;
    m_table[m_first] = number;
    return number;
}

}  // namespace game
