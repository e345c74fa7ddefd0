/*
 * Turns the graphics below an object into one batch for drawing, and finds the graphic under a
 * pointer. Both ways begin with Place, which fits the sheet to its camera, and Gather, which
 * flattens the object tree into scopes (groups and masks) and parts (graphics). GetBatch then
 * compares scopes and parts with what it noted last time, and rebuilds the whole batch on a
 * difference. Hit walks the same parts from the last drawn to the first. Only a canvas with none
 * above it hands out a batch or is listed by FromTop.
 */
#include "engine/ui/Canvas.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectMask.h"

namespace engine {
namespace {

// How large a text's letters are made when it is shown at that scale. Pressed and pulsing buttons
// keep theirs, and what shrinks is drawn smaller.
float SteadyScale(float scale) {
    if (scale < 1.25f) return 1;
    // Snaps to the nearest power of 1.25, so that small changes of scale keep the same letters:
    // 1.5 is the 1.82th power, rounded to the 2nd, which gives 1.5625.
    return std::pow(1.25f, std::round(std::log(scale) / std::log(1.25f)));
}

Rect Common(const Rect& a, const Rect& b) {
    const glm::vec2 min = glm::max(a.Min(), b.Min());
    // Rectangles that lie apart get a size of zero, not a negative one: 0 to 10 and 20 to 30 give
    // a start of 20 and a width of 0.
    const glm::vec2 size = glm::max(glm::min(a.Max(), b.Max()) - min, glm::vec2(0));
    return {min.x, min.y, size.x, size.y};
}

bool Touch(const Rect& a, const Rect& b) {
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height &&
           b.y < a.y + a.height;
}

// Around the rectangle, in the world's X and Y.
Rect WorldRect(const RectTransform& place) {
    const Rect rect = place.GetRect();
    const glm::mat4& world = place.LocalToWorld();
    // All four corners are needed, since in a turned rectangle any of them can be the outermost.
    glm::vec2 min(world * glm::vec4(rect.Min(), 0, 1)), max = min;
    for (const glm::vec2 corner : {rect.Max(), glm::vec2(rect.Min().x, rect.Max().y),
                                   glm::vec2(rect.Max().x, rect.Min().y)}) {
        const glm::vec2 point(world * glm::vec4(corner, 0, 1));
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}

}  // namespace

void Canvas::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("camera", m_camera);
    fields("order", m_order);
}

void Canvas::OnCreate() {
    if (dynamic_cast<RectTransform*>(&GetTransform())) return Place();
    Console::Error(fmt::format("{} has no rectangle for its canvas", GetName()));
    SetEnabled(false);
}

Canvas& Canvas::Top() const {
    const Transform* parent = GetTransform().GetParent();
    // Starts at the parent to keep this canvas out of its own search, then climbs until no canvas
    // is above.
    const Ref<Canvas> above = parent ? parent->GetComponentInParent<Canvas>() : nullptr;
    return above ? above->Top() : const_cast<Canvas&>(*this);
}

Ref<Camera> Canvas::GetCamera() const {
    // A canvas inside another uses the camera of the topmost one; a camera set on itself has no
    // effect there.
    const Canvas& top = Top();
    return top.m_camera ? top.m_camera : top.GetComponentInParent<Camera>();
}

void Canvas::SetCamera(Ref<Camera> camera) {
    m_camera = std::move(camera);
    Place();
}

float Canvas::GetScaleFactor() const {
    // On a screen 1536 pixels high a unit takes 2 pixels.
    return static_cast<float>(Application::ScreenHeight()) / Height;
}

void Canvas::Place() {
    const Ref<Camera> camera = GetCamera();
    auto* rect = dynamic_cast<RectTransform*>(&GetTransform());
    if (!camera || !camera->IsOrthographic() || !rect || &Top() != this) return;
    RectTransform& place = *rect;
    const auto look = [&] {
        return Fit{camera->GetTransform().Version(), place.Version(), camera->GetHalfHeight(),
                   camera->GetAspect()};
    };
    // Compares versions and the camera's measures, so an unchanged canvas costs no layout work.
    if (m_fit == look()) return;

    place.SetPivot({0.5f, 0.5f});
    place.SetAnchorMin({0.5f, 0.5f});
    place.SetAnchorMax({0.5f, 0.5f});
    place.SetSizeDelta({Height * camera->GetAspect(), Height});
    place.SetRotation(camera->GetTransform().GetRotation());
    place.SetPosition(camera->GetTransform().GetPosition());
    // The world size of one canvas unit: a half height of 5 gives 10 / 768, about 0.013. Dividing
    // by the parent's scale below keeps that size under a scaled parent.
    const float unit = camera->GetHalfHeight() * 2 / Height;
    const Transform* parent = place.GetParent();
    place.SetLocalScale(glm::vec3(unit) / (parent ? parent->GetWorldScale() : glm::vec3(1)));
    // Looks again, because the setters above have moved the canvas itself; the earlier state would
    // differ at the next call and fit it once more.
    m_fit = look();
}

std::vector<Canvas*> Canvas::FromTop() {
    const auto isOver = [](const Canvas* a, const Canvas* b) {
        const auto place = [](const Canvas& canvas) {
            const Ref<Camera> camera = canvas.GetCamera();
            // The camera's order decides first, the canvas's own only between equal cameras.
            // Without a camera the first counts as 0.
            return std::pair(camera ? camera->GetOrder() : 0, canvas.m_order);
        };
        return place(*a) > place(*b);
    };
    std::vector<Canvas*> canvases;
    canvases.reserve(CanvasSource::All().size());
    // Of equal ones the youngest lies on top.
    for (CanvasSource* source : CanvasSource::All()) {
        auto* canvas = dynamic_cast<Canvas*>(source);
        if (!canvas || !canvas->IsActive() || &canvas->Top() != canvas) continue;
        const Ref<Camera> camera = canvas->GetCamera();
        if (camera && !camera->IsActive()) continue;
        // The lower bound lies before all equal ones, so a later canvas in the list goes ahead of
        // them.
        canvases.insert(std::lower_bound(canvases.begin(), canvases.end(), canvas, isOver), canvas);
    }
    return canvases;
}

Graphic* Canvas::Hit(const glm::vec2& point) {
    Place();
    Gather();
    Ref<Camera> camera = GetCamera();
    // A canvas without a camera of its own is still hit through the main one, which supplies the
    // line.
    if (!camera) camera = Camera::Main();
    const int layer = GetObject().GetLayer();
    if (!camera || camera->GetTarget() || !camera->Sees(layer) || !camera->IsTouchedOn(layer))
        return nullptr;
    const Ray line = camera->ScreenToRay(point);
    for (auto part = m_parts.rbegin(); part != m_parts.rend(); ++part)
        if (Catches(*part, line)) return part->graphic;
    return nullptr;
}

bool Canvas::Catches(const Part& part, const Ray& line) const {
    if (!part.graphic->CatchesPointer() || !part.graphic->IsEnabled()) return false;
    // Climbs from the part's own scope to the outermost. One enabled group that lets pointers
    // through, or one enabled mask that the line misses, is enough to refuse.
    for (int i = part.scope; i >= 0; i = m_scopes[i].parent) {
        const Scope& scope = m_scopes[i];
        if (scope.group && scope.group->IsEnabled() && !scope.group->BlocksPointer()) return false;
        if (scope.mask && scope.mask->IsEnabled() &&
            !dynamic_cast<RectTransform&>(scope.mask->GetTransform()).IsMetBy(line))
            return false;
    }
    return part.graphic->IsMetBy(line);
}

void Canvas::Gather() {
    if (m_treeVersion == World::TreeVersion()) return;
    m_treeVersion = World::TreeVersion();
    m_scopes.clear();
    const std::vector<Part> before = std::exchange(m_parts, {});
    GatherBelow(GetObject(), -1);
    // Mostly the change was somewhere else.
    const auto isSame = [](const Part& a, const Part& b) {
        return a.graphic == b.graphic && a.scope == b.scope;
    };
    // With the same graphics in the same scopes, the old parts return with the versions they
    // noted, so HavePartsChanged doesn't take them for new.
    if (std::equal(before.begin(), before.end(), m_parts.begin(), m_parts.end(), isSame))
        m_parts = before;
    else
        m_isOld = true;
}

// Goes depth first, an object before its children. That order makes later graphics lie on top, and
// puts parents before their children in the scopes, as HaveScopesChanged needs.
void Canvas::GatherBelow(SceneObject& object, int scope) {
    const bool isRect = dynamic_cast<RectTransform*>(&object.GetTransform()) != nullptr;
    CanvasGroup* group = nullptr;
    RectMask* mask = nullptr;
    const std::size_t first = m_parts.size();
    for (Component* component : object.AllComponents()) {
        if (!component->IsAlive()) continue;
        if (auto* found = dynamic_cast<CanvasGroup*>(component)) group = found;
        if (!isRect) continue;
        if (auto* graphic = dynamic_cast<Graphic*>(component)) m_parts.push_back({graphic, scope});
        if (auto* found = dynamic_cast<RectMask*>(component)) mask = found;
    }
    if (group || mask) {
        m_scopes.push_back({scope, group, mask});
        scope = static_cast<int>(m_scopes.size()) - 1;
        // A graphic can precede the group or mask among the components, so it was added with the
        // outer scope. Everything from this object on now moves into the new one.
        for (std::size_t i = first; i < m_parts.size(); ++i) m_parts[i].scope = scope;
    }
    for (Transform* child : object.GetTransform().GetChildren())
        if (child->GetObject().IsActive()) GatherBelow(child->GetObject(), scope);
}

const CanvasBatch* Canvas::GetBatch() {
    if (!IsActive() || &Top() != this) return nullptr;
    Place();
    Gather();
    const float scale = GetScaleFactor();
    const bool isScaled = std::exchange(m_drawnScale, scale) != scale;
    // Each of them notes what it sees, so all have to run.
    const bool haveScopes = HaveScopesChanged(), haveParts = HavePartsChanged();
    // The exchange stands first so that the flag is cleared even when another reason would lead to
    // drawing too.
    if (std::exchange(m_isOld, false) || isScaled || haveScopes || haveParts) Draw();
    return &m_batch;
}

bool Canvas::HaveScopesChanged() {
    bool changed = false;
    for (Scope& scope : m_scopes) {
        const Scope* parent = scope.parent >= 0 ? &m_scopes[scope.parent] : nullptr;
        // The parent stands earlier in the list, so its values are already the new ones. Groups of
        // 0.5 within 0.5 give 0.25, and nested masks leave their common rectangle.
        float alpha = parent ? parent->alpha : 1;
        std::optional<Rect> clip = parent ? parent->clip : std::nullopt;
        if (scope.group && scope.group->IsEnabled()) alpha *= scope.group->GetAlpha();
        if (scope.mask && scope.mask->IsEnabled()) {
            const Rect own = WorldRect(dynamic_cast<RectTransform&>(scope.mask->GetTransform()));
            clip = clip ? Common(*clip, own) : own;
        }
        changed = changed || alpha != scope.alpha || clip != scope.clip;
        scope.alpha = alpha;
        scope.clip = clip;
    }
    return changed;
}

bool Canvas::HavePartsChanged() {
    bool changed = false;
    for (Part& part : m_parts) {
        const std::uint32_t version = part.graphic->Version();
        const std::uint32_t placeVersion = part.graphic->GetTransform().Version();
        const bool enabled = part.graphic->IsEnabled();
        // Doesn't stop at the first difference: a part not noted now would cause another drawing
        // next time.
        if (version == part.version && placeVersion == part.placeVersion && enabled == part.enabled)
            continue;
        part.version = version;
        part.placeVersion = placeVersion;
        part.enabled = enabled;
        changed = true;
    }
    return changed;
}

void Canvas::Draw() {
    m_batch.Clear();
    for (const Part& part : m_parts)
        if (part.enabled) DrawPart(part);
}

void Canvas::DrawPart(const Part& part) {
    Graphic& graphic = *part.graphic;
    const RectTransform& place = graphic.GetRectTransform();
    // A part outside all scopes gets a default one: full alpha and no clip.
    const Scope scope = part.scope >= 0 ? m_scopes[part.scope] : Scope();
    const glm::mat4& world = place.LocalToWorld();
    if (scope.alpha <= 0 || graphic.GetColor().a <= 0) return;
    if (scope.clip && !graphic.IsMadeOfPixels() && !Touch(*scope.clip, WorldRect(place))) return;

    const float unit = glm::length(glm::vec3(GetTransform().LocalToWorld()[1]));
    // The graphic's scale relative to the canvas. With a canvas unit of 0.01 and a graphic's of
    // 0.015 it is 1.5; at 2 pixels a unit the mesh is then made for 2 * 1.5625 = 3.125.
    const float scale = unit > 0 ? glm::length(glm::vec3(world[1])) / unit : 1;
    const CanvasBatch& mesh = graphic.GetMesh(m_drawnScale * SteadyScale(scale));
    glm::vec3 origin(world[3]);
    // Snaps only at the canvas's own scale, where the mesh is made for just the size at which it
    // is shown.
    if (graphic.IsMadeOfPixels() && std::abs(scale - 1) < 1e-3f) origin = OnWholePixel(origin);
    // Works on a copy, as the graphic's mesh has to stay in its own coordinates for the next
    // drawing. The member keeps its memory between parts.
    m_moved = mesh.Vertices();
    for (BatchVertex& vertex : m_moved) {
        vertex.position = origin + glm::vec3(world[0]) * vertex.position.x +
                          glm::vec3(world[1]) * vertex.position.y;
        vertex.color.a =
            static_cast<std::uint8_t>(static_cast<float>(vertex.color.a) * scope.alpha);
    }
    for (const CanvasBatch::Run& run : mesh.Runs())
        m_batch.Add(run.texture, graphic.GetMaterial(), scope.clip, m_moved,
                    std::span(mesh.Corners()).subspan(run.first, run.count));
}

// The pixels of the screen lie in the canvas's own plane, from its lower left corner.
glm::vec3 Canvas::OnWholePixel(const glm::vec3& point) const {
    const auto& sheet = dynamic_cast<const RectTransform&>(GetTransform());
    const glm::vec2 corner = sheet.GetRect().Min();
    const glm::vec3 local = sheet.ToLocal(point);
    // Rounds in pixels counted from the corner: at scale 2 with the corner at -512, 10.3 becomes
    // pixel 1044.6, then 1045, and returns as 10.5. The depth stays as it was.
    const glm::vec2 pixel = glm::round((glm::vec2(local) - corner) * m_drawnScale);
    return sheet.ToWorld({pixel / m_drawnScale + corner, local.z});
}

}  // namespace engine
