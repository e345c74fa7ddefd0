#pragma once

#include <glm/vec3.hpp>

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace engine {
class Camera;
}

namespace game {

// Where a finger or the mouse is, for code that asks instead of listening.
class TouchUtils : public Component {
public:
    // Phones and tablets have fingers; elsewhere there is a mouse, which is always somewhere.
    static bool IsTouchPlatform();
    // Whether a finger or the mouse is over the interface.
    static bool IsTouchingUGUI();
    // What the camera shows below the finger, at the depth of the plane z = 0.
    glm::vec3 TouchPointToWorldPoint(const Camera& camera) const;
};

}  // namespace game
