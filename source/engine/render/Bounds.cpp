/*
 * Finds the box around a turned box from its centre and half size, without visiting the eight
 * corners.
 */
#include "engine/render/Bounds.h"

namespace engine {

Bounds Bounds::Moved(const glm::mat4& matrix) const {
    if (IsEmpty()) return *this;
    const glm::vec3 center(matrix * glm::vec4(Center(), 1));
    const glm::vec3 half = Size() * 0.5f;
    // Signs are dropped so that the sides' shares can't cancel out.
    const glm::vec3 reach = glm::abs(glm::vec3(matrix[0])) * half.x +
                            glm::abs(glm::vec3(matrix[1])) * half.y +
                            glm::abs(glm::vec3(matrix[2])) * half.z;
    return {center - reach, center + reach};
}

}  // namespace engine
