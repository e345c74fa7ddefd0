#pragma once

#include <vector>

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Gives the couple the cake's slice to eat: a bite into one hand of each, and more onto the plate
// in the other.
class WeddingBindCake : public Component {
public:
    void Describe(Fields& fields) override;

    void BindCake(const SceneObject& slice);
    void DelateEatCake();

private:
    void CreateCake(const SceneObject& slice, const Ref<Transform>& anchor);
    void CreateDishCake(const SceneObject& slice, const Ref<Transform>& anchor);
    void Serve(const SceneObject& slice, const Ref<Transform>& anchor, const glm::vec3& place,
               const glm::vec3& scale);

    Ref<Transform> m_LeftCakeTrans, m_RightCakeTrans;
    Ref<Transform> m_LeftDishCakeTrans, m_RightDishCakeTrans;
    std::vector<Ref<SceneObject>> m_cakes;
};

}  // namespace game
