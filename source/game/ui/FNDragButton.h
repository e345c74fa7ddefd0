#pragma once

#include "engine/ui/PointerEvent.h"
#include "game/audio/GameAudioType.h"
#include "game/ids/GameButtonID.h"
#include "presentation/views/GameView.h"

namespace game {

// A button that can also be dragged, and travels back to where it started. Only one can be held at
// a time; nothing else on the screen takes touches while it is dragged. Drags begin while the scene
// is played.
class FNDragButton : public GameView,
                     public IPointerDownHandler,
                     public IPointerUpHandler,
                     public IPointerClickHandler,
                     public IBeginDragHandler,
                     public IDragHandler,
                     public IEndDragHandler {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFirstFrame() override;
    // Hidden in the middle of a drag or on its way back, it is back at once.
    void OnDisable() override;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    // Lets go: the button returns.
    virtual void StopDrag();
    // Returns from wherever it is.
    void MoveBack();
    // Forgets which one is held.
    static void Clear() { m_CurDrag = nullptr; }

    GameButtonID ButtonID() const { return m_ButtonID; }

    inline static Ref<FNDragButton> m_CurDrag;

    Event<FNDragButton&> onClick;
    Event<FNDragButton&, bool> onPress;
    GameAudioType m_SoundType = GameAudioType::Button_Normal;
    // Where it is held, in its own units.
    glm::vec3 dragOffset{0};
    // Whether it travels back, or jumps.
    bool BackAnimation = true;
    bool m_UsePressAnim = true;
    bool InDrag = false;
    bool InMoveBack = false;

protected:
    virtual void OnButtonPress(bool press);
    virtual void OnButtonClick();
    virtual void OnFNDragStart(const PointerEvent& event);
    virtual void OnFNDragMove(const PointerEvent& event);
    virtual void OnFNDragEnd(const PointerEvent& event);
    // It is back in its place.
    virtual void MoveBackFinish() {}

    // Neither presses nor drags begin meanwhile.
    virtual bool IsBusy() const { return InDrag || InMoveBack; }
    // Returns to that place below its present parent from now on.
    void SetStart(const glm::vec3& localPosition);
    void UnlockTouch();

    GameButtonID m_ButtonID = GameButtonID::None;
    glm::vec3 _localScale{1};
    glm::vec3 startPos{0}, startLocalPos{0};
    Ref<Transform> m_StartParent;  // at the start
    int m_finger = -1;             // that holds it, or did last

private:
    static void TakeFromThumb();
    Routine TravelBack();
    glm::vec3 FindStart() const;
    void Arrive();
    void FinishReturn();

    bool m_holdsTouch = false;
    RoutineHandle m_return;
};

}  // namespace game
