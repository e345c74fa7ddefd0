/*
 * Lets a pointer's line meet the object when it strikes at least one active collider there;
 * without colliders nothing is caught.
 */
#include "engine/ui/ColliderTarget.h"

#include <algorithm>

#include "engine/physics/Collider.h"

namespace engine {

bool ColliderTarget::IsMetBy(const Ray& line) const {
    const auto colliders = GetObject().GetComponents<Collider>();
    return std::any_of(colliders.begin(), colliders.end(), [&](const Ref<Collider>& collider) {
        return collider->IsActive() && Rays::Cast(*collider, line);
    });
}

}  // namespace engine
