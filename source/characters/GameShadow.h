#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/render/Bounds.h"

namespace game {

// The soft spot under a character. It is an object of its own beside the character, follows it, and
// ends with it.
class GameShadow : public Component {
public:
    static Ref<GameShadow> Create(Transform& followed, Transform* parent);

    void OnFrame() override;

    // From where it lies now.
    void SetFollowRootTrans(Ref<Transform> root);
    void SetFollowRotateTrans(Ref<Transform> rotation) { m_rotation = rotation; }
    void SetScale(float x, float y, float z);
    float OffsetY() const { return m_offsetY; }
    void SetOffsetY(float offset) { m_offsetY = offset; }
    void Reset() { m_offsetY = InitialOffsetY; }
    void ResetRootOffset();
    void InitSize(float x, float y, float z);
    void InitSize(const Bounds& bounds);

    static constexpr float POSY = 0.01f;

    glm::vec3 RootOffset{0};
    glm::vec3 defaultScale{2};
    bool followY = true;
    // Where these are 0, it turns with what it follows.
    glm::vec3 loaclAngles{0};

private:
    static constexpr float InitialOffsetY = 0.002f;

    Ref<Transform> m_root, m_rotation;
    float m_offsetY = InitialOffsetY;
};

}  // namespace game
