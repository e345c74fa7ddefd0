/*
 * Stands between the static gesture events and the injected signals that scenes listen to.
 * AddListeners subscribes one handler to each event, and each handler passes its gesture on
 * unchanged if EnableGesture allows it at that moment. Gestures that arrive while it does not are
 * dropped, not kept for later.
 */
#include "characters/FenuFingerGestureController.h"

#include "engine/ioc/Injector.h"

namespace game {

void FenuFingerGestureController::Describe(Fields& fields) {
    GameView::Describe(fields);
    // The mask comes from the object's description, unlike the modality manager, which is
    // injected.
    fields("m_ScreenMask", m_ScreenMask);
}

void FenuFingerGestureController::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_tapSignal);
    injector(m_dragSignal);
    injector(m_twoFingerDragSignal);
    injector(m_pinchSignal);
    injector(m_swipeSignal);
    injector(m_downSignal);
    injector(m_upSignal);
    injector(m_enableSignal);
    injector(m_modality);
}

void FenuFingerGestureController::AddListeners() {
    // The signal is used without a check, so Inject must have filled it before.
    m_enableSignal->AddListener(this, &FenuFingerGestureController::OnEnableGesture);
    // These end with this object.
    Gestures::Tapped().Add(this, &FenuFingerGestureController::OnTap);
    Gestures::Dragged().Add(this, &FenuFingerGestureController::OnDrag);
    Gestures::DraggedByTwo().Add(this, &FenuFingerGestureController::OnTwoFingerDrag);
    Gestures::Pinched().Add(this, &FenuFingerGestureController::OnPinch);
    Gestures::Swiped().Add(this, &FenuFingerGestureController::OnSwipe);
    Gestures::FingerDown().Add(this, &FenuFingerGestureController::OnDown);
    Gestures::FingerUp().Add(this, &FenuFingerGestureController::OnUp);
}

// SetFingerEnable of the game's controller hides this object.
bool FenuFingerGestureController::EnableGesture() const {
    // All four conditions must hold: the flag from the enable signal, an active object, no modal
    // and no mask. A manager or mask that is null blocks nothing.
    return m_enabled && IsActive() && !(m_modality && m_modality->IsModalPresent()) &&
           !(m_ScreenMask && m_ScreenMask->IsMaskPresent());
}

void FenuFingerGestureController::OnTap(const TapGesture& gesture) {
    if (EnableGesture()) m_tapSignal->Dispatch(gesture);
}

void FenuFingerGestureController::OnDrag(const DragGesture& gesture) {
    if (EnableGesture()) m_dragSignal->Dispatch(gesture);
}

void FenuFingerGestureController::OnTwoFingerDrag(const DragGesture& gesture) {
    // One and two fingers share the gesture type, so only the signal tells a listener which it
    // was.
    if (EnableGesture()) m_twoFingerDragSignal->Dispatch(gesture);
}

void FenuFingerGestureController::OnPinch(const PinchGesture& gesture) {
    if (EnableGesture()) m_pinchSignal->Dispatch(gesture);
}

void FenuFingerGestureController::OnSwipe(const SwipeGesture& gesture) {
    if (EnableGesture()) m_swipeSignal->Dispatch(gesture);
}

void FenuFingerGestureController::OnDown(const FingerGesture& gesture) {
    if (EnableGesture()) m_downSignal->Dispatch(gesture);
}

void FenuFingerGestureController::OnUp(const FingerGesture& gesture) {
    // Asked anew here, so a finger that went down before a modal opened and is lifted under it
    // gives a down signal without an up signal.
    if (EnableGesture()) m_upSignal->Dispatch(gesture);
}

}  // namespace game
