#pragma once

#include <memory>

#include "engine/object/Component.h"
#include "engine/physics/Collider.h"
#include "wedding/cake/CakePaintKit.h"

namespace game {

// A surface of the cake that takes patterns: the side of a tier, or of its slice.
class CakePattenItem : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

    bool IsTouch(const engine::Collider& _collider) const { return m_collider == &_collider; }
    void SetPatten(const std::shared_ptr<FenuMakeupPattern>& main,
                   const std::shared_ptr<FenuMakeupPattern>& norlmal);
    void SetMixColor(const Color& color);
    // The pattern's colours, and its relief. Both are there once the object was active.
    CakePaintKit& MainPaintKit() { return *m_MainPaintKit; }
    CakePaintKit& NormalPaintKit() { return *m_NormalPaintKit; }
    int Layer() const { return m_layer; }

private:
    Ref<engine::Collider> m_collider;
    std::unique_ptr<CakePaintKit> m_MainPaintKit, m_NormalPaintKit;
    int m_layer = 0;
};

}  // namespace game
