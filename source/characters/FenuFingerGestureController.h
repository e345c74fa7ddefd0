/*
 * Declares a view with one handler and one signal for each kind of gesture, all behind the same
 * gate, EnableGesture. The signals come from the injector, and the subscriptions are made in
 * AddListeners.
 */
#pragma once

#include "characters/GestureSignals.h"
#include "game/scenes/ScreenMaskControl.h"
#include "kernel/services/IModalityManager.h"
#include "presentation/views/GameView.h"

namespace game {

// Hands the fingers' gestures on to the scenes, as signals.
class FenuFingerGestureController : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    bool EnableGesture() const;

protected:
    void AddListeners() override;

private:
    // Only sets the flag. The handlers stay subscribed, so the next gesture after enabling passes
    // at once.
    void OnEnableGesture(bool enable) { m_enabled = enable; }
    void OnTap(const TapGesture& gesture);
    void OnDrag(const DragGesture& gesture);
    void OnTwoFingerDrag(const DragGesture& gesture);
    void OnPinch(const PinchGesture& gesture);
    void OnSwipe(const SwipeGesture& gesture);
    void OnDown(const FingerGesture& gesture);
    void OnUp(const FingerGesture& gesture);

    Ref<TapGestureSignal> m_tapSignal;
    Ref<DragGestureSignal> m_dragSignal;
    Ref<TwoFingerDragGestureSignal> m_twoFingerDragSignal;
    Ref<PinchGestureSignal> m_pinchSignal;
    Ref<SwipeGestureSignal> m_swipeSignal;
    Ref<DownEventSignal> m_downSignal;
    Ref<UpEventSignal> m_upSignal;
    Ref<EnableFingerGestureSignal> m_enableSignal;
    Ref<IModalityManager> m_modality;
    // May be null, and then it does not hold gestures back.
    Ref<ScreenMaskControl> m_ScreenMask;
    // True from the start, so gestures pass before the enable signal was ever sent.
    bool m_enabled = true;
};

}  // namespace game
