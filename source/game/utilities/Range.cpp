/*
 * Keeps two ends and a value between them, and answers where a number lies. SetCurrent is what
 * writes the value, and it holds it to the ends of that moment; the methods that move the ends
 * leave it where it was. After one of those the value can lie outside until SetCurrent is called
 * again.
 */
#include "game/utilities/Range.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <stdexcept>
#include <utility>

#include "core/utilities/Random.h"

namespace game {
namespace {

// Up to three digits behind the point, and none that says nothing: 0.5 is ".5", 0 is "".
std::string Digits(float value) {
    std::string text = fmt::format("{:.3f}", value);
    // The point stops the trimming, so 100 goes from 100.000 to 100. and keeps its own zeros.
    text.erase(text.find_last_not_of('0') + 1);
    if (text.back() == '.') text.pop_back();
    const std::size_t first = text[0] == '-' ? 1 : 0;
    if (text[first] == '0') text.erase(first, 1);
    // -0.0001 rounds to -0.000 and has shrunk to a lone sign by now.
    return text == "-" ? "" : text;
}

}  // namespace

Range::Range(const glm::vec2& ends) : Range(std::min(ends.x, ends.y), std::max(ends.x, ends.y)) {}

void Range::SetCurrent(float value) {
    _current = value < min ? min : value > max ? max : value;
}

float Range::Ratio(float a, float b) {
    // The smallest float above 0 stands in for 0, so 0 over 0 gives 0 and not NaN.
    return a / (b == 0 ? std::numeric_limits<float>::denorm_min() : b);
}

float Range::GetRandom() const {
    return MappedPoint(Random::Range(0.0f, 1.0f));
}

int Range::IntRandom() const {
    return Random::Range(static_cast<int>(min), static_cast<int>(max));
}

float Range::Percentage(float value) const {
    return IsZeroLength() ? 0 : std::clamp((value - min) / (max - min), 0.0f, 1.0f);
}

float Range::CurrentPercentage() const {
    // Not held to 0 and 1: 0 to 10 with 5 in it, offset by 10, gives -0.5.
    return IsZeroLength() ? 0 : (_current - min) / (max - min);
}

float Range::Clamp(float value) const {
    return value < min ? min : std::min(max, value);
}

void Range::Negate() {
    // exchange writes max before min is overwritten: 2 to 5 becomes -5 to -2, still in order.
    min = -std::exchange(max, -min);
}

void Range::Offset(float d) {
    min += d;
    max += d;
}

void Range::Spread(float v) {
    min -= v / 2;
    max += v / 2;
}

void Range::Scale(float s) {
    min *= s;
    max *= s;
}

float Range::operator[](int index) const {
    switch (index) {
        case 0:
            return min;
        case 1:
            return max;
        case 2:
            return _current;
        default:
            throw std::out_of_range("index");
    }
}

void Range::Set(int index, float value) {
    switch (index) {
        case 0:
            min = value;
            break;
        case 1:
            max = value;
            break;
        case 2:
            SetCurrent(value);
            break;
        default:
            throw std::out_of_range("index");
    }
}

std::string Range::ToString() const {
    return fmt::format("[Min - {} , Max - {}]", Digits(min), Digits(max));
}

}  // namespace game
