#pragma once

#include "core/Namespace.h"
#include "engine/physics/Collider.h"

namespace game {

// A ribbon that is tied around a tier. Its object's name says which: ribbon_SHAPE_RIBBON_TIER.
class CakeRibbonTag : public Component {
public:
    void OnCreate() override;

    void SetColliderEnable(bool enable);

    int shapeindex = 0, index = 0, layer = 0;

private:
    Ref<engine::Collider> m_Collider;
};

}  // namespace game
