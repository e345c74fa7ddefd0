#pragma once

#include <array>

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"

namespace game {

// The studio's camera: drifts as if somebody held it, and comes closer from photo to photo.
class CSCameraControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

    // To the place before the first photo (0), after it (1) or after the second (2).
    void MoveIn(int index);

private:
    Routine MoveInAction(int index);
    Routine showCameraAni();

    std::array<glm::vec3, 3> m_CameraPos{}, m_CameraAngel{};
    float movescale = 0.3f;
    RoutineHandle m_drift;
};

// Marks an object that the studio's camera moves.
class CSCameraMoveTag : public Component {};

}  // namespace game
