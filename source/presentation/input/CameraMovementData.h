#pragma once

#include "engine/render/Camera.h"

namespace game {

// The settings of a camera that moves within a scene's edges, as FixCameraToBoundries wants them.
class CameraMovementData : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("contentCamera", contentCamera);
        fields("cameraTransform", cameraTransform);
        fields("allowHorizontalMove", allowHorizontalMove);
        fields("allowVerticalMove", allowVerticalMove);
    }

    Ref<Camera> contentCamera;
    Ref<Transform> cameraTransform;
    bool allowHorizontalMove = false;
    bool allowVerticalMove = false;
};

}  // namespace game
