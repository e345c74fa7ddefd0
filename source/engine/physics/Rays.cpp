/*
 * Answers ray and line queries by going through the lists of enabled shapes. Layers and activity
 * are checked first, then each shape does its own cast. Rays go to Collider, lines to
 * PolygonCollider2D.
 */
#include "engine/physics/Rays.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/physics/PolygonCollider2D.h"

namespace engine {
namespace {

// Bit n stands for layer n: a mask of 8 lets only layer 3 through. The layer must be below 32 for
// the shift.
bool IsOn(const Component& component, std::uint32_t layers) {
    return (layers >> component.GetObject().GetLayer() & 1) != 0;
}

}  // namespace

RayHit Rays::Cast(const Ray& ray, float distance, std::uint32_t layers) {
    RayHit nearest;
    for (const Collider* collider : Collider::Active()) {
        if (!IsOn(*collider, layers)) continue;
        if (RayHit hit = Cast(*collider, ray, distance)) {
            // Shortens the ray, so that later colliders can't give a farther hit.
            distance = hit.distance;
            nearest = std::move(hit);
        }
    }
    return nearest;
}

std::vector<RayHit> Rays::CastAll(const Ray& ray, float distance, std::uint32_t layers) {
    std::vector<RayHit> hits;
    for (const Collider* collider : Collider::Active())
        if (IsOn(*collider, layers))
            if (RayHit hit = Cast(*collider, ray, distance)) hits.push_back(std::move(hit));
    // Stable, so hits at equal distance keep the order of the active list.
    std::stable_sort(hits.begin(), hits.end(),
                     [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
    return hits;
}

// Checks activity but not layers; the searches above go through here too.
RayHit Rays::Cast(const Collider& collider, const Ray& ray, float distance) {
    return collider.IsActive() ? collider.Cast(ray, distance) : RayHit();
}

Ref<PolygonCollider2D> Rays::CastLine(const glm::vec2& from, const glm::vec2& to,
                                      std::uint32_t layers) {
    PolygonCollider2D* first = nullptr;
    float nearest = 2;  // shares of the line go up to 1
    for (PolygonCollider2D* shape : PolygonCollider2D::Active()) {
        if (!shape->IsActive() || !IsOn(*shape, layers)) continue;
        const auto share = shape->Cast(from, to);
        // At equal shares the earlier shape in the list stays, also when the line begins inside
        // several.
        if (!share || *share >= nearest) continue;
        nearest = *share;
        first = shape;
    }
    return first;
}

}  // namespace engine
