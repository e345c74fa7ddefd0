#include "presentation/input/CameraUtils.h"

namespace game {

Camera& CameraUtils::CloneCamera(const Camera& camera) {
    SceneObject& object = SceneObject::Create(camera.GetName() + "_clone");
    const Transform& place = camera.GetTransform();
    object.GetTransform().SetPosition(place.GetPosition());
    object.GetTransform().SetRotation(place.GetRotation());
    object.GetTransform().SetLocalScale(place.GetWorldScale());
    Camera& clone = object.AddComponent<Camera>();
    clone.CopyFrom(camera);
    return clone;
}

std::vector<Ref<Camera>> CameraUtils::CloneCameras(const std::vector<Ref<Camera>>& cameras) {
    std::vector<Ref<Camera>> clones;
    for (const Ref<Camera>& camera : cameras) clones.push_back(&CloneCamera(*camera));
    return clones;
}

Ref<Camera> CameraUtils::CloneMainCamera() {
    const Ref<Camera> main = Camera::Main();
    return main ? &CloneCamera(*main) : nullptr;
}

}  // namespace game
