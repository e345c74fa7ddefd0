/*
 * Turns a finger's drag into either a scroll of the list or a move of the entry itself.
 * OnFNDragStart notes where the entry hangs, the first moves let Decide choose, and from then on
 * events go to the list's scroll rect or to the base button. PullOut hangs the entry under the
 * drag root, and Drop leaves it there, puts it back or inserts it anew. m_isCarried keeps the
 * choice until the drag ends, while InDrag, InMoveBack and m_EnableDrag hold off events that come
 * at the wrong time.
 */
#include "game/lists/FNScrollDragButton.h"

#include <cmath>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/routine/Routine.h"
#include "game/lists/FNScrollControl.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNCollider.h"

namespace game {
namespace {

// In pixels, squared.
constexpr float MinOffset = 2;
// From the horizontal, in degrees: what is steeper counts as vertical.
constexpr float MaxAngel = 45;
constexpr float CoolDownSeconds = 0.5f;

// Entries that nobody gave a way leave the list across its own.
DragMoveType Across(const FNScrollControl& list) {
    // A list that scrolls vertically gives Horizontal. Both comes back where no single way is
    // across: IsScrolling is false, or the list goes both ways.
    if (!list.IsScrolling() || list.DragType() == DragMoveType::Both) return DragMoveType::Both;
    return list.DragType() == DragMoveType::Horizontal ? DragMoveType::Vertical
                                                       : DragMoveType::Horizontal;
}

}  // namespace

void FNScrollDragButton::Describe(Fields& fields) {
    FNDragButton::Describe(fields);
    fields("m_DefaultDragType", m_DefaultDragType);
    fields("m_ScrollView", m_ScrollView);
    fields("m_EnableMove", m_EnableMove);
    fields("m_EnableSetPos", m_EnableSetPos);
    fields("AutoBack", AutoBack);
}

void FNScrollDragButton::OnCreate() {
    FNDragButton::OnCreate();
    FindList();
}

void FNScrollDragButton::OnFirstFrame() {
    FNDragButton::OnFirstFrame();
    FindList();
}

void FNScrollDragButton::FindList() {
    if (!m_ScrollView) m_ScrollView = GetComponentInParent<FNScrollControl>();
}

void FNScrollDragButton::OnDisable() {
    if (InDrag && m_ScrollView) {
        m_ScrollView->InDrag = false;
        PointerEvent event;
        event.finger = m_finger;
        if (m_isCarried)
            PutBack();
        else
            m_ScrollView->ScrollRect()->OnEndDrag(event);
    }
    FNDragButton::OnDisable();
    if (std::exchange(m_isCarried, false) && m_ScrollView) m_ScrollView->UpdateGrid(false);
    CurMoveType = DragMoveType::Both;
    // Ends the cool-down, so that an entry hidden in the middle of it doesn't stay locked.
    m_EnableDrag = true;
}

// A second tap on an entry often takes off what the first one put on.
void FNScrollDragButton::OnPointerClick(const PointerEvent& event) {
    if (!m_taps.IsSecond()) FNDragButton::OnPointerClick(event);
}

bool FNScrollDragButton::IsInGird() const {
    return m_ScrollView && GetTransform().GetParent() == &m_ScrollView->GridGroup()->GetTransform();
}

bool FNScrollDragButton::IsOutFrame() const {
    return m_ScrollView && FNCollider::IsTouchCollider(GameMainController::UICamera(),
                                                       *m_ScrollView->Collider(), m_pointer);
}

bool FNScrollDragButton::EnableBack() const {
    return !m_ScrollView->Enable_Stay_Outside || IsOutFrame();
}

DragMoveType FNScrollDragButton::GetMoveType(const glm::vec2& start, const glm::vec2& end) const {
    if (m_DefaultDragType == DragMoveType::Both || Drag_Start_Outside) return m_DefaultDragType;
    const glm::vec2 way = glm::abs(end - start);
    // A way of (1, 1) gives 2 and is still too short; (2, 0) gives 4 and counts. With absolute
    // values the angle lies between 0 and 90: (10, 5) makes about 27 and is horizontal, (5, 10)
    // about 63 and is vertical.
    if (glm::dot(way, way) <= MinOffset) return DragMoveType::None;
    const float angle = glm::degrees(std::atan2(way.y, way.x));
    return angle <= MaxAngel ? DragMoveType::Horizontal : DragMoveType::Vertical;
}

void FNScrollDragButton::OnFNDragStart(const PointerEvent& event) {
    if (IsBusy() || !m_ScrollView) return;
    FNDragButton::OnFNDragStart(event);
    // The answer stays in the field, so once it is a single way later drags don't ask the list
    // again.
    if (m_DefaultDragType == DragMoveType::Both) m_DefaultDragType = Across(*m_ScrollView);
    m_ScrollView->InDrag = true;
    CurMoveType = DragMoveType::None;
    m_isCarried = false;
    m_pointer = event.position;
    // The way since the press tells where a finger goes. Its last step alone may be a tremble.
    DragStartPos = event.pressPosition;
    // This and Drag_Start_Outside must be read before PullOut changes the parent; Drop relies on
    // both.
    startSiblingIndex = GetTransform().GetSiblingIndex();
    Drag_Start_Outside = !IsInGird();
    m_ScrollView->StopMove();
    // With moving switched off there is nothing to decide, so the list gets its begin at once
    // rather than from Decide.
    if (!m_EnableMove) m_ScrollView->ScrollRect()->OnBeginDrag(event);
}

void FNScrollDragButton::OnFNDragMove(const PointerEvent& event) {
    if (!InDrag || InMoveBack || !m_ScrollView) return;
    m_pointer = event.position;
    if (m_EnableMove && CurMoveType == DragMoveType::None) Decide(event);
    if (m_isCarried) {
        if (m_EnableSetPos) FNDragButton::OnFNDragMove(event);
    } else if (!m_EnableMove || CurMoveType != DragMoveType::None) {
        m_ScrollView->ScrollRect()->OnDrag(event);
    }
}

// Once and for all of the drag. Where the list and the entry go the same way, the list does.
void FNScrollDragButton::Decide(const PointerEvent& event) {
    CurMoveType = GetMoveType(DragStartPos, event.position);
    if (CurMoveType == DragMoveType::None) return;
    // On a vertical list with a horizontal default, a sideways move pulls the entry out and an
    // upward one scrolls. A default that is still Both pulls it out at the first move if the list
    // doesn't scroll.
    const bool isListsWay = m_ScrollView->IsScrolling() && CurMoveType == m_ScrollView->DragType();
    if (Drag_Start_Outside || (CurMoveType == m_DefaultDragType && !isListsWay))
        PullOut();
    else
        m_ScrollView->ScrollRect()->OnBeginDrag(event);
}

void FNScrollDragButton::PullOut() {
    m_isCarried = true;
    // The others stay where they are until it is dropped.
    m_ScrollView->SetGridEnable(false);
    GetTransform().SetParent(&m_ScrollView->DragRoot()->GetTransform());
    GetTransform().SetAsLastSibling();
    OnStartDarg();
}

void FNScrollDragButton::OnFNDragEnd(const PointerEvent& event) {
    if (!InDrag || InMoveBack) return;
    // The qualified call matters: the override of StopDrag would come straight back here.
    if (!m_ScrollView) return FNDragButton::StopDrag();
    m_pointer = event.position;
    InDrag = m_ScrollView->InDrag = false;
    CurMoveType = DragMoveType::Both;
    UnlockTouch();
    OnButtonPress(false);
    if (std::exchange(m_isCarried, false))
        Drop();
    else
        m_ScrollView->ScrollRect()->OnEndDrag(event);
    // Only now, because Drop still chooses by it.
    Drag_Start_Outside = false;
    if (IsActive()) StartRoutine(CoolDown());
}

void FNScrollDragButton::StopDrag() {
    PointerEvent event;
    event.finger = m_finger;
    // Drop tests this place against the list's frame, so a drag stopped by code ends where the
    // finger was last seen.
    event.position = m_pointer;
    OnFNDragEnd(event);
}

void FNScrollDragButton::Drop() {
    // Stays outside only if all three hold. With Enable_Stay_Outside set, a finger beside the
    // frame leaves the entry under the drag root, while one over the frame goes on below.
    if (!AutoBack && m_EnableSetPos && !EnableBack()) return m_ScrollView->UpdateGrid(true);
    // What comes from outside has no old place in the list.
    if (!m_ScrollView->Enable_Insert_Action && !Drag_Start_Outside) {
        PutBack();
        return MoveBack();
    }
    if (Drag_Start_Outside)
        m_ScrollView->Insert(GetTransform());
    else
        m_ScrollView->Insert(GetTransform(), startSiblingIndex);
    m_ScrollView->UpdateGrid(true);
    // The list may have been hidden meanwhile.
    if (!IsActive()) return MoveBackFinish();
    // The cell is asked for after the insertion and the refresh, and just for an entry that hangs
    // in the grid.
    if (IsInGird()) SetStart(m_ScrollView->GetCellPosition(GetTransform()));
    StartRoutine(SettleIn());
}

// Where it hung when the drag began.
void FNScrollDragButton::PutBack() {
    // The parent comes first, as the index counts among that parent's children.
    GetTransform().SetParent(m_StartParent.Get());
    GetTransform().SetSiblingIndex(startSiblingIndex);
}

Routine FNScrollDragButton::SettleIn() {
    InMoveBack = true;
    co_yield Seconds(FNScrollControl::MoveSeconds);
    InMoveBack = false;
    MoveBackFinish();
}

Routine FNScrollDragButton::CoolDown() {
    // Makes IsBusy true, so OnFNDragStart turns away a new drag for half a second.
    m_EnableDrag = false;
    co_yield Seconds(CoolDownSeconds);
    m_EnableDrag = true;
}

}  // namespace game
