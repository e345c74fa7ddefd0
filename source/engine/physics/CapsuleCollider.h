#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A cylinder with round ends.
class CapsuleCollider : public Collider {
public:
    void Describe(Fields& fields) override;

    const glm::vec3& GetCenter() const { return m_center; }
    void SetCenter(const glm::vec3& center) { m_center = center; }

protected:
    bool CastLocal(const Ray& ray, float distance, LocalHit& hit) const override;

private:
    glm::vec3 m_center{0};
    float m_radius = 0.5f;
    float m_height = 2;  // with its ends
    int m_axis = 1;      // along X, Y or Z: 0, 1, 2
};

}  // namespace engine
