#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "presentation/scenes/SceneTransition.h"

namespace game {

// The old scene's last picture stays on the screen and fades away over the new scene.
class SceneCrossfade : public SceneTransition {
public:
    void OnCreate() override;

protected:
    void OnActivate() override;
    void OnStartTransitionOut() override;
    void OnStartTransitionIn() override;

private:
    void Draw();

    Ref<Camera> m_camera;
    std::shared_ptr<RenderTexture> m_target;
};

// A colour covers the old scene and uncovers the new one.
class SceneFadeOutIn : public SceneTransition {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

    Color fadeColor{0, 0, 0, 1};
    bool fadeIn = true;
    bool fadeOut = true;

private:
    void Draw();
};

// Puts a camera's finished picture through a material.
class ShaderProcessor : public Component, public ICameraEffect {
public:
    std::shared_ptr<Material> GetEffectMaterial() override { return material; }

    std::shared_ptr<Material> material;
};

// A switched-off copy of a camera that draws into a texture of the screen's size when asked to.
class CaptureCamera {
public:
    // Of the main camera, without a given one.
    explicit CaptureCamera(Ref<Camera> camera = Camera::Main());
    ~CaptureCamera();
    CaptureCamera(const CaptureCamera&) = delete;
    CaptureCamera& operator=(const CaptureCamera&) = delete;

    const std::shared_ptr<RenderTexture>& Texture() const { return m_texture; }
    void Capture();

private:
    Ref<Camera> m_camera;
    std::shared_ptr<RenderTexture> m_texture;
};

// Blends the old scene into the new one through a material, which is given the old picture and the
// time ("_tex1", "_startTime", "_endTime", "_now").
class ShaderSceneTransition : public SceneTransition {
public:
    void Describe(Fields& fields) override;
    void OnDestroy() override { RemoveCameras(); }

    std::shared_ptr<Material> material;
    std::string targetCameraName = "<unknown>";

protected:
    void OnStartTransitionOut() override;
    void OnStartTransitionIn() override;
    void OnEndTransitionIn() override;

private:
    Routine RunEffect();
    void RemoveCameras();

    std::shared_ptr<RenderTexture> m_oldScene;
    std::vector<Ref<Camera>> m_clonedCameras;
    std::map<const Life*, Ref<ShaderProcessor>> m_processors;  // by camera
};

}  // namespace game
