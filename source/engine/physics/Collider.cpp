/*
 * Keeps the list of enabled colliders and takes rays from the world into an object's space and
 * back. The derived class's CastLocal finds the hit there, and Cast turns it into a RayHit in the
 * world.
 */
#include "engine/physics/Collider.h"

#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

namespace engine {
namespace {

std::vector<Collider*>& Colliders() {
    static std::vector<Collider*> colliders;
    return colliders;
}

}  // namespace

void Collider::OnEnable() {
    Colliders().push_back(this);
}

void Collider::OnDisable() {
    std::erase(Colliders(), this);
}

const std::vector<Collider*>& Collider::Active() {
    return Colliders();
}

RayHit Collider::Cast(const Ray& ray, float distance) const {
    // An object of no size has no inside; its matrix back would put every ray there.
    if (glm::determinant(glm::mat3(GetTransform().LocalToWorld())) == 0) return {};
    const glm::mat4 toLocal = GetTransform().WorldToLocal();
    // The direction isn't normalized: at scale 2 a length of 1 becomes 0.5, so the same distance
    // fits both spaces.
    const Ray local{toLocal * glm::vec4(ray.origin, 1), glm::mat3(toLocal) * ray.direction};
    LocalHit found;
    if (!CastLocal(local, distance, found)) return {};

    RayHit hit;
    hit.collider = const_cast<Collider*>(this);
    hit.point = ray.At(found.distance);
    // Normals need the inverse transposed to stay upright under uneven scale.
    hit.normal = glm::normalize(glm::transpose(glm::mat3(toLocal)) * found.normal);
    // Shapes may give either sign; the result faces the ray's origin.
    if (glm::dot(hit.normal, ray.direction) > 0) hit.normal = -hit.normal;
    hit.distance = found.distance;
    hit.uv = found.uv;
    hit.uv2 = found.uv2;
    return hit;
}

}  // namespace engine
