#pragma once

#include "core/Namespace.h"
#include "engine/input/Gestures.h"
#include "engine/ioc/Signal.h"

namespace game {

// What fingers do beside the interface, as long as gestures are on, no popup is open and the touch
// of the screen isn't locked.
class TapGestureSignal : public Signal<TapGesture> {};
class DragGestureSignal : public Signal<DragGesture> {};
class TwoFingerDragGestureSignal : public Signal<DragGesture> {};
class PinchGestureSignal : public Signal<PinchGesture> {};
class SwipeGestureSignal : public Signal<SwipeGesture> {};
class DownEventSignal : public Signal<FingerGesture> {};
class UpEventSignal : public Signal<FingerGesture> {};
// Switches gestures on or off.
class EnableFingerGestureSignal : public Signal<bool> {};

}  // namespace game
