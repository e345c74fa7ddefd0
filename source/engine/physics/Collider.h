#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "engine/physics/Rays.h"

namespace engine {

// The base of the shapes that rays can hit. They are given in their object's own space and follow
// it at once.
class Collider : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

    RayHit Cast(const Ray& ray, float distance) const;
    static const std::vector<Collider*>& Active();

protected:
    // A hit in the object's own space. The direction there isn't of length 1, so that distances are
    // those of the world.
    struct LocalHit {
        float distance = 0;
        glm::vec3 normal{0};
        glm::vec2 uv{0}, uv2{0};
    };
    virtual bool CastLocal(const Ray& ray, float distance, LocalHit& hit) const = 0;
};

}  // namespace engine
