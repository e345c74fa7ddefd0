/*
 * Casts rays from a camera through a point, at one collider or at everything. Without a camera the
 * result is an empty hit or list, so callers handle that just like a miss.
 */
#include "game/utilities/FNCollider.h"

namespace game {

RayHit FNCollider::Look(const Ref<Camera>& camera, const Collider& collider, const glm::vec2& point,
                        float distance) {
    return camera ? Rays::Cast(collider, camera->ScreenToRay(point), distance) : RayHit();
}

std::vector<RayHit> FNCollider::LookAll(const Ref<Camera>& camera, const glm::vec2& point) {
    // Uses the long reach whichever camera is given, the main one included.
    return camera ? Rays::CastAll(camera->ScreenToRay(point), Far) : std::vector<RayHit>();
}

RayHit FNCollider::GetTouchHit() {
    const Ref<Camera> camera = Camera::Main();
    return camera ? Rays::Cast(camera->ScreenToRay(Input::PointerPosition())) : RayHit();
}

RayHit FNCollider::GetTouchHit(const glm::vec2& viewportPoint) {
    const Ref<Camera> camera = Camera::Main();
    return camera ? Rays::Cast(camera->ViewportToRay(viewportPoint)) : RayHit();
}

}  // namespace game
