/*
 * Turns touches into one swipe event without arguments, looked for once per frame. On iOS and
 * Android a touch is judged when it ends, by the way from its start to its last position.
 * Elsewhere the front touch is followed from press to release, and the swipe is told as soon as it
 * has gone further than dragThreshold. Both paths meet in OnSwipeDetected, which invokes the
 * event.
 */
#include "presentation/input/GestureController.h"

#include <fmt/format.h>

#include <glm/geometric.hpp>

#include "engine/device/Console.h"
#include "engine/input/Input.h"
#include "engine/object/Fields.h"
#include "presentation/input/TouchUtils.h"

namespace game {

void GestureController::Describe(Fields& fields) {
    View::Describe(fields);
    fields("dragThreshold", dragThreshold);
}

void GestureController::OnEnable() {
    // Forgets a press that was under way when the view was last active, so a touch still held
    // counts as a new one.
    _isDrag = false;
    _isMouseDown = false;
}

void GestureController::UpdateInput() {
    if (TouchUtils::IsTouchPlatform())
        UpdateTouches();
    else
        UpdateMouse();
}

void GestureController::UpdateMouse() {
    const std::vector<Touch>& touches = Input::Touches();
    // Without a live touch this branch runs every frame, so OnTouchEnd has to bear calls with no
    // press before them.
    if (touches.empty() || touches.front().IsOver()) {
        _isMouseDown = false;
        OnTouchEnd(Input::PointerPosition());
    } else if (_isMouseDown) {
        OnTouchMove(touches.front().position);
    } else {
        _isMouseDown = true;
        OnTouchBegin(touches.front().start);
    }
}

void GestureController::UpdateTouches() {
    // The copy keeps the loop valid if a swipe listener causes the list of touches to change.
    for (const Touch& touch : std::vector<Touch>(Input::Touches())) {
        if (touch.phase != TouchPhase::Ended) continue;
        Console::Log(fmt::format("Last touch pos: ({}, {}) , first touch pos: ({}, {})",
                                 touch.position.x, touch.position.y, touch.start.x, touch.start.y));
        const glm::vec2 way = glm::abs(touch.position - touch.start);
        // Each axis is measured by itself: with a threshold of 10, a way of (8, 8) is no swipe
        // here, while its length of about 11.3 would begin a drag in OnTouchMove.
        if (way.x <= dragThreshold && way.y <= dragThreshold) continue;
        Console::Log("Gesture Controller : Swipe Detected");
        OnSwipeDetected();
    }
}

void GestureController::OnTouchMove(const glm::vec2& position) {
    // _isDrag stays set until the release, so one press gives one swipe at most.
    if (_isDrag || glm::distance(_firstTouchPos, position) <= dragThreshold) return;
    _isDrag = true;
    OnBeginDrag();
}

void GestureController::OnTouchEnd(const glm::vec2&) {
    _isDrag = false;
}

void GestureController::OnBeginDrag() {
    Console::Log("GestureController.OnBeginDrag");
    OnSwipeDetected();
}

void GestureController::OnSwipeDetected() {
    Console::Log("Swipe detected");
    m_onSwipeEvent.Invoke();
}

}  // namespace game
