/*
 * Carries a button from press to return. OnPointerDown claims the shared m_CurDrag and notes
 * finger and start; drag events then move the button, and StopDrag leads through MoveBack to
 * FinishReturn, which puts it in place, gives touches back and calls MoveBackFinish. InDrag and
 * InMoveBack mark the two stages and hold off new presses through IsBusy. The start is kept as a
 * local and a world position, since the parent may change on the way.
 */
#include "game/ui/FNDragButton.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "engine/input/Input.h"
#include "engine/routine/Routine.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNTool.h"

namespace game {
namespace {

constexpr float PressedScale = 1.1f;
// Units of the world a second.
constexpr float BackSpeed = 30;

bool IsPlaying() {
    return GameMainController::SceneStaus() == SceneStatus::Play;
}

bool Rests(int finger) {
    const std::vector<Touch>& touches = Input::Touches();
    return std::any_of(touches.begin(), touches.end(),
                       [&](const Touch& touch) { return touch.finger == finger && touch.rests; });
}

}  // namespace

void FNDragButton::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_SoundType", m_SoundType);
    fields("m_ButtonID", m_ButtonID);
    fields("dragOffset", dragOffset);
    fields("BackAnimation", BackAnimation);
    fields("m_UsePressAnim", m_UsePressAnim);
}

void FNDragButton::OnCreate() {
    GameView::OnCreate();
    _localScale = GetTransform().GetLocalScale();
}

void FNDragButton::OnFirstFrame() {
    GameView::OnFirstFrame();
    SetStart(GetTransform().GetLocalPosition());
}

void FNDragButton::OnDisable() {
    GameView::OnDisable();
    if (m_CurDrag == this) {
        Clear();
        GetTransform().SetLocalScale(_localScale);
    }
    if (!InDrag && !InMoveBack) return;
    // Ends the return under way before the button is placed, so that no routine or movement still
    // acts on it after Arrive.
    StopRoutine(m_return);
    FNAction::Stop(GetObject());
    Arrive();
    // A subclass may have given touches back during the drag; m_holdsTouch is false then, and they
    // aren't switched on a second time.
    if (m_holdsTouch) UnlockTouch();
    if (IsAlive()) MoveBackFinish();
}

// The thumb of a hand that holds the device often lies on a list. It keeps nothing from the fingers
// that play.
void FNDragButton::TakeFromThumb() {
    // Clear empties m_CurDrag, so this copy is needed to shrink the button afterwards.
    const Ref<FNDragButton> held = m_CurDrag;
    // Only a press that hasn't become a drag gives way, and only if its finger is resting.
    if (!held || held->InDrag || !Rests(held->m_finger)) return;
    Clear();
    held->GetTransform().SetLocalScale(held->_localScale);
    held->OnButtonPress(false);
}

void FNDragButton::OnPointerDown(const PointerEvent& event) {
    if (IsBusy()) return;
    TakeFromThumb();
    if (m_CurDrag) return;
    m_CurDrag = this;
    m_finger = event.finger;
    // Taken again at each press, so the button returns to where it lay when touched, not where it
    // lay on the first frame.
    SetStart(GetTransform().GetLocalPosition());
    if (IsPlaying()) OnButtonPress(true);
}

void FNDragButton::OnPointerUp(const PointerEvent& event) {
    // A second finger on the held button does nothing.
    if (m_CurDrag == this && event.finger != m_finger) return;
    GetTransform().SetLocalScale(_localScale);
    if (m_CurDrag != this) return;
    Clear();
    OnButtonPress(false);
}

void FNDragButton::OnPointerClick(const PointerEvent&) {
    if (IsPlaying()) OnButtonClick();
}

void FNDragButton::OnBeginDrag(const PointerEvent& event) {
    if (m_CurDrag == this && event.finger == m_finger && IsPlaying()) OnFNDragStart(event);
}

