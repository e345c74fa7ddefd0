/*
 * Tests lines in the world's X and Y against flat polygons, and keeps a list of the enabled ones
 * apart from that of Collider. Each cast works out the corners anew, so the shape follows its
 * object. One pass over the edges finds both the nearest crossing and whether the line begins
 * inside.
 */
#include "engine/physics/PolygonCollider2D.h"

#include "engine/ui/RectTransform.h"

namespace engine {
namespace {

std::vector<PolygonCollider2D*>& Shapes() {
    static std::vector<PolygonCollider2D*> shapes;
    return shapes;
}

// Zero when the two are parallel.
float Cross(const glm::vec2& a, const glm::vec2& b) {
    return a.x * b.y - a.y * b.x;
}

}  // namespace

void PolygonCollider2D::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("points", m_points);
}

void PolygonCollider2D::OnEnable() {
    Shapes().push_back(this);
}

void PolygonCollider2D::OnDisable() {
    std::erase(Shapes(), this);
}

const std::vector<PolygonCollider2D*>& PolygonCollider2D::Active() {
    return Shapes();
}

std::vector<glm::vec2> PolygonCollider2D::Corners() const {
    std::vector<glm::vec2> corners = m_points;
    const auto* rectangle = dynamic_cast<const RectTransform*>(&GetTransform());
    if (corners.empty() && rectangle) {
        const Rect rect = rectangle->GetRect();
        // In order around the outline, as Cast joins each corner to the next and the last to the
        // first.
        corners = {rect.Min(), {rect.x, rect.Max().y}, rect.Max(), {rect.Max().x, rect.y}};
    }
    // The world's Z is dropped here.
    for (glm::vec2& corner : corners) corner = GetTransform().ToWorld(glm::vec3(corner, 0));
    return corners;
}

std::optional<float> PolygonCollider2D::Cast(const glm::vec2& from, const glm::vec2& to) const {
    const std::vector<glm::vec2> corners = Corners();
    const glm::vec2 way = to - from;
    std::optional<float> nearest;
    bool isInside = false;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const glm::vec2 &a = corners[i], &b = corners[(i + 1) % corners.size()];
        // Counts the edges to the right of the line's begin.
        if ((a.y > from.y) != (b.y > from.y) &&
            from.x < a.x + (b.x - a.x) * (from.y - a.y) / (b.y - a.y))
            isInside = !isInside;
        const glm::vec2 edge = b - a;
        const float turn = Cross(way, edge);
        if (turn == 0) continue;
        // Solves from + way * share = a + edge * along. For a line from (0, 0) to (4, 0) and an
        // edge from (2, -1) to (2, 1), turn is 8 and both are 0.5.
        const float share = Cross(a - from, edge) / turn, along = Cross(a - from, way) / turn;
        if (share >= 0 && share <= 1 && along >= 0 && along <= 1 && share < nearest.value_or(2))
            nearest = share;
    }
    // An odd number of edges to the right means inside, which outranks any crossing. Without
    // corners the result is empty.
    return isInside ? 0 : nearest;
}

}  // namespace engine
