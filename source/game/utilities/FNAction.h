#pragma once

#include <vector>

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
}

namespace game {

// The game's short movements.
class FNAction {
public:
    // Ends all movements of the object where they are.
    static void Stop(SceneObject& obj) { Tweens::Cancel(obj); }

    static void Move(SceneObject& obj, const glm::vec3& end, float duration, Ease ease);
    static void Move(SceneObject& obj, const std::vector<glm::vec3>& path, float duration,
                     Ease ease);
    static void MoveX(SceneObject& obj, float end, float duration, Ease ease);
    static void MoveY(SceneObject& obj, float end, float duration, Ease ease);
    static void MoveZ(SceneObject& obj, float end, float duration, Ease ease);
    static void MoveLocal(SceneObject& obj, const glm::vec3& end, float duration, Ease ease);
    static void MoveLocalX(SceneObject& obj, float end, float duration, Ease ease);
    static void MoveLocalY(SceneObject& obj, float end, float duration, Ease ease);
    static void MoveLocalZ(SceneObject& obj, float end, float duration, Ease ease);
    // To be adjusted by the caller.
    static Tween& ScaleTo(SceneObject& obj, const glm::vec3& end, float duration, Ease ease);
    // There and back, until stopped.
    static void ScalePingPongTo(SceneObject& obj, const glm::vec3& end, float duration, Ease ease);
    static void RotateTo(SceneObject& obj, const glm::vec3& angles, float duration, Ease ease);
    static void RotateToX(SceneObject& obj, float angle, float duration, Ease ease);
    static void RotateToY(SceneObject& obj, float angle, float duration, Ease ease);
    static void RotateToZ(SceneObject& obj, float angle, float duration, Ease ease);
    static void Color(SceneObject& obj, const engine::Color& color, float duration, Ease ease);

    // Routines for a host of the caller's choice. The fade runs on real time; the slide ends in
    // step with a movement of the same duration.
    static Routine MoveImageAlpha(Ref<Image> image, float alpha, float time);
    static Routine MoveCameraRectX(Ref<Camera> camera, float value, float time);
    // By pixels of a screen of 768 lines.
    static void MoveCameraRectXByPixels(Ref<Camera> camera, float pixels, float time,
                                        bool moveLeft);
};

}  // namespace game
