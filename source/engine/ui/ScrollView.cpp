/*
 * Pointer events and Arrange both move the content through its anchored position. A drag is
 * measured from where it began; FindOverhang tells how far the content then lies beyond an edge,
 * and Rubber how much of that may show. Arrange estimates the speed while the finger is down, and
 * afterwards lets RunOn slow the content or spring it back. The vertical axis grows upwards. The
 * helpers use m_content unchecked, so their callers test it first.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Camera.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

// What is left of the speed after a second.
constexpr float SpeedKept = 0.135f;
// How long the way back from beyond an edge takes, roughly.
constexpr float SpringSeconds = 0.1f;
// Units for a step of the wheel.
constexpr float WheelStep = 60;

// Pulled beyond an edge, the content follows less and less.
float Rubber(float stretch, float room) {
    // The result stays below the room however far the pull goes: in a room of 400, a stretch of
    // 100 shows as about 48. The lower limit of 1 keeps a view without size from dividing by zero.
    return (1 - 1 / (std::abs(stretch) * 0.55f / std::max(room, 1.0f) + 1)) * room *
           (stretch < 0 ? -1.0f : 1.0f);
}

// A spring that doesn't swing over: moves the place towards zero.
void Spring(float& place, float& speed, float seconds) {
    const float rate = 2 / SpringSeconds;
    const float fade = std::exp(-rate * seconds);
    // This is the exact solution for a critically damped spring, not a step towards it, so long
    // frames can't make it swing or blow up. From 100 at rest, 0.1 seconds leave about 41.
    const float push = (speed + rate * place) * seconds;
    speed = (speed - rate * push) * fade;
    place = (place + push) * fade;
}

}  // namespace

void ScrollView::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("content", m_content);
    fields("horizontal", m_horizontal);
    fields("vertical", m_vertical);
    fields("elastic", m_elastic);
    fields("inertia", m_inertia);
}

void ScrollView::OnDisable() {
    // Later moves of the same finger are ignored until a new drag begins.
    m_isDragged = false;
    StopMovement();
}

// In the view's own units.
glm::vec2 ScrollView::PlaceOf(const PointerEvent& event) const {
    const glm::vec3 point(event.position, 0);
    return GetTransform().ToLocal(event.camera ? event.camera->ScreenToWorld(point) : point);
}

Rect ScrollView::GetContentRect() const {
    const Rect rect = m_content->GetRect();
    // Only two opposite corners are converted, so the rectangle is right as long as the content
    // isn't turned against the view.
    const glm::vec2 a = GetTransform().ToLocal(m_content->ToWorld({rect.Min(), 0}));
    const glm::vec2 b = GetTransform().ToLocal(m_content->ToWorld({rect.Max(), 0}));
    return {a.x, a.y, b.x - a.x, b.y - a.y};
}

// How far the content would have to go back after that move, to leave no bare strip. Content that
// is smaller than the view belongs to its upper left corner.
glm::vec2 ScrollView::FindOverhang(const glm::vec2& move) const {
    const Rect view = GetRectTransform().GetRect();
    Rect content = GetContentRect();
    content.x += move.x;
    content.y += move.y;
    glm::vec2 back{0};
    if (m_horizontal) {
        // With a view from 0 to 100 and content from 0 to 300, a move by 20 gives -20 and a move
        // by -250 gives 50. Smaller content takes the first branch wherever it lies, which pins it
        // to the left edge.
        if (content.Min().x > view.Min().x || content.width <= view.width)
            back.x = view.Min().x - content.Min().x;
        else if (content.Max().x < view.Max().x)
            back.x = view.Max().x - content.Max().x;
    }
    if (m_vertical) {
        if (content.Max().y < view.Max().y || content.height <= view.height)
            back.y = view.Max().y - content.Max().y;
        else if (content.Min().y > view.Min().y)
            back.y = view.Min().y - content.Min().y;
    }
    return back;
}

void ScrollView::MoveContent(const glm::vec2& place) {
    glm::vec2 allowed = m_content->GetAnchoredPosition();
    if (m_horizontal) allowed.x = place.x;
    if (m_vertical) allowed.y = place.y;
    if (allowed != m_content->GetAnchoredPosition()) m_content->SetAnchoredPosition(allowed);
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (!IsActive() || !m_content) return;
    StopMovement();
    m_isDragged = true;
    m_finger = event.finger;
    m_dragStart = PlaceOf(event);
    m_contentStart = m_lastPlace = m_content->GetAnchoredPosition();
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!m_isDragged || event.finger != m_finger || !m_content) return;
    // Counting from the start of the drag, not from the last event, keeps the rubber's loss from
    // adding up: the content returns to the finger when that comes back.
    glm::vec2 place = m_contentStart + PlaceOf(event) - m_dragStart;
    const glm::vec2 back = FindOverhang(place - m_content->GetAnchoredPosition());
    // First the content goes fully back to the edge; an elastic view then lets it out again by the
    // damped share.
    place += back;
    const glm::vec2 room = GetRectTransform().GetSize();
    if (m_elastic) place -= glm::vec2(Rubber(back.x, room.x), Rubber(back.y, room.y));
    MoveContent(place);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (m_isDragged && event.finger != m_finger) return;
    m_isDragged = false;
    // Only what is let go on the move runs on.
    if (event.delta == glm::vec2(0)) StopMovement();
}

void ScrollView::OnScroll(const PointerEvent& event) {
    if (!m_content) return;
    StopMovement();
    // A view that only scrolls sideways takes the common wheel for it.
    const glm::vec2 turn = m_vertical ? glm::vec2(event.wheel.x, -event.wheel.y)
                                      : glm::vec2(event.wheel.x + event.wheel.y, 0);
    const glm::vec2 place = m_content->GetAnchoredPosition() + turn * WheelStep;
    // The wheel stops hard at the edges, even in an elastic view. With 40 units left, a step of 60
    // overhangs by 20 and moves the content by 40.
    MoveContent(place + FindOverhang(turn * WheelStep));
}

void ScrollView::Arrange() {
    if (!m_content) return;
    // A long hitch counts as a tenth of a second, so the content doesn't leap after it.
    const float seconds = std::min(Clock::RealFrameTime(), 0.1f);
    const glm::vec2 place = m_content->GetAnchoredPosition();
    if (!m_isDragged) {
        RunOn(seconds);
    } else if (m_inertia && seconds > 0) {
        // The speed is smoothed over several frames, so that one uneven frame doesn't decide the
        // throw: at 60 frames a second each contributes a sixth.
        const float share = std::min(seconds * 10, 1.0f);
        m_velocity += ((place - m_lastPlace) / seconds - m_velocity) * share;
    }
    m_lastPlace = m_content->GetAnchoredPosition();
}

void ScrollView::RunOn(float seconds) {
    glm::vec2 back = FindOverhang({0, 0});
    if (m_velocity == glm::vec2(0) && back == glm::vec2(0)) return;
    glm::vec2 place = m_content->GetAnchoredPosition();
    for (const int axis : {0, 1}) {
        float& speed = m_velocity[axis];
        if (back[axis] != 0 && m_elastic) {
            // The spring works on the distance beyond the edge, which has the same direction as
            // the speed. A throw therefore carries on over the edge before it turns back.
            float away = -back[axis];
            Spring(away, speed, seconds);
            // The spring only approaches zero; without this cut the content would never come to
            // rest.
            if (std::abs(away) < 0.05f) away = speed = 0;
            place[axis] += back[axis] + away;
            back[axis] = 0;
            continue;
        }
        // The power makes the slowing independent of the frame rate.
        speed *= std::pow(SpeedKept, seconds);
        if (std::abs(speed) < 1 || !m_inertia) speed = 0;
        place[axis] += speed * seconds;
    }
    if (!m_elastic) {
        // Without elasticity the step is cut off at the edge, and the speed of that axis ends
        // there.
        const glm::vec2 stop = FindOverhang(place - m_content->GetAnchoredPosition());
        place += stop;
        for (const int axis : {0, 1})
            if (stop[axis] != 0) m_velocity[axis] = 0;
    }
    MoveContent(place);
}

glm::vec2 ScrollView::GetPosition() const {
    if (!m_content) return {0, 0};
    const Rect view = GetRectTransform().GetRect(), content = GetContentRect();
    const glm::vec2 hidden = content.Size() - view.Size(), way = view.Min() - content.Min();
    // Content that fits counts as being at the left and at the top, in line with where
    // FindOverhang puts it.
    return {hidden.x > 0 ? std::clamp(way.x / hidden.x, 0.0f, 1.0f) : 0,
            hidden.y > 0 ? std::clamp(way.y / hidden.y, 0.0f, 1.0f) : 1};
}

void ScrollView::MoveTo(int axis, float share) {
    if (!m_content) return;
    const Rect view = GetRectTransform().GetRect(), content = GetContentRect();
    const float hidden = content.Size()[axis] - view.Size()[axis];
    if (hidden <= 0) return;
    glm::vec2 place = m_content->GetAnchoredPosition();
    // Puts the content's lower end at hidden * share before the view's: with 200 units hidden, a
    // share of 0.5 places it 100 before. This bypasses MoveContent, so it also works on an axis
    // that the user can't scroll.
    place[axis] += view.Min()[axis] - content.Min()[axis] - hidden * share;
    m_velocity[axis] = 0;
    m_content->SetAnchoredPosition(place);
}

}  // namespace engine
