#pragma once

#include <cstdint>
#include <limits>
#include <vector>

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/object/Ref.h"
#include "engine/render/Bounds.h"

namespace engine {

class Collider;
class PolygonCollider2D;

// Where a ray enters a collider; a miss has none.
struct RayHit {
    Ref<Collider> collider;
    glm::vec3 point{0};
    // Of length 1, towards where the ray came from.
    glm::vec3 normal{0};
    float distance = 0;
    // Both texture coordinates of a mesh at the point.
    glm::vec2 uv{0}, uv2{0};

    explicit operator bool() const { return !!collider; }
};

// What lies on a line. Colliders count where their objects are at that very moment, and only active
// ones. A ray that begins inside a collider doesn't hit it.
class Rays {
public:
    static constexpr float Endless = std::numeric_limits<float>::infinity();
    static constexpr std::uint32_t AllLayers = 0xFFFFFFFF;

    // The nearest collider whose layer has its bit set.
    static RayHit Cast(const Ray& ray, float distance = Endless, std::uint32_t layers = AllLayers);
    // All of them, nearest first.
    static std::vector<RayHit> CastAll(const Ray& ray, float distance = Endless,
                                       std::uint32_t layers = AllLayers);
    // That collider alone, whatever is before it.
    static RayHit Cast(const Collider& collider, const Ray& ray, float distance = Endless);

    // The first flat shape on a line in the world's X and Y; also one in which the line begins, or
    // lies altogether.
    static Ref<PolygonCollider2D> CastLine(const glm::vec2& from, const glm::vec2& to,
                                           std::uint32_t layers = AllLayers);
};

}  // namespace engine
