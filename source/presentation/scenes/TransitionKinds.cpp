/*
 * Draws the transitions whose timing the base class runs. The crossfade sends the old camera into
 * a texture and draws that over the screen, the fade draws a colour, and the shader kind gives a
 * picture of the old scene to a material on a camera of the new one. The first two draw from the
 * overlay event by stage and progress, while the shader kind works in the phase hooks and a
 * routine of its own. Overrides of OnCreate and OnActivate have to call the base, which listens
 * for the level load and starts the out phase.
 */
#include "presentation/scenes/TransitionKinds.h"

#include "engine/device/Application.h"
#include "engine/render/Overlay.h"
#include "engine/routine/Clock.h"
#include "presentation/input/CameraUtils.h"

namespace game {
namespace {

Rect Screen() {
    return {0, 0, static_cast<float>(Application::ScreenWidth()),
            static_cast<float>(Application::ScreenHeight())};
}

std::shared_ptr<RenderTexture> ScreenTexture() {
    return std::make_shared<RenderTexture>(Application::ScreenWidth(), Application::ScreenHeight());
}

}  // namespace

void SceneCrossfade::OnCreate() {
    SceneTransition::OnCreate();
    Overlay::Drawing().Add(this, &SceneCrossfade::Draw);
}

void SceneCrossfade::OnActivate() {
    // The texture has to exist before the base starts the out phase, whose hook hands it to the
    // camera.
    m_target = ScreenTexture();
    SceneTransition::OnActivate();
}

void SceneCrossfade::OnStartTransitionOut() {
    m_camera = Camera::Main();
    // From here on the camera draws into the texture, and Draw brings that to the screen.
    if (m_camera) m_camera->SetTarget(m_target);
}

// The old scene's camera is still there when the new scene could not be loaded.
void SceneCrossfade::OnStartTransitionIn() {
    if (m_camera) m_camera->SetTarget(nullptr);
}

void SceneCrossfade::Draw() {
    if (GetStage() == Stage::Inactive || GetStage() == Stage::Done) return;
    // The picture stays opaque until the new scene is loaded, then follows progress down: halfway
    // through the in phase it is 0.5.
    const float opacity = GetStage() == Stage::In ? progress : 1;
    Overlay::DrawTexture(Screen(), m_target, Color::White.WithAlpha(opacity));
}

void SceneFadeOutIn::Describe(Fields& fields) {
    SceneTransition::Describe(fields);
    fields("fadeColor", fadeColor);
    fields("fadeIn", fadeIn);
    fields("fadeOut", fadeOut);
}

void SceneFadeOutIn::OnCreate() {
    SceneTransition::OnCreate();
    Overlay::Drawing().Add(this, &SceneFadeOutIn::Draw);
}

void SceneFadeOutIn::Draw() {
    // A phase whose fade is switched off shows the full colour from its start to its end.
    const bool isFull =
        (GetStage() == Stage::Out && !fadeOut) || (GetStage() == Stage::In && !fadeIn);
    // The opacity scales the colour's own alpha, so an alpha of 0.8 at a progress of 0.5 is drawn
    // with 0.4.
    const float opacity = isFull ? 1 : progress;
    if (opacity > 0)
        Overlay::DrawTexture(Screen(), nullptr, fadeColor.WithAlpha(fadeColor.a * opacity));
}

// Without a camera the texture still exists, so Texture() is never null, and Capture does nothing.
CaptureCamera::CaptureCamera(Ref<Camera> camera) : m_texture(ScreenTexture()) {
    if (!camera) return;
    m_camera = &CameraUtils::CloneCamera(*camera);
    m_camera->SetEnabled(false);
    m_camera->SetTarget(m_texture);
}

// The copy is an object of its own in the scene and has to be removed along with this one.
CaptureCamera::~CaptureCamera() {
    if (m_camera) m_camera->GetObject().Destroy();
}

void CaptureCamera::Capture() {
    if (m_camera) m_camera->Draw();
}

void ShaderSceneTransition::Describe(Fields& fields) {
    SceneTransition::Describe(fields);
    fields("material", material);
    fields("targetCameraName", targetCameraName);
}

void ShaderSceneTransition::OnStartTransitionOut() {
    if (!material) return;
    m_oldScene = ScreenTexture();
    for (const Ref<Camera>& camera : Camera::Active()) {
        Camera& clone = CameraUtils::CloneCamera(*camera);
        // The copies outlive the level load this way, so RemoveCameras has to end them.
        clone.GetObject().Persist();
        m_clonedCameras.push_back(&clone);
    }
    for (const Ref<Camera>& clone : m_clonedCameras) {
        clone->SetTarget(m_oldScene);
        clone->Draw();
    }
}

// The list is emptied, so the call from OnDestroy after a complete transition finds nothing left.
// If the transition is destroyed earlier, that call removes the copies.
void ShaderSceneTransition::RemoveCameras() {
    for (const Ref<Camera>& clone : m_clonedCameras)
        if (clone) clone->GetObject().Destroy();
    m_clonedCameras.clear();
}

void ShaderSceneTransition::OnStartTransitionIn() {
    if (!material) return;
    // The copies go before the new scene's cameras are searched.
    RemoveCameras();
    Ref<Camera> target = Camera::Main();
    // The first active camera whose name contains the text wins; without a match the main camera
    // stays the target.
    for (const Ref<Camera>& camera : Camera::Active())
        if (camera->GetName().find(targetCameraName) != std::string::npos) {
            target = camera;
            break;
        }
    if (!target) return;
    ShaderProcessor& processor = target->GetObject().AddComponent<ShaderProcessor>();
    // A copy, so that the old picture and the times do not end up in the shared material.
    processor.material = material->Copy();
    processor.material->SetTexture("_tex1", m_oldScene);
    processor.material->SetFloat("_startTime", 0);
    processor.material->SetFloat("_endTime", transitionInMinimalDuration);
    processor.material->SetFloat("_now", 0);
    m_processors[target.Key()] = &processor;
    StartRoutine(RunEffect());
}

// Runs beside TransitionIn over the same duration, so with 3 seconds "_now" climbs from 0 to just
// under 3. A processor that went away meanwhile is passed over.
Routine ShaderSceneTransition::RunEffect() {
    const double start = Clock::Time();
    for (double now = 0; now < transitionInMinimalDuration; now = Clock::Time() - start) {
        for (const auto& [camera, processor] : m_processors)
            if (processor) processor->material->SetFloat("_now", static_cast<float>(now));
        co_yield NextFrame;
    }
}

// Only the processor is removed, since the camera belongs to the new scene. The old picture is let
// go even if no target camera was found.
void ShaderSceneTransition::OnEndTransitionIn() {
    if (!material) return;
    for (const auto& [camera, processor] : m_processors)
        if (processor) processor->Destroy();
    m_processors.clear();
    m_oldScene.reset();
}

}  // namespace game
