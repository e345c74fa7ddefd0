/*
 * Builds the smallest scene that can show an interface: the engine first, as everything else lives
 * in it, then the screen, a camera and a canvas below it. Add hangs new rectangles there.
 */
#include "support/Stage.h"

#include "engine/device/Application.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

using namespace engine;

Stage::Stage(EngineOptions options) : m_engine(std::move(options)) {
    Application::SetScreen(1024, 768, 0);
    SceneObject& eye = SceneObject::Create("UI Camera");
    eye.SetTag("UICamera");
    auto& camera = eye.AddComponent<Camera>();
    camera.SetOrthographic(true);
    // The canvas hangs on the camera itself, without any distance, so the visible range must begin
    // behind the camera.
    camera.SetNear(-100);
    camera.SetFar(100);
    SceneObject& sheet = SceneObject::CreateRect("Canvas", &eye.GetTransform());
    sheet.AddComponent<engine::Canvas>();
    m_canvas = dynamic_cast<RectTransform*>(&sheet.GetTransform());
}

SceneObject& Stage::Add(const std::string& name, const Rect& place, SceneObject* parent) const {
    SceneObject& object =
        SceneObject::CreateRect(name, parent ? &parent->GetTransform() : m_canvas);
    auto& rect = dynamic_cast<RectTransform&>(object.GetTransform());
    rect.SetAnchoredPosition({place.x, place.y});
    rect.SetSizeDelta(place.Size());
    return object;
}
