#pragma once

#include <limits>

#include <glm/common.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

namespace engine {

// A line from a point into a direction of length 1.
struct Ray {
    glm::vec3 origin{0};
    glm::vec3 direction{0, 0, 1};

    glm::vec3 At(float distance) const { return origin + direction * distance; }
};

// A box along the axes. A new one holds nothing until points are added.
struct Bounds {
    glm::vec3 min{std::numeric_limits<float>::max()};
    glm::vec3 max{std::numeric_limits<float>::lowest()};

    static Bounds Around(const glm::vec3& center, const glm::vec3& size) {
        return {center - size * 0.5f, center + size * 0.5f};
    }

    bool IsEmpty() const { return max.x < min.x; }
    glm::vec3 Center() const { return IsEmpty() ? glm::vec3(0) : (min + max) * 0.5f; }
    glm::vec3 Size() const { return IsEmpty() ? glm::vec3(0) : max - min; }
    void Add(const glm::vec3& point) {
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    void Add(const Bounds& other) {
        min = glm::min(min, other.min);
        max = glm::max(max, other.max);
    }
    // The box around this one after the matrix has moved and turned it.
    Bounds Moved(const glm::mat4& matrix) const;
};

}  // namespace engine
