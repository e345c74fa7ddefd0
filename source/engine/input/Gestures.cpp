/*
 * Turns the touches of each Run into taps, long presses, drags, pinches and swipes, and tells the
 * listeners. One shared State remembers which fingers act, where they started and were last, and
 * the one action recognised for them. While the set of fingers stays the same, Follow recognises
 * and reports their action; when it changes, Lift judges fingers that ended, and StartAnew closes
 * the action and measures afresh. The order of steps in Run matters, since each one reads what the
 * one before left in the State.
 */
#include "engine/input/Gestures.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include <glm/geometric.hpp>

#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

// Distances in centimetres of the screen, times in seconds.
constexpr float DragDistance = 0.2f;
constexpr float PinchDistance = 0.2f;
constexpr float SwipeDistance = 1.5f;
constexpr double TapTime = 0.8;  // held longer, it is a long press
constexpr double SwipeTime = 0.4;

// Of the first two fingers.
using Places = std::array<glm::vec2, 2>;

// One at a time. What is recognised first stays until the fingers change, so a pinch doesn't turn
// into a drag under the same two fingers.
enum class Action { None, Drag, DragByTwo, Pinch };

struct State {
    Event<const TapGesture&> tapped, longPressed;
    Event<const DragGesture&> dragged, draggedByTwo;
    Event<const PinchGesture&> pinched;
    Event<const SwipeGesture&> swiped;
    Event<const FingerGesture&> fingerDown, fingerUp;

    Action action = Action::None;
    // Who acts; where the first two were when that began, and at the last update.
    std::vector<int> fingers;
    Places start{}, last{};
    double startTime = 0;
    // A press that may still become a tap: one finger alone that hasn't moved.
    bool isStill = false;
};

State& The() {
    static State state;
    return state;
}

template <class G>
void Tell(Event<const G&>& event, const G& gesture) {
    const PointerAt pointerAt(gesture.position);
    event.Invoke(gesture);
}

glm::vec2 Middle(const Places& places, std::size_t count) {
    return count == 2 ? (places[0] + places[1]) * 0.5f : places[0];
}

// The first report measures from the start and later ones from the last places, so the way made
// before recognition isn't lost. A finger that starts at x = 100 and is recognised at 125 reports
// 25, then 5 when it reaches 130; all the steps add up to the whole way.
void Report(GesturePhase phase, const Places& places) {
    State& state = The();
    const auto& since = phase == GesturePhase::Started ? state.start : state.last;
    if (state.action == Action::Pinch) {
        const float gap = glm::distance(places[0], places[1]);
        const PinchGesture pinch{phase, Middle(places, 2), gap - glm::distance(since[0], since[1]),
                                 gap};
        return Tell(state.pinched, pinch);
    }
    const std::size_t count = state.action == Action::DragByTwo ? 2 : 1;
    const glm::vec2 position = Middle(places, count);
    const DragGesture drag{phase, position, position - Middle(since, count),
                           Middle(state.start, count)};
    Tell(count == 2 ? state.draggedByTwo : state.dragged, drag);
}

// Two fingers pinch when their gap changes at least as much as their middle moves. From 0 and 100,
// one finger going to 130 changes the gap by 30 and moves the middle by 15: a pinch, if 30 is
// beyond the distance. Both going 40 to the right leave the gap alone: a drag by two. Three or
// more fingers do nothing here.
Action Recognise(const Places& places) {
    const State& state = The();
    if (state.fingers.size() == 1)
        return glm::distance(places[0], state.start[0]) > Application::Pixels(DragDistance)
                   ? Action::Drag
                   : Action::None;
    if (state.fingers.size() != 2) return Action::None;
    const float gap = glm::distance(places[0], places[1]);
    const float change = std::abs(gap - glm::distance(state.start[0], state.start[1]));
    const float way = glm::distance(Middle(places, 2), Middle(state.start, 2));
    if (change > Application::Pixels(PinchDistance) && change >= way) return Action::Pinch;
    return way > Application::Pixels(DragDistance) ? Action::DragByTwo : Action::None;
}

void EndAction() {
    State& state = The();
    // Before the action is cleared, since Report chooses the event by it. The last places are
    // compared with themselves, so the end reports no further movement.
    if (state.action != Action::None) Report(GesturePhase::Ended, state.last);
    state.action = Action::None;
}

bool Has(const std::vector<int>& fingers, const Touch& touch) {
    return std::find(fingers.begin(), fingers.end(), touch.finger) != fingers.end();
}

