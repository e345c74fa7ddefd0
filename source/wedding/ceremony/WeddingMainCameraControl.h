#pragma once

#include "core/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/object/Component.h"

namespace game {

// One shot of the ceremony's film: its animation moves two places, from one of which the main
// camera looks at the other. When the shot is over, its object is gone. Without an animation that
// is at once.
class WeddingMainCameraControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

private:
    void PlaceCamera();

    Ref<Transform> m_CameraPosition, m_CameraTarget;
    bool m_follow = true;
    // How coarsely the camera may draw from here on: close shots show little, and that finely.
    float m_coarseness = 2;
    Ref<Animation> m_animation;
    float mLength = 0, tTime = 0;
};

}  // namespace game
