#pragma once

#include <optional>
#include <vector>

#include <glm/vec2.hpp>

#include "engine/object/Component.h"

namespace engine {

// A flat shape in its object's X and Y, for lines in the world's. Without points of its own it is
// the object's rectangle.
class PolygonCollider2D : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

    // The share of the line at which it meets the shape: 0 when it begins inside.
    std::optional<float> Cast(const glm::vec2& from, const glm::vec2& to) const;
    static const std::vector<PolygonCollider2D*>& Active();

private:
    // The corners in the world.
    std::vector<glm::vec2> Corners() const;

    std::vector<glm::vec2> m_points;
};

}  // namespace engine
