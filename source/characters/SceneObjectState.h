#pragma once

#include "core/Namespace.h"
#include "engine/object/Transform.h"

namespace game {

// How something stands, to be put back there later.
class SceneObjectState {
public:
    void Save(Transform& transform) {
        m_transform = &transform;
        m_parent = transform.GetParent();
        m_position = transform.GetPosition();
        m_rotation = transform.GetRotation();
        m_scale = transform.GetLocalScale();
    }
    // Nothing happens when it is gone.
    void Load() const {
        if (!m_transform) return;
        m_transform->SetParent(m_parent.Get());
        m_transform->SetPosition(m_position);
        m_transform->SetRotation(m_rotation);
        m_transform->SetLocalScale(m_scale);
    }

private:
    Ref<Transform> m_transform, m_parent;
    glm::vec3 m_position{0}, m_scale{1};
    glm::quat m_rotation{1, 0, 0, 0};
};

}  // namespace game
