/*
 * Starts tweens that move, scale, turn or colour an object, and steps an image's alpha and a
 * camera's viewport frame by frame. The tween methods hand the work to Tweens and return without
 * waiting, so a caller that needs the end must time it itself. The two routines need a host to run
 * them; MoveCameraRectXByPixels gives its own to the GameMainController instance.
 */
#include "game/utilities/FNAction.h"

#include <algorithm>

#include "engine/device/Application.h"
#include "engine/routine/Clock.h"
#include "engine/ui/Image.h"
#include "game/scenes/GameMainController.h"

namespace game {

void FNAction::Move(SceneObject& obj, const glm::vec3& end, float duration, Ease ease) {
    Tweens::Move(obj, end, duration).SetEase(ease);
}
void FNAction::Move(SceneObject& obj, const std::vector<glm::vec3>& path, float duration,
                    Ease ease) {
    Tweens::Move(obj, path, duration).SetEase(ease);
}
void FNAction::MoveX(SceneObject& obj, float end, float duration, Ease ease) {
    // Axes are numbered 0, 1, 2 for x, y, z, here and in the local and rotating variants.
    Tweens::MoveAxis(obj, 0, end, duration).SetEase(ease);
}
void FNAction::MoveY(SceneObject& obj, float end, float duration, Ease ease) {
    Tweens::MoveAxis(obj, 1, end, duration).SetEase(ease);
}
void FNAction::MoveZ(SceneObject& obj, float end, float duration, Ease ease) {
    Tweens::MoveAxis(obj, 2, end, duration).SetEase(ease);
}
void FNAction::MoveLocal(SceneObject& obj, const glm::vec3& end, float duration, Ease ease) {
    Tweens::MoveLocal(obj, end, duration).SetEase(ease);
}
void FNAction::MoveLocalX(SceneObject& obj, float end, float duration, Ease ease) {
    Tweens::MoveLocalAxis(obj, 0, end, duration).SetEase(ease);
}
void FNAction::MoveLocalY(SceneObject& obj, float end, float duration, Ease ease) {
    Tweens::MoveLocalAxis(obj, 1, end, duration).SetEase(ease);
}
void FNAction::MoveLocalZ(SceneObject& obj, float end, float duration, Ease ease) {
    Tweens::MoveLocalAxis(obj, 2, end, duration).SetEase(ease);
}
Tween& FNAction::ScaleTo(SceneObject& obj, const glm::vec3& end, float duration, Ease ease) {
    return Tweens::Scale(obj, end, duration).SetEase(ease);
}
void FNAction::ScalePingPongTo(SceneObject& obj, const glm::vec3& end, float duration, Ease ease) {
    Tweens::Scale(obj, end, duration).SetEase(ease).SetPingPong();
}
void FNAction::RotateTo(SceneObject& obj, const glm::vec3& angles, float duration, Ease ease) {
    Tweens::Rotate(obj, angles, duration).SetEase(ease);
}
void FNAction::RotateToX(SceneObject& obj, float angle, float duration, Ease ease) {
    Tweens::RotateAxis(obj, 0, angle, duration).SetEase(ease);
}
void FNAction::RotateToY(SceneObject& obj, float angle, float duration, Ease ease) {
    Tweens::RotateAxis(obj, 1, angle, duration).SetEase(ease);
}
void FNAction::RotateToZ(SceneObject& obj, float angle, float duration, Ease ease) {
    Tweens::RotateAxis(obj, 2, angle, duration).SetEase(ease);
}
void FNAction::Color(SceneObject& obj, const engine::Color& color, float duration, Ease ease) {
    Tweens::Color(obj, color, duration).SetEase(ease);
}

// Fades in a straight line from the alpha found at the start. A negative time changes nothing; a
// time of 0 sets the end value in one step.
Routine FNAction::MoveImageAlpha(Ref<Image> image, float alpha, float time) {
    if (!image || time < 0) co_return;
    const engine::Color begin = image->GetColor();
    const float end = std::clamp(alpha, 0.0f, 1.0f);
    float progress = 0;
    while (progress < 1 && image) {
        // The cap at 1 makes the last step land exactly on the end value and ends the loop.
        progress = time > 0 ? std::min(progress + Clock::RealFrameTime() / time, 1.0f) : 1;
        // Going from alpha 1 to 0 in 0.5 seconds, a first frame of 0.1 gives progress 0.2 and
        // alpha 0.8. The whole colour is written from the starting one, so a tint changed during
        // the fade is overwritten.
        image->SetColor(begin.WithAlpha(begin.a + (end - begin.a) * progress));
        co_yield FrameEnd;
    }
}

Routine FNAction::MoveCameraRectX(Ref<Camera> camera, float value, float time) {
    if (!camera) co_return;
    const float origin = camera->GetViewport().x;
    const double start = Clock::Time();
    // Without a positive time the first pass sets the end value and returns, so the division by
    // time below is never reached with 0.
    float progress = time > 0 ? 0 : 1;
    while (camera) {
        // Read anew each frame, so changes made elsewhere to the rest of the viewport survive;
        // only x is replaced.
        Rect viewport = camera->GetViewport();
        viewport.x = origin + (value - origin) * progress;
        camera->SetViewport(viewport);
        if (progress >= 1) co_return;
        co_yield FrameEnd;
        // Over a little early, like the tweens that it keeps step with.
        progress = std::min(static_cast<float>(Clock::Time() - start + 0.001) / time, 1.0f);
    }
}

void FNAction::MoveCameraRectXByPixels(Ref<Camera> camera, float pixels, float time,
                                       bool moveLeft) {
    const Ref<GameMainController> host = GameMainController::Instance();
    if (!camera || !host) return;
    // The screen's width when its height is scaled to 768: 1920 by 1080 gives about 1365, so 136.5
    // pixels become a share of 0.1.
    const float width = static_cast<float>(Application::ScreenWidth()) * 768 /
                        static_cast<float>(Application::ScreenHeight());
    const float value = pixels / width;
    // The share is the x where the slide ends, not a distance added to the present one.
    host->StartRoutine(MoveCameraRectX(camera, moveLeft ? -value : value, time));
}

}  // namespace game
