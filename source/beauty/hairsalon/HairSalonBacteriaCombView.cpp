/*
 * Adds up the time for which the comb is moved over its place, and after one second ends the drag
 * and opens the popup. From then on hasShowBug keeps further combing from counting, until
 * resetSignal clears it. The bride does without the mirror from the start of a drag to its end.
 */
#include "beauty/hairsalon/HairSalonBacteriaCombView.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "game/data/GameData.h"
#include "game/scenes/GameMainController.h"

namespace game {

void HairSalonBacteriaCombView::Describe(Fields& fields) {
    HairSalonBaseItem::Describe(fields);
    fields("paoWaterParent", paoWaterParent);
    fields("audio", audio);
}

void HairSalonBacteriaCombView::Inject(Injector& injector) {
    HairSalonBaseItem::Inject(injector);
    injector(resetSignal);
}

void HairSalonBacteriaCombView::AddListeners() {
    resetSignal->AddListener(this, &HairSalonBacteriaCombView::ResetShowBug);
}

void HairSalonBacteriaCombView::OnFNDragStart(const PointerEvent& event) {
    if (!m_EnableDrag || IsBusy()) return;
    HairSalonBaseItem::OnFNDragStart(event);
    switchAnimation->Dispatch(GameData::Instance().CA_Salon_Standby, true);
    skipPos(true);
}

void HairSalonBacteriaCombView::OnFNDragMove(const PointerEvent& event) {
    HairSalonBaseItem::OnFNDragMove(event);
    if (!IsInUse() || hasShowBug || !IsOverPlace()) return;
    KeepPlaying(audio);
    // Time counts only with moves over the place, and letting go doesn't reset it: two strokes of
    // half a second each are enough.
    showBugtime += Clock::FrameTime();
    if (showBugtime < showBugNeedTime) return;
    showBugtime = 0;
    // Set before the popup opens, so that a further move can't open a second one.
    hasShowBug = true;
    StopDrag();
    GameMainController::Instance()->ShowPopup("HairSalonFindBug");
}

// So wide that it works anywhere on the screen.
bool HairSalonBacteriaCombView::IsOverPlace() const {
    constexpr float Reach = 50;
    const glm::vec3 way = paoWaterParent->GetPosition() - Trigger->GetPosition();
    return way.x < Reach && way.y < Reach;
}

void HairSalonBacteriaCombView::OnFNDragEnd(const PointerEvent& event) {
    HairSalonBaseItem::OnFNDragEnd(event);
    skipPos(false);
}

void HairSalonBacteriaCombView::MoveBackFinish() {
    HairSalonBaseItem::MoveBackFinish();
    // It rests on its side.
    GetTransform().SetLocalAngles({0, 0, 30});
}

}  // namespace game
