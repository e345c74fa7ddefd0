#pragma once

#include <glm/vec3.hpp>

#include "presentation/views/GameView.h"

namespace game {

// Keeps the perspective camera on its object in front of a background, at a distance that grows
// with the size setting.
class SceneCamera : public GameView {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override { UpdateCamera(); }

    void UpdateCamera();

    Ref<SceneObject> background;
    // In units of the level.
    float orthographicSize = 0;
    // From the camera to the background, as the background is turned.
    glm::vec3 normal{0, 0, 1};
};

}  // namespace game
