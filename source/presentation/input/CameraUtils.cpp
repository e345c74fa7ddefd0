/*
 * Clones cameras and holds a camera within the edges of its scene. FixCameraToBoundries reads a
 * position, has it clamped by GetAdjustedWorldCenterPoint and writes back the axes that may move.
 * The limits come from the four edge methods, which shift each edge inwards by half of what the
 * camera shows at that edge's depth.
 */
#include "presentation/input/CameraUtils.h"

#include <algorithm>

namespace game {

Camera& CameraUtils::CloneCamera(const Camera& camera) {
    SceneObject& object = SceneObject::Create(camera.GetName() + "_clone");
    const Transform& place = camera.GetTransform();
    object.GetTransform().SetPosition(place.GetPosition());
    object.GetTransform().SetRotation(place.GetRotation());
    // World scale goes in as local scale, which matches the original as long as the clone has no
    // scaled parent.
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

glm::vec3 CameraUtils::GetViewportCenterInWorldPoint(const Camera& camera, float targetZ,
                                                     float cameraZ) {
    // OwnZ is infinity, which equals itself, so the plain comparison is reliable.
    if (cameraZ == OwnZ) cameraZ = camera.GetTransform().GetPosition().z;
    const float depth = targetZ - cameraZ;
    // A size and not a place: corners at x = 2 and x = 12 give 5, wherever the camera stands.
    return (camera.ViewportToWorld({1, 1, depth}) - camera.ViewportToWorld({0, 0, depth})) / 2.0f;
}

glm::vec3 CameraUtils::GetScreenCenterInWorldPoint(const Camera& camera) {
    // The distance to the plane z = 0 for a camera that looks along z: from z = -10 it is 10.
    const float depth = -camera.GetTransform().GetPosition().z;
    return (camera.ScreenToWorld({camera.GetScreenSize(), depth}) -
            camera.ScreenToWorld({0, 0, depth})) /
           2.0f;
}

float CameraUtils::GetLeftMostCameraPosInScene(const Camera& camera, const glm::vec3& leftEdge,
                                               float cameraZ) {
    // With the edge at x = 0 and a half width of 5, the camera may go left as far as 5.
    return leftEdge.x + GetViewportCenterInWorldPoint(camera, leftEdge.z, cameraZ).x;
}

float CameraUtils::GetRightMostCameraPosInScene(const Camera& camera, const glm::vec3& rightEdge,
                                                float cameraZ) {
    return rightEdge.x - GetViewportCenterInWorldPoint(camera, rightEdge.z, cameraZ).x;
}

float CameraUtils::GetTopMostCameraPosInScene(const Camera& camera, const glm::vec3& topEdge,
                                              float cameraZ) {
    return topEdge.y - GetViewportCenterInWorldPoint(camera, topEdge.z, cameraZ).y;
}

float CameraUtils::GetBottomMostCameraPosInScene(const Camera& camera, const glm::vec3& bottomEdge,
                                                 float cameraZ) {
    return bottomEdge.y + GetViewportCenterInWorldPoint(camera, bottomEdge.z, cameraZ).y;
}

glm::vec2 CameraUtils::GetAdjustedWorldCenterPoint(const Camera& camera, const Edges& edges,
                                                   float x, float y) {
    // Limits of 5 and 15 turn x = 20 into 15 and x = 2 into 5. If they cross, say 8 and 6, max
    // comes last and gives 8.
    return {std::max(GetLeftMostCameraPosInScene(camera, edges.left),
                     std::min(x, GetRightMostCameraPosInScene(camera, edges.right))),
            std::max(GetBottomMostCameraPosInScene(camera, edges.bottom),
                     std::min(y, GetTopMostCameraPosInScene(camera, edges.top)))};
}

void CameraUtils::FixCameraToBoundries(const Camera& camera, Transform& cameraTransform,
                                       const Edges& edges, bool allowHorizontalMove,
                                       bool allowVerticalMove) {
    glm::vec3 position = cameraTransform.GetPosition();
    const glm::vec2 adjusted = GetAdjustedWorldCenterPoint(camera, edges, position.x, position.y);
    // An axis that may not move keeps its value even beyond the edges; z is never changed.
    if (allowHorizontalMove) position.x = adjusted.x;
    if (allowVerticalMove) position.y = adjusted.y;
    cameraTransform.SetPosition(position);
}

}  // namespace game
