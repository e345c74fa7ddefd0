/*
 * Moves a slice by finger and finishes each release with a flight of its own. The status goes from
 * Paste to Freeze, then through StartRemoving to Remove, and to Freeze again for good. While
 * frozen, the pointer handlers do nothing. The owner hears of each landing through a handler, and
 * has to answer the first with a slot before the slice can be taken off.
 */
#include "beauty/spa/SpaPasteButton.h"

#include <glm/geometric.hpp>

#include "beauty/spa/SpaCharacterControl.h"
#include "beauty/spa/SpaData.h"
#include "beauty/spa/SpaPlantControl.h"
#include "beauty/spa/SpaTrayView.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNTool.h"

namespace game {

void SpaPasteButton::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_IconImage", m_IconImage);
}

void SpaPasteButton::OnFirstFrame() {
    m_PlantControl = GetComponentInParent<SpaPlantControl>();
    m_OriginParent = GetTransform().GetParent();
}

void SpaPasteButton::OnPointerDown(const PointerEvent&) {
    if (m_Status == Status::Freeze) return;
    GetTransform().SetLocalScale(glm::vec3(m_DragScale));
    // The eyes are kept shut from the first touch. Nothing in this class lets them open again; the
    // mask control does so when the last slice is off.
    SpaData::CharacterControl()->SetEyeOpenEnable(false);
    SpaData::CharacterControl()->FaceToCamera();
    StopRoutine(m_prompt);
    SpaTrayView::Blink(*m_IconImage, true);
}

void SpaPasteButton::OnDrag(const PointerEvent& event) {
    if (m_Status == Status::Freeze) return;
    // A world position is set, since the slice has another parent in the second drag than in the
    // first.
    GetTransform().SetPosition(FNTool::GetScreenToUIWorldPos({event.position, 0}));
}

void SpaPasteButton::OnPointerUp(const PointerEvent&) {
    // Frozen matches neither case, so letting go during a flight starts no second one.
    if (m_Status == Status::Paste)
        StartRoutine(Paste());
    else if (m_Status == Status::Remove)
        StartRoutine(Remove());
}

void SpaPasteButton::StartRemoving(Ref<Transform> slot) {
    m_TrayPosTrans = slot;
    m_Status = Status::Remove;
    m_prompt = StartRoutine(PromptForRemove());
}

Routine SpaPasteButton::Paste() {
    // Set before the flight, so that the slice can't be caught on its way.
    m_Status = Status::Freeze;
    // The place that is looked up and the one flown to are both local to this parent, so it has to
    // be set before either is used.
    GetTransform().SetParent(m_OriginParent.Get());
    Routine flight =
        MoveIconTo(SpaData::Instance().GetCucumberNearPos(GetTransform().GetLocalPosition()));
    co_yield flight;
    // It stays on the eye when the stand leaves.
    GetTransform().SetParent(m_PlantControl->GetTransform().GetParent());
    GetTransform().SetLocalScale(glm::vec3(m_TargetScale));
    onPasteFinished(*this);
}

Routine SpaPasteButton::Remove() {
    m_Status = Status::Freeze;
    // Under its slot the slice has to fly to zero, whichever slot it was given.
    GetTransform().SetParent(m_TrayPosTrans.Get());
    Routine flight = MoveIconTo(glm::vec3(0));
    co_yield flight;
    // The slice keeps its drag scale of 1.1 in flight and shrinks to 0.6 on arrival.
    GetTransform().SetLocalScale(glm::vec3(m_TrayScale));
    onRemoveFinished(*this);
}

Routine SpaPasteButton::MoveIconTo(glm::vec3 position) {
    FNAction::Stop(GetObject());
    // At speed 1 a way of 400 units takes 0.4 seconds. The routine waits just as long, so Paste
    // and Remove go on when the slice has landed.
    const float seconds =
        glm::distance(GetTransform().GetLocalPosition(), position) * 0.001f / m_AutoMoveSpeed;
    FNAction::MoveLocal(GetObject(), position, seconds, Ease::InOutQuad);
    co_yield Seconds(seconds);
}

Routine SpaPasteButton::PromptForRemove() {
    co_yield Seconds(1);
    // Begins with the picture off and runs until OnPointerDown stops it and shows the picture
    // again.
    for (bool shown = false;; shown = !shown) {
        SpaTrayView::Blink(*m_IconImage, shown);
        co_yield Seconds(0.5);
    }
}

}  // namespace game
