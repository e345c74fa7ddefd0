#pragma once

#include <vector>

#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"

#include "core/Namespace.h"

namespace game {

// Finds out what lies under a finger. Points are those of the screen, in pixels. Without a camera
// the level's main one looks; for the place of a hit it sees less far than a given one.
class FNCollider {
public:
    static RayHit GetColliderHit(const Collider& collider, const glm::vec2& point) {
        return Look(Camera::Main(), collider, point, Near);
    }
    static RayHit GetColliderHit(const Ref<Camera>& camera, const Collider& collider,
                                 const glm::vec2& point) {
        return Look(camera, collider, point, Far);
    }
    // Zero for a miss.
    static glm::vec3 GetColliderPos(const Collider& collider, const glm::vec2& point) {
        return GetColliderHit(collider, point).point;
    }
    static glm::vec3 GetColliderPos(const Ref<Camera>& camera, const Collider& collider,
                                    const glm::vec2& point) {
        return GetColliderHit(camera, collider, point).point;
    }
    static bool GetHitEnable(const Collider& collider, const glm::vec2& point,
                             const Ref<Camera>& camera = Camera::Main()) {
        return !!GetColliderHit(camera, collider, point);
    }
    static bool IsTouchCollider(const Ref<Camera>& camera, const Collider& collider,
                                const glm::vec2& point = Input::PointerPosition()) {
        return !!GetColliderHit(camera, collider, point);
    }

    // The nearest of all, under the finger or at a point of the main camera's view (0 to 1).
    static RayHit GetTouchHit();
    static RayHit GetTouchHit(const glm::vec2& viewportPoint);

    // Everything under the point, nearest first; or only what has such a component.
    static std::vector<RayHit> GetHitList(const glm::vec2& point) {
        return LookAll(Camera::Main(), point);
    }
    template <class T>
    static std::vector<RayHit> GetHitList(const glm::vec2& point) {
        std::vector<RayHit> hits = GetHitList(point);
        std::erase_if(hits, [](const RayHit& hit) { return !hit.collider->GetComponent<T>(); });
        return hits;
    }
    template <class T>
    static std::vector<Ref<T>> GetComponents(const Ref<Camera>& camera, const glm::vec2& point) {
        std::vector<Ref<T>> found;
        for (const RayHit& hit : LookAll(camera, point))
            if (Ref<T> one = hit.collider->GetComponent<T>()) found.push_back(std::move(one));
        return found;
    }

private:
    static constexpr float Near = 100, Far = 1000;

    static RayHit Look(const Ref<Camera>& camera, const Collider& collider, const glm::vec2& point,
                       float distance);
    static std::vector<RayHit> LookAll(const Ref<Camera>& camera, const glm::vec2& point);
};

}  // namespace game