// Of the first two.
Places PlacesOf(const std::vector<int>& fingers, const std::vector<Touch>& touches) {
    // Filled in the order of the touches. With one finger the second place keeps its initial
    // value, so comparing Places notices only the finger that is there.
    Places places{};
    std::size_t count = 0;
    for (const Touch& touch : touches)
        if (count < places.size() && Has(fingers, touch)) places[count++] = touch.position;
    return places;
}

// Fingers came or went: what they did together is over, and something new may begin.
void StartAnew(std::vector<int> fingers, const std::vector<Touch>& touches) {
    State& state = The();
    // First of all, because the end is still reported with the start and last places of the old
    // fingers.
    EndAction();
    // A finger left over when another was lifted began earlier, so it can't become a tap or a long
    // press.
    state.isStill =
        fingers.size() == 1 && std::any_of(touches.begin(), touches.end(), [&](const Touch& touch) {
            return touch.phase == TouchPhase::Began && Has(fingers, touch);
        });
    state.start = state.last = PlacesOf(fingers, touches);
    state.startTime = Clock::RealTime();
    state.fingers = std::move(fingers);
}

// The fingers have moved, or just stay where they are.
void Follow(const Places& places) {
    State& state = The();
    if (state.fingers.empty()) return;
    // Movement too short to be recognised only updates the last places: the press stays still and
    // may yet be a tap.
    if (places != state.last) {
        const bool isNew = state.action == Action::None;
        if (isNew) state.action = Recognise(places);
        if (state.action != Action::None) {
            state.isStill = false;
            Report(isNew ? GesturePhase::Started : GesturePhase::Updated, places);
        }
        state.last = places;
    }
    // Clearing isStill makes the long press come once, and keeps the lifting that follows from
    // being a tap as well.
    if (state.isStill && Clock::RealTime() - state.startTime > TapTime) {
        state.isStill = false;
        Tell(state.longPressed, {places[0]});
    }
}

// Needs the State as it was before StartAnew, which resets the time, the action and isStill. A
// finger that goes 2 cm in 0.3 seconds is a drag and a swipe: listeners hear Swiped first, then
// the drag's end from StartAnew. After 0.5 seconds the same way is only a drag.
void Lift(const Touch& touch) {
    State& state = The();
    const double time = Clock::RealTime() - state.startTime;
    if (state.fingers.size() != 1) return;
    if (state.isStill) Tell(state.tapped, {touch.position});
    if (state.action == Action::Drag && time <= SwipeTime &&
        glm::distance(touch.position, touch.start) >= Application::Pixels(SwipeDistance))
        Tell(state.swiped, {touch.start, touch.position});
}

}  // namespace

Event<const TapGesture&>& Gestures::Tapped() {
    return The().tapped;
}
Event<const TapGesture&>& Gestures::LongPressed() {
    return The().longPressed;
}
Event<const DragGesture&>& Gestures::Dragged() {
    return The().dragged;
}
Event<const DragGesture&>& Gestures::DraggedByTwo() {
    return The().draggedByTwo;
}
Event<const PinchGesture&>& Gestures::Pinched() {
    return The().pinched;
}
Event<const SwipeGesture&>& Gestures::Swiped() {
    return The().swiped;
}
Event<const FingerGesture&>& Gestures::FingerDown() {
    return The().fingerDown;
}
Event<const FingerGesture&>& Gestures::FingerUp() {
    return The().fingerUp;
}

void Gestures::Run() {
    State& state = The();
    // A copy: a listener may switch multi-touch off.
    const std::vector<Touch> touches = Input::Touches();
    for (const Touch& touch : touches)
        if (touch.phase == TouchPhase::Began)
            Tell(state.fingerDown, {touch.finger, touch.position});

    // First what the fingers did that were there, the last way of a lifted one included.
    Follow(PlacesOf(state.fingers, touches));
    // Fingers that are over or rest don't act, so one that begins to rest changes the set just as
    // a lifted one does.
    std::vector<int> acting;
    for (const Touch& touch : touches)
        if (!touch.IsOver() && !touch.rests) acting.push_back(touch.finger);
    if (acting != state.fingers) {
        // A touch that is over in another phase than Ended brings no tap or swipe, though its
        // finger leaves the set and its action still ends.
        for (const Touch& touch : touches)
            if (touch.phase == TouchPhase::Ended && Has(state.fingers, touch)) Lift(touch);
        StartAnew(std::move(acting), touches);
    }
    // Last, so whoever hears that a finger is up has already been told of its tap, its swipe or
    // the end of its drag.
    for (const Touch& touch : touches)
        if (touch.IsOver()) Tell(state.fingerUp, {touch.finger, touch.position});
}

// Puts a fresh State in place: listeners go too, and an action under way stops without reporting
// its end.
void Gestures::Reset() {
    The() = State();
}

}  // namespace engine
