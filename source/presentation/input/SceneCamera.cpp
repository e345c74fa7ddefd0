/*
 * Moves its object back from the background against the normal, by a distance worked out anew each
 * frame from the size, the field of view and the aspect. The rotation is left alone.
 */
#include "presentation/input/SceneCamera.h"

#include <algorithm>
#include <cmath>

#include <glm/trigonometric.hpp>

#include "engine/object/Fields.h"
#include "engine/object/SceneObject.h"
#include "engine/render/Camera.h"

namespace game {

void SceneCamera::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("background", background);
    fields("orthographicSize", orthographicSize);
    fields("normal", normal);
}

void SceneCamera::UpdateCamera() {
    const Ref<Camera> camera = GetComponent<Camera>();
    if (!camera) return;
    // Without a background the camera is placed relative to the origin, along the normal as it
    // stands.
    glm::vec3 target{0}, direction = normal;
    if (background) {
        const Transform& place = background->GetTransform();
        target = place.GetPosition();
        direction = place.GetRotation() * normal;
    }
    // With a size of 10 and a field of view of 45 degrees the height is 5. An aspect of 2 then
    // gives a distance of 10, while an aspect of 0.5 leaves it at 5.
    const float height = orthographicSize * 0.5f * std::tan(glm::radians(camera->GetFieldOfView()));
    const float distance = std::max(camera->GetAspect() * height, height);
    GetTransform().SetPosition(target - direction * distance);
}

}  // namespace game
