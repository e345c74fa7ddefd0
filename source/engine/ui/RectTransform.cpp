/*
 * Derives an interface object's size and position from its anchors, pivot and parent. The setters
 * store the settings and mark the change; ResolvePlace turns them into a place, asking the
 * parent's rectangle first. StorePosition goes the other way, from a position to the distance from
 * the anchors.
 */
#include "engine/ui/RectTransform.h"

#include <glm/geometric.hpp>

#include "engine/render/Bounds.h"

namespace engine {
namespace {

// The "rect" of an object in a file.
struct Placement {
    // References, so that reading a file writes straight into the transform's members.
    glm::vec2 &anchorMin, &anchorMax, &pivot, &position, &size;

    void Describe(Fields& fields) {
        fields("anchorMin", anchorMin);
        fields("anchorMax", anchorMax);
        fields("pivot", pivot);
        fields("position", position);
        fields("size", size);
    }
};

}  // namespace

void RectTransform::Describe(Fields& fields) {
    // The place comes from the rectangle; of the position only the depth is the object's own.
    glm::vec3 angles = GetLocalAngles(), scale = GetLocalScale();
    float depth = m_position.z;
    fields("angles", angles);
    fields("scale", scale);
    fields("depth", depth);
    fields("rect", Placement{m_anchorMin, m_anchorMax, m_pivot, m_anchored, m_sizeDelta});
    if (!fields.IsReading()) return;
    m_position.z = depth;
    if (angles != GetLocalAngles()) SetLocalAngles(angles);
    SetLocalScale(scale);
}

Rect RectTransform::ParentRect() const {
    const auto* parent = dynamic_cast<const RectTransform*>(GetParent());
    return parent ? parent->GetRect() : Rect();
}

glm::vec2 RectTransform::AnchorPoint(const Rect& parent) const {
    // The pivot also picks the point between the anchors: with anchors 0 and 1 and pivot 0.5 it is
    // the parent's middle.
    const glm::vec2 anchor = m_anchorMin + (m_anchorMax - m_anchorMin) * m_pivot;
    return parent.Min() + parent.Size() * anchor;
}

void RectTransform::ResolvePlace() const {
    const Rect parent = ParentRect();
    // In a parent 400 wide, anchors 0 and 1 with a delta of -20 give a width of 380.
    m_size = parent.Size() * (m_anchorMax - m_anchorMin) + m_sizeDelta;
    const glm::vec2 position = AnchorPoint(parent) + m_anchored;
    m_position.x = position.x;
    m_position.y = position.y;
}

void RectTransform::StorePosition(const glm::vec3& position) {
    // The inverse of ResolvePlace, which would otherwise overwrite the position with the old one.
    m_anchored = glm::vec2(position) - AnchorPoint(ParentRect());
    m_position.z = position.z;
}

Rect RectTransform::GetRect() const {
    Resolve();
    // The pivot is the origin: a width of 100 with pivot 0.25 reaches from -25 to 75.
    const glm::vec2 corner = -m_size * m_pivot;
    return {corner.x, corner.y, m_size.x, m_size.y};
}

bool RectTransform::IsMetBy(const Ray& line) const {
    const glm::mat4& world = LocalToWorld();
    const glm::vec3 right(world[0]), up(world[1]), origin(world[3]);
    const glm::vec3 normal = glm::cross(right, up);
    const float size = glm::dot(normal, normal), slope = glm::dot(line.direction, normal);
    // Squeezed to nothing, or seen from its edge.
    if (size < 1e-24f || slope == 0) return false;
    // From the origin to where the line crosses the plane. The cross products below split this
    // into shares of right and up, which are the object's own units even if it is scaled or
    // skewed.
    const glm::vec3 way = line.At(glm::dot(origin - line.origin, normal) / slope) - origin;
    return GetRect().Contains({glm::dot(glm::cross(way, up), normal) / size,
                               glm::dot(glm::cross(right, way), normal) / size});
}

void RectTransform::SetSize(const glm::vec2& size) {
    // From anchors that span a part of the parent the rest is added.
    SetSizeDelta(size - ParentRect().Size() * (m_anchorMax - m_anchorMin));
}

void RectTransform::SetAnchorMin(const glm::vec2& anchor) {
    m_anchorMin = anchor;
    MarkChanged();
}

void RectTransform::SetAnchorMax(const glm::vec2& anchor) {
    m_anchorMax = anchor;
    MarkChanged();
}

void RectTransform::SetPivot(const glm::vec2& pivot) {
    m_pivot = pivot;
    MarkChanged();
}

void RectTransform::SetAnchoredPosition(const glm::vec2& position) {
    m_anchored = position;
    MarkChanged();
}

void RectTransform::SetSizeDelta(const glm::vec2& delta) {
    m_sizeDelta = delta;
    MarkChanged();
}

void RectTransform::SetOffsetMin(const glm::vec2& offset) {
    const glm::vec2 moved = offset - GetOffsetMin();
    m_sizeDelta -= moved;
    // Keeps the upper right corner in place: moving the lower left by 10 with pivot 0.5 takes 10
    // off the size and shifts the pivot by 5.
    m_anchored += moved * (1.0f - m_pivot);
    MarkChanged();
}

void RectTransform::SetOffsetMax(const glm::vec2& offset) {
    const glm::vec2 moved = offset - GetOffsetMax();
    m_sizeDelta += moved;
    // Here the lower left corner stays, so the pivot moves by its own share of the growth.
    m_anchored += moved * m_pivot;
    MarkChanged();
}

}  // namespace engine
