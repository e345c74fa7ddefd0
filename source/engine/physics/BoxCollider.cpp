/*
 * Finds where a ray enters a box by cutting it against three pairs of sides: it is inside from the
 * latest entry to the earliest exit.
 */
#include "engine/physics/BoxCollider.h"

#include <cmath>
#include <utility>

namespace engine {

void BoxCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields("center", m_center);
    fields("size", m_size);
}

bool BoxCollider::CastLocal(const Ray& ray, float distance, LocalHit& hit) const {
    const glm::vec3 half = glm::abs(m_size) * 0.5f, origin = ray.origin - m_center;
    float enter = -Rays::Endless, leave = Rays::Endless;
    int side = 0;
    for (int axis = 0; axis < 3; ++axis) {
        if (ray.direction[axis] == 0) {
            if (std::abs(origin[axis]) > half[axis]) return false;
            continue;
        }
        // With half 0.5, origin -3 and direction 1, the ray is between these sides from 2.5 to
        // 3.5.
        float in = (-half[axis] - origin[axis]) / ray.direction[axis];
        float out = (half[axis] - origin[axis]) / ray.direction[axis];
        if (in > out) std::swap(in, out);
        if (in > enter) {
            enter = in;
            side = axis;
        }
        leave = std::min(leave, out);
    }
    // A negative entry means that the ray begins inside or past the box: no hit.
    if (enter > leave || enter < 0 || enter > distance) return false;
    hit.distance = enter;
    // The sign doesn't matter, as Collider::Cast turns the normal against the ray.
    hit.normal[side] = 1;
    return true;
}

}  // namespace engine
