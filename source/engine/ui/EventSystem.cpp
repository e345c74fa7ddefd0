#include "engine/ui/EventSystem.h"

#include <algorithm>
#include <map>
#include <optional>
#include <vector>

#include <glm/geometric.hpp>

#include "engine/device/Application.h"
#include "engine/device/Guard.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/routine/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {
namespace {

// In seconds, for a finger beside another one that plays.
constexpr double LongestTap = 0.8;

// A finger on its way over the interface.
struct Pointer {
    PointerEvent event;
    // What has to stay for the press to go on, if there is anything, and what a click would go to.
    Ref<SceneObject> holder;
    bool isHeld = false;
    Ref<SceneObject> clicked;
    // Those who heard of the begin of the drag, and will hear of its end.
    std::vector<Ref<IEndDragHandler>> dragEnds;
    // What the finger is over: the hit object, then its parents.
    std::vector<Ref<SceneObject>> entered;
    bool isOver = false;  // does nothing more until it is lifted
    double since = 0;     // when it came down
};

struct State {
    std::optional<int> dragThreshold;
    std::map<int, Pointer> pointers;
    Ref<SceneObject> selected;
};

State& The() {
    static State state;
    return state;
}

template <class I>
bool Hears(const SceneObject& object) {
    if (!object.IsActive()) return false;
    for (const Ref<I>& handler : object.GetComponents<I>())
        if (handler.template As<Component>()->IsEnabled()) return true;
    return false;
}

// The object or its nearest parent that handles the event.
template <class I>
Ref<SceneObject> FindHandler(const Ref<SceneObject>& from) {
    if (!from) return nullptr;
    for (Transform* place = &from->GetTransform(); place; place = place->GetParent())
        if (Hears<I>(place->GetObject())) return &place->GetObject();
    return nullptr;
}

template <class I, class... A, class... B>
void Send(const Ref<SceneObject>& object, void (I::*operation)(A...), const B&... arguments) {
    if (!object) return;
    for (const Ref<I>& handler : object->GetComponents<I>()) {
        // One of them may have hidden or destroyed the next.
        const Ref<Component> component = handler.template As<Component>();
        if (component && component->IsActive())
            Guarded("handling a pointer event", [&] { ((*handler).*operation)(arguments...); });
    }
}

struct Catch {
    Ref<SceneObject> object;
    Ref<Camera> camera;
};

Catch Find(const glm::vec2& point) {
    for (Canvas* canvas : Canvas::FromTop())
        if (Graphic* graphic = canvas->Hit(point))
            return {&graphic->GetObject(), canvas->GetCamera()};
    return {};
}

// Tells what the finger has left and what it has come to. Parents of both hear nothing.
void Hover(Pointer& pointer, const Ref<SceneObject>& hit) {
    std::vector<Ref<SceneObject>> now;
    for (Transform* place = hit ? &hit->GetTransform() : nullptr; place; place = place->GetParent())
        now.push_back(&place->GetObject());
    const std::vector<Ref<SceneObject>> before = std::exchange(pointer.entered, now);
    const auto isIn = [](const auto& list, const Ref<SceneObject>& object) {
        return std::find(list.begin(), list.end(), object) != list.end();
    };
    for (const auto& object : before)
        if (object && !isIn(now, object))
            Send(object, &IPointerExitHandler::OnPointerExit, pointer.event);
    for (const auto& object : now)
        if (!isIn(before, object))
            Send(object, &IPointerEnterHandler::OnPointerEnter, pointer.event);
}

void LookUnder(Pointer& pointer) {
    const Catch found = Find(pointer.event.position);
    pointer.event.hit = found.object;
    if (!pointer.event.camera) pointer.event.camera = found.camera;
    Hover(pointer, found.object);
}

void Press(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    const Ref<SceneObject> hit = event.hit;
    EventSystem::Select(FindHandler<ISelectHandler>(hit));
    event.pressed = FindHandler<IPointerDownHandler>(hit);
    Send(event.pressed, &IPointerDownHandler::OnPointerDown, event);
    pointer.clicked = FindHandler<IPointerClickHandler>(hit);
    if (!event.pressed) event.pressed = pointer.clicked;
    event.dragged = FindHandler<IDragHandler>(hit);
    pointer.holder = event.pressed ? event.pressed : event.dragged;
    pointer.isHeld = !!pointer.holder;
}

void BeginDrag(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    if (!event.dragged || !Hears<IDragHandler>(*event.dragged)) return;
    if (glm::distance(event.position, event.pressPosition) <=
        static_cast<float>(EventSystem::GetDragThreshold()))
        return;
    event.isDragging = true;
    for (const auto& handler : event.dragged->GetComponents<IEndDragHandler>())
        if (handler.As<Component>()->IsEnabled()) pointer.dragEnds.push_back(handler);
    Send(event.dragged, &IBeginDragHandler::OnBeginDrag, event);
    // A button in a list that is dragged is no longer pressed.
    if (event.pressed == event.dragged) return;
    Send(event.pressed, &IPointerUpHandler::OnPointerUp, event);
    event.pressed = nullptr;
}

void Move(Pointer& pointer) {
    if (!pointer.event.isDragging) BeginDrag(pointer);
    if (pointer.event.isDragging) Send(pointer.event.dragged, &IDragHandler::OnDrag, pointer.event);
}

// Those who heard of the begin hear of the end, even when they have been hidden since.
void EndDrag(Pointer& pointer) {
    if (!std::exchange(pointer.event.isDragging, false)) return;
    for (const auto& handler : std::exchange(pointer.dragEnds, {}))
        if (handler)
            Guarded("handling the end of a drag", [&] { handler->OnEndDrag(pointer.event); });
}

void Lift(Pointer& pointer, bool isCancelled) {
    PointerEvent& event = pointer.event;
    Send(event.pressed, &IPointerUpHandler::OnPointerUp, event);
    if (!isCancelled) {
        if (event.isDragging)
            Send(FindHandler<IDropHandler>(event.hit), &IDropHandler::OnDrop, event);
        else if (pointer.clicked && FindHandler<IPointerClickHandler>(event.hit) == pointer.clicked)
            Send(pointer.clicked, &IPointerClickHandler::OnPointerClick, event);
    }
    EndDrag(pointer);
}

bool HasLostHolder(const Pointer& pointer) {
    return pointer.isHeld && (!pointer.holder || !pointer.holder->IsActive());
}

void Follow(const Touch& touch) {
    const PointerAt pointerAt(touch.position);
    Pointer& pointer = The().pointers[touch.finger];
    PointerEvent& event = pointer.event;
    if (touch.phase == TouchPhase::Began) {
        pointer = {};
        pointer.since = Clock::RealTime();
        event.finger = touch.finger;
        event.position = event.pressPosition = touch.position;
        LookUnder(pointer);
        return Press(pointer);
    }
    if (!pointer.isOver && HasLostHolder(pointer)) {
        EndDrag(pointer);
        Hover(pointer, nullptr);
        pointer.isOver = true;
    }
    if (!pointer.isOver) {
        // A finger that is lifted on the move keeps its last way, for what it has thrown.
        if (!touch.IsOver() || touch.delta != glm::vec2(0)) event.delta = touch.delta;
        event.position = touch.position;
        LookUnder(pointer);
        if (touch.delta != glm::vec2(0)) Move(pointer);
        if (touch.IsOver()) {
            // A thumb that lay there while the other hand played presses nothing when it leaves.
            const bool isThumb =
                touch.rests && !event.isDragging && Clock::RealTime() - pointer.since > LongestTap;
            Lift(pointer, isThumb || touch.phase == TouchPhase::Cancelled);
            Hover(pointer, nullptr);
        }
    }
    if (touch.IsOver()) The().pointers.erase(touch.finger);
}

void TurnWheel() {
    if (Input::Wheel() == glm::vec2(0)) return;
    PointerEvent event;
    event.position = Input::PointerPosition();
    event.wheel = Input::Wheel();
    const Catch found = Find(event.position);
    event.hit = found.object;
    event.camera = found.camera;
    Send(FindHandler<IScrollHandler>(found.object), &IScrollHandler::OnScroll, event);
}

void UpdateSelected() {
    static const std::pair<Key, glm::vec2> arrows[] = {
        {Key::Left, {-1, 0}}, {Key::Right, {1, 0}}, {Key::Up, {0, 1}}, {Key::Down, {0, -1}}};
    Send(The().selected, &ISelectHandler::OnUpdateSelected);
    for (const auto& [key, direction] : arrows)
        if (Input::IsPressed(key)) Send(The().selected, &ISelectHandler::OnMove, direction);
}

}  // namespace

