#pragma once

#include <string>

#include <glm/vec2.hpp>

#include "core/Namespace.h"

namespace game {

// Two ends and a value between them. The ends are taken as they are given, also the wrong way
// round; changing them leaves the value alone.
class Range {
public:
    Range(float min, float max) : Range(min, max, min) {}
    Range(float min, float max, float current) : min(min), max(max) { SetCurrent(current); }
    // In order.
    explicit Range(const glm::vec2& ends);

    float min, max;

    float current() const { return _current; }
    void SetCurrent(float value);
    Range Clone() const { return {min, max}; }

    bool IsEmpty() const { return min == 0 && max == 0; }
    bool IsZeroLength() const { return min == max; }
    float Avarege() const { return (min + max) * 0.5f; }
    float length() const { return max - min; }
    // Endless where the other one is 0.
    float MinToMaxRatio() const { return Ratio(min, max); }
    float MaxToMinRatio() const { return Ratio(max, min); }
    float CurrentToMaxRatio() const { return Ratio(_current, max); }
    float CurrentOffset() const { return _current - min; }

    float GetRandom() const;
    // Without max.
    int IntRandom() const;
    // How far the value is on the way, from 0 to 1.
    float Percentage(float value) const;
    float CurrentPercentage() const;
    float MappedPoint(float t) const { return min + (max - min) * t; }
    bool Contains(float point) const { return min <= point && point <= max; }
    float Clamp(float value) const;

    void Negate();
    void Offset(float d);
    // Half of it at each end.
    void Spread(float v);
    void Scale(float s);

    // 0 is min, 1 is max, 2 is the current value; anything else raises std::out_of_range.
    float operator[](int index) const;
    void Set(int index, float value);

    static Range clamp01() { return {0, 1}; }
    static Range clamp100() { return {0, 100}; }
    std::string ToString() const;

private:
    static float Ratio(float a, float b);

    float _current = 0;
};

}  // namespace game
