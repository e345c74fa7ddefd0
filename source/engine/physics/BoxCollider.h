/*
 * A box along its object's own axes, given by its middle and its full side lengths, for Collider
 * to cast rays at.
 */
#pragma once

#include "engine/physics/Collider.h"

namespace engine {

class BoxCollider : public Collider {
public:
    void Describe(Fields& fields) override;

    const glm::vec3& GetCenter() const { return m_center; }
    void SetCenter(const glm::vec3& center) { m_center = center; }
    const glm::vec3& GetSize() const { return m_size; }
    void SetSize(const glm::vec3& size) { m_size = size; }

protected:
    bool CastLocal(const Ray& ray, float distance, LocalHit& hit) const override;

private:
    glm::vec3 m_center{0};
    // A negative side counts by its absolute value.
    glm::vec3 m_size{1};
};

}  // namespace engine
