/*
 * A plain rectangle of floats with its corners, centre and a point test.
 */
#pragma once

#include <glm/vec2.hpp>

namespace engine {

class Fields;

// A rectangle: its lower left corner and size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr glm::vec2 Min() const { return {x, y}; }
    constexpr glm::vec2 Max() const { return {x + width, y + height}; }
    constexpr glm::vec2 Size() const { return {width, height}; }
    constexpr glm::vec2 Center() const { return {x + width / 2, y + height / 2}; }
    // Left and lower edges belong to it, right and upper ones don't: with x 0 and width 10, 0 is
    // inside and 10 is not. A width or height of zero contains nothing.
    constexpr bool Contains(const glm::vec2& point) const {
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
    friend constexpr bool operator==(const Rect&, const Rect&) = default;

    void Describe(Fields& fields);
};

}  // namespace engine
