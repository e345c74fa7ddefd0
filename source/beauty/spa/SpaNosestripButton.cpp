/*
 * Takes one strip through two drags that share the same handlers: the first ends with a flight to
 * the nose, the second with a flight to the tray. InUsing tells which of the two it is. After each
 * release the strip is frozen, and its owner has to call StartRemoving with a slot before the
 * second drag can begin. OnDragEnd reports the end of each flight, true for the nose and false for
 * the tray.
 */
#include "beauty/spa/SpaNosestripButton.h"

#include <glm/geometric.hpp>

#include "beauty/spa/SpaPlantControl.h"
#include "beauty/spa/SpaTrayView.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNAction.h"

namespace game {

void SpaNosestripButton::OnFNDragStart(const PointerEvent& event) {
    if (IsBusy()) return;
    SpaDragButton::OnFNDragStart(event);
    Face().FaceToCamera();
    // The blinking may be stopped while the picture is hidden, so it is switched on again for the
    // drag.
    StopRoutine(m_blink);
    SpaTrayView::Blink(*m_Icon->GetComponent<Image>(), true);
    if (InUsing) FNSound::Play(GameAudioType::Spa_NosestripDown);
}

// It stays where it is let go.
void SpaNosestripButton::OnFNDragMove(const PointerEvent& event) {
    SpaDragButton::OnFNDragMove(event);
    if (InDrag) SetStart(GetTransform().GetLocalPosition());
}

void SpaNosestripButton::OnFNDragEnd(const PointerEvent& event) {
    if (!InDrag || InMoveBack) return;
    SpaDragButton::OnFNDragEnd(event);
    // IsBusy holds from here on, so that a touch during the flight starts no drag. StartRemoving
    // lifts this after the first release; after the second nothing here does, and the strip stays
    // in its tray.
    m_isFrozen = true;
    if (m_Shadow) m_Shadow->SetActive(false);
    // The exchange hands back the old value: the first release finds false and pastes, the second
    // finds true and removes.
    if (std::exchange(InUsing, true))
        StartRoutine(Remove());
    else
        StartRoutine(PasteOn());
}

void SpaNosestripButton::StartRemoving(Ref<Transform> slot) {
    m_DragRoot = slot;
    m_isFrozen = false;
    m_blink = StartRoutine(WaitForRemve());
}

Routine SpaNosestripButton::PasteOn() {
    FNSound::Play(GameAudioType::Spa_NosestripUp);
    // EndPos is a local place, so the flight has to be over before the strip changes its parent.
    Routine flight = MoveTo(EndPos);
    co_yield flight;
    // It stays on the nose when the stand leaves.
    GetTransform().SetParent(m_PlantControl->GetTransform().GetParent());
    OnDragEnd(*this, true);
}

Routine SpaNosestripButton::Remove() {
    OnPulledOff();
    Face().PlayFaceEffect();
    Face().Character()->Animation()->SwitchAnimation();
    // The parent comes first: MoveTo reckons in local coordinates, and zero is the slot's own
    // origin only once the strip hangs from it.
    GetTransform().SetParent(m_DragRoot.Get());
    GetTransform().SetLocalScale(glm::vec3(0.5f));
    Routine flight = MoveTo(glm::vec3(0));
    co_yield flight;
    OnDragEnd(*this, false);
}

// The time follows from the distance: at speed 1, a way of 300 units takes 0.3 seconds. An earlier
// move is stopped first, so that two do not pull at the same place, and the wait lasts as long as
// the move.
Routine SpaNosestripButton::MoveTo(glm::vec3 position) {
    FNAction::Stop(GetObject());
    const float seconds =
        glm::distance(GetTransform().GetLocalPosition(), position) * 0.001f / speed;
    FNAction::MoveLocal(GetObject(), position, seconds, Ease::OutQuad);
    co_yield Seconds(seconds);
}

// After one second the picture goes off, then on, changing each half second. The loop has no end
// of its own; OnFNDragStart stops it through m_blink.
Routine SpaNosestripButton::WaitForRemve() {
    co_yield Seconds(1);
    for (bool shown = false;; shown = !shown) {
        SpaTrayView::Blink(*m_Icon->GetComponent<Image>(), shown);
        co_yield Seconds(0.5);
    }
}

}  // namespace game
