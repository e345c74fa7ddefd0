#include "engine/object/Angles.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

float Positive(float degrees) {
    const float turned = std::fmod(degrees, 360.0f);
    // A hair below zero is zero: callers compare with 180.
    if (std::abs(turned) < 1e-4f) return 0;
    return turned < 0 ? turned + 360.0f : turned;
}

}  // namespace

glm::quat FromAngles(const glm::vec3& degrees) {
    const glm::vec3 half = glm::radians(degrees) * 0.5f;
    const glm::quat x(std::cos(half.x), std::sin(half.x), 0, 0);
    const glm::quat y(std::cos(half.y), 0, std::sin(half.y), 0);
    const glm::quat z(std::cos(half.z), 0, 0, std::sin(half.z));
    return y * x * z;
}

glm::vec3 ToAngles(const glm::quat& rotation) {
    const glm::mat3 m = glm::mat3_cast(glm::normalize(rotation));
    const float sine = std::clamp(-m[2][1], -1.0f, 1.0f);
    glm::vec3 angles;
    angles.x = std::asin(sine);
    if (std::abs(sine) < 0.999999f) {
        angles.y = std::atan2(m[2][0], m[2][2]);
        angles.z = std::atan2(m[0][1], m[1][1]);
    } else {
        angles.y = std::atan2(-m[0][2], m[0][0]);
        angles.z = 0;
    }
    angles = glm::degrees(angles);
    return {Positive(angles.x), Positive(angles.y), Positive(angles.z)};
}

}  // namespace engine
