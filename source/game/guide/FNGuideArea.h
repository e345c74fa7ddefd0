#pragma once

#include <glm/vec2.hpp>

#include "core/Namespace.h"
#include "engine/physics/BoxCollider.h"

namespace game {

// Covers the interface but for one opening, so that only what lies there can be touched.
class FNGuideArea : public Component {
public:
    void Describe(Fields& fields) override;
    // The opening's middle, counted from the interface's, and its size.
    void SetArea(const glm::vec2& center, const glm::vec2& size);

private:
    Ref<BoxCollider> Collider_Up, Collider_Down, Collider_Left, Collider_Right;
};

}  // namespace game
