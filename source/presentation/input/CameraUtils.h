#pragma once

#include <vector>

#include "core/Namespace.h"
#include "engine/render/Camera.h"

namespace game {

class CameraUtils {
public:
    // A new object with a camera of the same settings and place, named after it with "_clone".
    static Camera& CloneCamera(const Camera& camera);
    static std::vector<Ref<Camera>> CloneCameras(const std::vector<Ref<Camera>>& cameras);
    static Ref<Camera> CloneMainCamera();
};

}  // namespace game
