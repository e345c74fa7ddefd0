/*
 * Keeps a list of the living cameras and turns points between world, viewport and screen. A world
 * point goes through the camera's place and turn into its own space, then by half the visible
 * height and the aspect to 0..1, then by the viewport rectangle and the screen's size to pixels;
 * the way back undoes these steps in reverse. The view and projection matrices rest on the same
 * fields, so both must change together. Drawing is handed to Painter.
 */
#include "engine/render/Camera.h"

#include <algorithm>
#include <cmath>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/device/Application.h"
#include "engine/object/Transform.h"
#include "engine/render/Painter.h"

namespace engine {
namespace {
std::vector<Camera*>& Cameras() {
    static std::vector<Camera*> cameras;
    return cameras;
}
}  // namespace

Camera::Camera() {
    // Inactive cameras are listed too, so whoever reads the list has to ask IsActive. It holds
    // plain pointers, which the destructor must take out again.
    Cameras().push_back(this);
}

Camera::~Camera() {
    std::erase(Cameras(), this);
}

void Camera::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("orthographic", m_orthographic);
    fields("halfHeight", m_halfHeight);
    fields("fieldOfView", m_fieldOfView);
    fields("near", m_near);
    fields("far", m_far);
    fields("coarseness", m_coarseness);
    fields("viewport", m_viewport);
    fields("layers", m_layers);
    fields("clear", m_clearMode);
    fields("background", m_background);
    fields("order", m_order);
}

Ref<Camera> Camera::Main() {
    // Cameras stand in the order of their construction, so among several tagged ones the oldest
    // active one wins.
    for (Camera* camera : Cameras())
        if (camera->IsActive() && camera->GetObject().GetTag() == "MainCamera") return camera;
    return nullptr;
}

std::vector<Ref<Camera>> Camera::Active() {
    std::vector<Ref<Camera>> active;
    active.reserve(Cameras().size());
    for (Camera* camera : Cameras()) {
        if (!camera->IsActive()) continue;
        // The place behind all equal orders keeps cameras of the same order as they were
        // constructed: orders 1, 0, 1 give the second, the first, the third.
        const auto place = std::upper_bound(
            active.begin(), active.end(), camera->m_order,
            [](float order, const Ref<Camera>& other) { return order < other->m_order; });
        active.insert(place, camera);
    }
    return active;
}

void Camera::CopyFrom(const Camera& other) {
    // A new setting must be added here by hand. The target is shared, not duplicated: afterwards
    // both cameras draw into the same texture.
    m_orthographic = other.m_orthographic;
    m_halfHeight = other.m_halfHeight;
    m_fieldOfView = other.m_fieldOfView;
    m_near = other.m_near;
    m_far = other.m_far;
    m_coarseness = other.m_coarseness;
    m_viewport = other.m_viewport;
    m_layers = other.m_layers;
    m_touchLayers = other.m_touchLayers;
    m_clearMode = other.m_clearMode;
    m_background = other.m_background;
    m_order = other.m_order;
    m_target = other.m_target;
}

glm::vec2 Camera::GetScreenSize() const {
    if (m_target) return {m_target->GetWidth(), m_target->GetHeight()};
    return {std::max(Application::ScreenWidth(), 1), std::max(Application::ScreenHeight(), 1)};
}

float Camera::GetAspect() const {
    const glm::vec2 size = GetScreenSize() * m_viewport.Size();
    // A viewport of full width and half height on 800 by 600 gives 800 / 300, about 2.67. An empty
    // one gives 1, so that nobody divides by zero.
    return size.x > 0 && size.y > 0 ? size.x / size.y : 1;
}

glm::mat4 Camera::GetView() const {
    // Its scale doesn't matter.
    const Transform& place = GetTransform();
    // The conjugate undoes a rotation of length 1. The move to the origin comes first, the turn
    // second.
    return glm::mat4_cast(glm::conjugate(place.GetRotation())) *
           glm::translate(glm::mat4(1), -place.GetPosition());
}

glm::mat4 Camera::GetProjection() const {
    // With a near plane at 0 a perspective picture would give all points the same depth, hence the
    // least value. An orthographic camera takes its near distance as it is, even below 0.
    if (!m_orthographic)
        return glm::perspectiveLH_NO(glm::radians(m_fieldOfView), GetAspect(),
                                     std::max(m_near, 0.01f), m_far);
    const float width = m_halfHeight * GetAspect();
    return glm::orthoLH_NO(-width, width, -m_halfHeight, m_halfHeight, m_near, m_far);
}

glm::vec3 Camera::ViewportToScreen(const glm::vec3& point) const {
    // On 800 by 600, with a viewport that covers the right half, the middle (0.5, 0.5) becomes
    // (600, 300).
    return {(glm::vec2(point) * m_viewport.Size() + m_viewport.Min()) * GetScreenSize(), point.z};
}

glm::vec3 Camera::ScreenToViewport(const glm::vec3& point) const {
    return {(glm::vec2(point) / GetScreenSize() - m_viewport.Min()) / m_viewport.Size(), point.z};
}

glm::vec3 Camera::WorldToViewport(const glm::vec3& point) const {
    const Transform& place = GetTransform();
    const glm::vec3 seen = glm::conjugate(place.GetRotation()) * (point - place.GetPosition());
    // Half the height that is visible at the point's depth. Behind a perspective camera it is
    // negative, which mirrors x and y; callers tell by a negative z.
    const float half =
        m_orthographic ? m_halfHeight : std::tan(glm::radians(m_fieldOfView) / 2) * seen.z;
    // A point in the camera's own plane has no place in the picture: the middle stands for it.
    if (half == 0) return {0.5f, 0.5f, seen.z};
    return {seen.x / (half * GetAspect()) / 2 + 0.5f, seen.y / half / 2 + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(const glm::vec3& point) const {
    const Transform& place = GetTransform();
    const float half =
        m_orthographic ? m_halfHeight : std::tan(glm::radians(m_fieldOfView) / 2) * point.z;
    // The z is the depth along the view, not the distance from the camera. At depth 0 all points
    // of a perspective picture fall on the camera's place.
    const glm::vec3 seen((point.x * 2 - 1) * half * GetAspect(), (point.y * 2 - 1) * half, point.z);
    return place.GetRotation() * seen + place.GetPosition();
}

glm::vec3 Camera::WorldToScreen(const glm::vec3& point) const {
    return ViewportToScreen(WorldToViewport(point));
}

glm::vec3 Camera::ScreenToWorld(const glm::vec3& point) const {
    return ViewportToWorld(ScreenToViewport(point));
}

Ray Camera::ViewportToRay(const glm::vec2& point) const {
    const glm::vec3 origin = ViewportToWorld({point, m_near});
    if (m_orthographic) return {origin, GetTransform().Forward()};
    // The second point lies one unit deeper, so the difference is never zero. Measuring from the
    // camera's place would fail with a near distance of 0, where the origin is that very place.
    return {origin, glm::normalize(ViewportToWorld({point, m_near + 1}) - origin)};
}

Ray Camera::ScreenToRay(const glm::vec2& point) const {
    return ViewportToRay(glm::vec2(ScreenToViewport({point, 0})));
}

void Camera::Draw() {
    Painter::Draw(*this);
}

}  // namespace engine
