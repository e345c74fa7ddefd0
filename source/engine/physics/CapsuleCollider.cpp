/*
 * Casts rays at a cylinder with round ends. The endless cylinder is tried first, with the part
 * along the axis taken out of the ray. If that entry lies past the straight part, the two end
 * spheres decide.
 */
#include "engine/physics/CapsuleCollider.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

namespace engine {
namespace {

// Where a ray enters a sphere around the origin, or a cylinder when both vectors lie across its
// axis.
float Enter(const glm::vec3& origin, const glm::vec3& direction, float radius) {
    // The smaller root of a*t*t + 2*b*t + c = 0. From z = -3 along +z at radius 1: a 1, b -3, c 8,
    // root 1, so t = 2.
    const float a = glm::dot(direction, direction), b = glm::dot(origin, direction);
    const float c = glm::dot(origin, origin) - radius * radius;
    const float root = b * b - a * c;
    return a == 0 || root < 0 ? Rays::Endless : (-b - std::sqrt(root)) / a;
}

}  // namespace

void CapsuleCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields("center", m_center);
    fields("radius", m_radius);
    fields("height", m_height);
    fields("axis", m_axis);
    // The axis is used as an index into vectors, so it must stay within 0 to 2.
    m_axis = std::clamp(m_axis, 0, 2);
}

bool CapsuleCollider::CastLocal(const Ray& ray, float distance, LocalHit& hit) const {
    // Half the straight part: 0.5 for height 2 and radius 0.5. A height below the diameter leaves
    // a sphere.
    const float half = std::max(m_height * 0.5f - m_radius, 0.0f);
    const glm::vec3 origin = ray.origin - m_center;
    const auto axisPoint = [&](const glm::vec3& point) {
        glm::vec3 on(0);
        on[m_axis] = std::clamp(point[m_axis], -half, half);
        return on;
    };
    // A ray that begins inside hits nothing.
    if (glm::length(origin - axisPoint(origin)) < m_radius) return false;

    glm::vec3 originAcross = origin, directionAcross = ray.direction;
    originAcross[m_axis] = directionAcross[m_axis] = 0;
    float enter = Enter(originAcross, directionAcross, m_radius);
    if (!(std::abs(origin[m_axis] + ray.direction[m_axis] * enter) <= half)) {
        // Past the cylinder's ends: one of the round ones, if any.
        glm::vec3 end(0);
        end[m_axis] = half;
        enter = std::min(Enter(origin - end, ray.direction, m_radius),
                         Enter(origin + end, ray.direction, m_radius));
    }
    if (!(enter >= 0 && enter <= distance) || enter == Rays::Endless) return false;
    const glm::vec3 point = origin + ray.direction * enter;
    hit.distance = enter;
    // Points away from the nearest point of the axis, which suits the side and the ends alike.
    hit.normal = point - axisPoint(point);
    return true;
}

}  // namespace engine
