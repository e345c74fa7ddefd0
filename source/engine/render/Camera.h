#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/object/Component.h"
#include "engine/object/Rect.h"
#include "engine/render/Bounds.h"
#include "engine/render/RenderTexture.h"

namespace engine {

class Material;

// What a camera removes before it draws.
enum class ClearMode { Color, Depth, Nothing };

// Shows the level from its object's place, looking along its Z: on the screen at every frame, and
// into a texture whenever asked. Screen points count in pixels from the lower left corner, their z
// being the distance from the camera's plane along its view; viewport points count 0 to 1 over the
// camera's rectangle. With a target texture, its pixels are the screen's.
//
// A rectangle of full size that is shifted off the screen takes the whole picture with it; what
// comes into view on the other side is drawn too, so that no bare strip is left.
class Camera : public Component {
public:
    Camera();
    ~Camera() override;
    void Describe(Fields& fields) override;

    // The first active camera whose object is tagged "MainCamera".
    static Ref<Camera> Main();
    // The active cameras in the order in which they are drawn.
    static std::vector<Ref<Camera>> Active();

    bool IsOrthographic() const { return m_orthographic; }
    void SetOrthographic(bool orthographic) { m_orthographic = orthographic; }
    // Half of the height that an orthographic camera shows, in units of the level.
    float GetHalfHeight() const { return m_halfHeight; }
    void SetHalfHeight(float height) { m_halfHeight = height; }
    // The angle between the upper and the lower edge, in degrees.
    float GetFieldOfView() const { return m_fieldOfView; }
    void SetFieldOfView(float degrees) { m_fieldOfView = degrees; }
    // An orthographic camera may also see behind itself.
    float GetNear() const { return m_near; }
    void SetNear(float distance) { m_near = distance; }
    float GetFar() const { return m_far; }
    void SetFar(float distance) { m_far = distance; }
    // By how many lines of 768 what is seen from afar may be drawn beside its true place. Where
    // many things are seen at once, nobody looks as closely.
    float GetCoarseness() const { return m_coarseness; }
    void SetCoarseness(float coarseness) { m_coarseness = coarseness; }
    // Width of the picture by its height.
    float GetAspect() const;

    // In shares of the screen, from its lower left corner.
    const Rect& GetViewport() const { return m_viewport; }
    void SetViewport(const Rect& viewport) { m_viewport = viewport; }
    // One bit for each layer.
    std::uint32_t GetLayers() const { return m_layers; }
    void SetLayers(std::uint32_t layers) { m_layers = layers; }
    bool Sees(int layer) const { return (m_layers >> layer & 1) != 0; }
    // The layers whose canvases take what fingers do in its picture.
    std::uint32_t GetTouchLayers() const { return m_touchLayers; }
    void SetTouchLayers(std::uint32_t layers) { m_touchLayers = layers; }
    bool IsTouchedOn(int layer) const { return (m_touchLayers >> layer & 1) != 0; }
    ClearMode GetClearMode() const { return m_clearMode; }
    void SetClearMode(ClearMode mode) { m_clearMode = mode; }
    // With its alpha.
    const Color& GetBackground() const { return m_background; }
    void SetBackground(const Color& color) { m_background = color; }
    // Higher ones are drawn later.
    float GetOrder() const { return m_order; }
    void SetOrder(float order) { m_order = order; }
    // Where it draws instead of on the screen.
    const std::shared_ptr<RenderTexture>& GetTarget() const { return m_target; }
    void SetTarget(std::shared_ptr<RenderTexture> target) { m_target = std::move(target); }
    // Takes over another camera's settings, all but its place.
    void CopyFrom(const Camera& other);

    glm::vec3 WorldToScreen(const glm::vec3& point) const;
    glm::vec3 ScreenToWorld(const glm::vec3& point) const;
    glm::vec3 WorldToViewport(const glm::vec3& point) const;
    glm::vec3 ViewportToWorld(const glm::vec3& point) const;
    glm::vec3 ScreenToViewport(const glm::vec3& point) const;
    glm::vec3 ViewportToScreen(const glm::vec3& point) const;
    // From the near plane through a point of the screen.
    Ray ScreenToRay(const glm::vec2& point) const;
    Ray ViewportToRay(const glm::vec2& point) const;

    // The size of what it draws on, in pixels.
    glm::vec2 GetScreenSize() const;
    // From the world to the camera (z away from it), and from there to -1..1 in the viewport.
    glm::mat4 GetView() const;
    glm::mat4 GetProjection() const;

    // Draws now, whether it is active or not, with every change made so far: into its target, else
    // on the screen. Does nothing without a window.
    void Draw();

private:
    bool m_orthographic = false;
    float m_halfHeight = 5;
    float m_fieldOfView = 60;
    float m_near = 0.3f, m_far = 1000;
    float m_coarseness = 1;
    Rect m_viewport{0, 0, 1, 1};
    std::uint32_t m_layers = 0xFFFFFFFF;
    std::uint32_t m_touchLayers = 0xFFFFFFFF;
    ClearMode m_clearMode = ClearMode::Color;
    Color m_background{0, 0, 0, 1};
    float m_order = 0;
    std::shared_ptr<RenderTexture> m_target;
};

// A component beside a camera that changes its finished picture, together with what earlier cameras
// left there: it goes through the material, as its "_MainTex", to where the camera draws. Several
// take turns in the order of their object.
class ICameraEffect {
public:
    virtual ~ICameraEffect() = default;
    // None for no change.
    virtual std::shared_ptr<Material> GetEffectMaterial() = 0;
};

}  // namespace engine
