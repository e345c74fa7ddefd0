#pragma once

#include <limits>
#include <vector>

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "core/Namespace.h"
#include "engine/render/Camera.h"

namespace game {

// The limits of what a camera may show of a scene: the x of left and right, the y of top and
// bottom, and the depth of each.
struct Edges {
    glm::vec3 left{0}, right{0}, top{0}, bottom{0};
};

// Copies cameras, and keeps them within the edges of their scene.
class CameraUtils {
public:
    // Stands for the camera's own depth.
    static constexpr float OwnZ = std::numeric_limits<float>::infinity();

    // A new object with a camera of the same settings and place, named after it with "_clone".
    static Camera& CloneCamera(const Camera& camera);
    static std::vector<Ref<Camera>> CloneCameras(const std::vector<Ref<Camera>>& cameras);
    static Ref<Camera> CloneMainCamera();

    // Half of what the camera shows of a plane that lies across its view, in units of the level.
    static glm::vec3 GetViewportCenterInWorldPoint(const Camera& camera, float targetZ,
                                                   float cameraZ = OwnZ);
    static glm::vec3 GetScreenCenterInWorldPoint(const Camera& camera);
    // How far the camera may go, so that it shows nothing beyond an edge.
    static float GetLeftMostCameraPosInScene(const Camera& camera, const glm::vec3& leftEdge,
                                             float cameraZ = OwnZ);
    static float GetRightMostCameraPosInScene(const Camera& camera, const glm::vec3& rightEdge,
                                              float cameraZ = OwnZ);
    static float GetTopMostCameraPosInScene(const Camera& camera, const glm::vec3& topEdge,
                                            float cameraZ = OwnZ);
    static float GetBottomMostCameraPosInScene(const Camera& camera, const glm::vec3& bottomEdge,
                                               float cameraZ = OwnZ);
    // The place nearest to x, y from which the camera shows nothing beyond the edges; between
    // edges too close for that, the left and the lower one count.
    static glm::vec2 GetAdjustedWorldCenterPoint(const Camera& camera, const Edges& edges, float x,
                                                 float y);
    static void FixCameraToBoundries(const Camera& camera, Transform& cameraTransform,
                                     const Edges& edges, bool allowHorizontalMove,
                                     bool allowVerticalMove);
};

}  // namespace game
