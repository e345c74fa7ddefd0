/*
 * Adds an item's part to the drag button. The start of a drag moves the item below the interface's
 * canvas and sets the scene to Using; the return restores the parent, order and position noted on
 * the first frame and sets Using back to Play. SetFinishStatus, offered by name, records the item
 * as finished at once, but its particle waits for MoveBackFinish.
 */
#include "game/ui/GameItemBaseDragButton.h"

#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"
#include "game/audio/FNSound.h"
#include "game/data/GameData.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"

namespace game {

void GameItemBaseDragButton::Describe(Fields& fields) {
    GameDragItemBase::Describe(fields);
    fields("m_TriggerPoint", m_TriggerPoint);
    fields("m_OffsetPoint", m_OffsetPoint);
    fields("m_FinishStatus", m_FinishStatus);
}

void GameItemBaseDragButton::Inject(Injector& injector) {
    GameDragItemBase::Inject(injector);
    injector(m_StarAddSignal);
    injector(m_FinishSignal);
}

void GameItemBaseDragButton::Offer(Operations& operations) {
    GameDragItemBase::Offer(operations);
    operations("SetFinishStatus", this, &GameItemBaseDragButton::SetFinishStatus);
}

void GameItemBaseDragButton::OnFirstFrame() {
    GameDragItemBase::OnFirstFrame();
    // Read before FindPlaces, which hides the item's places if it is finished and collects them if
    // not.
    hasFinished = GameData::Instance().GetCurSceneItemFinish(m_ItemID);
    if (m_FinishStatus) m_FinishStatus->SetActive(hasFinished);
    FindPlaces();
    // Negated so that this point, not the item's origin, lies under the finger: a point at (0, 3,
    // 0) gives (0, -3, 0).
    if (m_OffsetPoint) dragOffset = -m_OffsetPoint->GetLocalPosition();
    mOrignSiblingIndex = GetTransform().GetSiblingIndex();
    mParentTrans = GetTransform().GetParent();
    mOriginPos = GetTransform().GetLocalPosition();
}

void GameItemBaseDragButton::OnDisable() {
    // Must be read before the base call, which clears both flags in Arrive.
    const bool wasUsed = InDrag || InMoveBack;
    GameDragItemBase::OnDisable();
    // Also when it was destroyed, and is never put back.
    if (wasUsed) PlayOn();
}

void GameItemBaseDragButton::PlayOn() {
    // What the scene has come to meanwhile stays.
    if (GameMainController::SceneStaus() == SceneStatus::Using)
        GameMainController::SetSceneStaus(SceneStatus::Play);
}

void GameItemBaseDragButton::FindPlaces() {
    m_ItemChild.clear();
    const Ref<Transform> root = GameMainController::SceneManagerRoot();
    if (!root) return;
    for (const auto& place : root->GetComponentsInChildren<GameItemIDColliderObject>()) {
        if (place->m_GameItemID != m_ItemID) continue;
        if (hasFinished)
            place->GetObject().SetActive(false);
        else
            m_ItemChild.push_back(place);
    }
}

void GameItemBaseDragButton::OnButtonPress(bool press) {
    GameDragItemBase::OnButtonPress(press);
    // The start of a drag also comes here with press false, but InDrag is set by then, so
    // OnPressUp is left out.
    if (press)
        OnPressDown();
    else if (!InDrag)
        OnPressUp();
}

void GameItemBaseDragButton::OnFNDragStart(const PointerEvent& event) {
    // The base makes the same check but can't tell its caller; without this one, an item still
    // travelling back would be lifted again.
    if (IsBusy()) return;
    GameDragItemBase::OnFNDragStart(event);
    // Undoes the lock the base has just set, so touches stay enabled while an item is dragged.
    UnlockTouch();
    if (const Ref<SceneObject> canvas = GameMainController::Canvas_UI())
        GetTransform().SetParent(&canvas->GetTransform());
    GetTransform().SetAsLastSibling();
    GameMainController::SetSceneStaus(SceneStatus::Using);
}

void GameItemBaseDragButton::SetFinishStatus() {
    mPlayFinishParticle = hasFinished = true;
    GameData& data = GameData::Instance();
    data.SetCurSceneItemFinish(m_ItemID);
    if (m_FinishStatus) m_FinishStatus->SetActive(true);
    if (m_StarAddSignal) m_StarAddSignal->Dispatch(data.GetItemStar(m_ItemID));
    if (m_FinishSignal) m_FinishSignal->Dispatch();
    FNSound::Play(GetObject(), "1.08", false);
}

void GameItemBaseDragButton::MoveBackFinish() {
    if (std::exchange(mPlayFinishParticle, false)) PlayParticle({startPos.x, startPos.y, -1});
    // The parent comes first, since sibling index and local position count within it.
    GetTransform().SetParent(mParentTrans.Get());
    GetTransform().SetSiblingIndex(mOrignSiblingIndex);
    GetTransform().SetLocalPosition(mOriginPos);
    PlayOn();
}

void GameItemBaseDragButton::PlayParticle(const glm::vec3& position) {
    const GameSceneID scene = GameData::Instance().CurSceneID();
    if (scene == GameSceneID::Spa)
        FNLoad::LoadSceneObject("particle_spa_drag_finished", position);
    else if (scene == GameSceneID::Clinic)
        FNLoad::LoadSceneObject("particle_clinic_drag_finished", position);
}

}  // namespace game
