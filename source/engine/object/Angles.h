#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace engine {

// A rotation as Euler angles in degrees, turned about Z, then X, then Y. Angles come out from 0 to
// below 360.
glm::quat FromAngles(const glm::vec3& degrees);
glm::vec3 ToAngles(const glm::quat& rotation);

}  // namespace engine