int EventSystem::GetDragThreshold() {
    if (The().dragThreshold) return *The().dragThreshold;
    return static_cast<int>(Application::Pixels(0.5f));
}

void EventSystem::SetDragThreshold(int pixels) {
    The().dragThreshold = pixels;
}

Ref<SceneObject> EventSystem::Hit(const glm::vec2& point) {
    return Find(point).object;
}

bool EventSystem::IsPointerOver() {
    const auto& touches = Input::Touches();
    return std::any_of(touches.begin(), touches.end(),
                       [](const Touch& touch) { return !!Hit(touch.position); });
}

Ref<SceneObject> EventSystem::GetSelected() {
    return The().selected;
}

void EventSystem::Select(Ref<SceneObject> object) {
    if (The().selected == object) return;
    Send(std::exchange(The().selected, object), &ISelectHandler::OnDeselect);
    // The one that was left may have selected another.
    if (The().selected == object) Send(object, &ISelectHandler::OnSelect);
}

void EventSystem::Run() {
    for (const Touch& touch : std::vector<Touch>(Input::Touches())) {
        // What an earlier finger created has its first-frame hook before its first event.
        World::RunFirstFrames();
        Follow(touch);
    }
    TurnWheel();
    UpdateSelected();
}

void EventSystem::Reset() {
    The() = State();
}

}  // namespace engine
