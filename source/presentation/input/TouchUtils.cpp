/*
 * Answers from the platform, the event system and the pointer's position at the moment of the
 * call, and keeps no state.
 */
#include "presentation/input/TouchUtils.h"

#include <cmath>

#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"

namespace game {

bool TouchUtils::IsTouchPlatform() {
    const Platform platform = Application::Facts().platform;
    return platform == Platform::IOS || platform == Platform::Android;
}

bool TouchUtils::IsTouchingUGUI() {
    // The hit test at the pointer's position is made only off the touch platforms, and only when
    // IsPointerOver says no.
    return EventSystem::IsPointerOver() ||
           (!IsTouchPlatform() && EventSystem::Hit(Input::PointerPosition()));
}

glm::vec3 TouchUtils::TouchPointToWorldPoint(const Camera& camera) const {
    // Cameras at z = -10 and z = 10 both give a depth of 10.
    const float depth = std::abs(camera.GetTransform().GetPosition().z);
    return camera.ScreenToWorld({Input::PointerPosition(), depth});
}

}  // namespace game