void FNDragButton::OnDrag(const PointerEvent& event) {
    if (m_CurDrag == this && event.finger == m_finger) OnFNDragMove(event);
}

void FNDragButton::OnEndDrag(const PointerEvent& event) {
    if (event.finger == m_finger) OnFNDragEnd(event);
}

void FNDragButton::OnButtonPress(bool press) {
    if (IsBusy()) return;
    if (m_UsePressAnim) GetTransform().SetLocalScale(_localScale * (press ? PressedScale : 1));
    onPress.Invoke(*this, press);
}

void FNDragButton::OnButtonClick() {
    // Dropped during a drag or while another button is held. With none held, as after OnPointerUp,
    // the click counts.
    if (InDrag || (m_CurDrag && m_CurDrag != this)) return;
    FNSound::Play(m_SoundType);
    onClick.Invoke(*this);
}

void FNDragButton::OnFNDragStart(const PointerEvent&) {
    if (IsBusy()) return;
    InDrag = true;
    m_holdsTouch = true;
    if (const auto controller = GameMainController::Instance()) controller->SetTouchEnable(false);
    // Only subclasses hear of this: the button stays large until it is let go.
    OnButtonPress(false);
}

void FNDragButton::OnFNDragMove(const PointerEvent& event) {
    if (!InDrag || InMoveBack) return;
    Transform& place = GetTransform();
    // The origin goes to the finger first, because dragOffset is in the button's own units and is
    // converted from there. With offset (0, -2, 0), scale 1 and no rotation, the button ends 2
    // units below the finger.
    place.SetPosition(FNTool::GetScreenToUIWorldPos({event.position, 0}));
    place.SetPosition(place.ToWorld(dragOffset));
}

void FNDragButton::OnFNDragEnd(const PointerEvent&) {
    StopDrag();
}

void FNDragButton::StopDrag() {
    if (!InDrag || InMoveBack) return;
    InDrag = false;
    MoveBack();
}

void FNDragButton::MoveBack() {
    StopRoutine(m_return);
    // A hidden one can't travel.
    if (!IsActive()) return FinishReturn();
    InMoveBack = true;
    m_return = StartRoutine(TravelBack());
}

Routine FNDragButton::TravelBack() {
    const float way = glm::distance(GetTransform().GetPosition(), startPos);
    if (BackAnimation && way > 0) {
        // Speed is constant, whatever the distance: 15 units take 15 / 30 = 0.5 seconds. The
        // routine waits just as long, then Arrive sets the exact place.
        const float seconds = way / BackSpeed;
        FNAction::MoveLocal(GetObject(), FindStart(), seconds, Ease::Linear);
        co_yield Seconds(seconds);
    }
    FinishReturn();
}

void FNDragButton::FinishReturn() {
    // Comes first, so that MoveBackFinish finds the button idle and in its place.
    Arrive();
    UnlockTouch();
    MoveBackFinish();
}

void FNDragButton::Arrive() {
    InDrag = InMoveBack = false;
    GetTransform().SetLocalPosition(FindStart());
}

void FNDragButton::SetStart(const glm::vec3& localPosition) {
    m_StartParent = GetTransform().GetParent();
    startLocalPos = localPosition;
    startPos = m_StartParent ? m_StartParent->ToWorld(localPosition) : localPosition;
}

// Its parent may have moved since, as lists do; and a lifted button has another one.
glm::vec3 FNDragButton::FindStart() const {
    const Transform* parent = GetTransform().GetParent();
    // Below the same parent the local place still holds. Below another, the world place is
    // converted: (5, 0, 0) under an unscaled, unrotated parent at (2, 0, 0) becomes (3, 0, 0).
    if (m_StartParent == parent || !parent) return startLocalPos;
    return parent->ToLocal(startPos);
}

void FNDragButton::UnlockTouch() {
    m_holdsTouch = false;
    if (const auto controller = GameMainController::Instance()) controller->SetTouchEnable(true);
}

}  // namespace game
