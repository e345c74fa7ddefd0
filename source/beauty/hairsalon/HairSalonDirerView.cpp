/*
 * Dries the wet spots while the dryer is dragged, and ends the step when they are all done. Each
 * spot counts its own time under the tip and sends clearWaterSignal when its water has faded, upon
 * which clearWaterHandler asks whether any is left. A signal of its own tells the hair's animation
 * how the drag goes.
 */
#include "beauty/hairsalon/HairSalonDirerView.h"

#include "beauty/hairsalon/HairSalonDropWaterControl.h"
#include "engine/ioc/Injector.h"
#include "game/data/GameData.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNRandom.h"

namespace game {

void HairSalonDirerView::Describe(Fields& fields) {
    HairSalonSpotItem::Describe(fields);
    fields("dropWater", dropWater);
}

void HairSalonDirerView::Inject(Injector& injector) {
    HairSalonSpotItem::Inject(injector);
    injector(clearWaterSignal);
    injector(toNextStepSignal);
    injector(completePsSignal);
    injector(animationSignal);
}

void HairSalonDirerView::OnCreate() {
    HairSalonSpotItem::OnCreate();
    dragRoatationZ = 20;
    // Every drip gets an interval of its own, so that the drops don't fall in step.
    for (const auto& spot : paoWaterList)
        if (const auto drip =
                FNLoad::Load<HairSalonDropWaterControl>(dropWater, &spot->waterRect()))
            drip->hzTime = FNRandom::Range(1.5f, 3.0f);
}

void HairSalonDirerView::AddListeners() {
    clearWaterSignal->AddListener(this, &HairSalonDirerView::clearWaterHandler);
}

void HairSalonDirerView::BeginUse() {
    animationSignal->Dispatch(Begins);
}

void HairSalonDirerView::OnFNDragMove(const PointerEvent& event) {
    HairSalonSpotItem::OnFNDragMove(event);
    animationSignal->Dispatch(Moves);
}

void HairSalonDirerView::OnFNDragEnd(const PointerEvent& event) {
    HairSalonSpotItem::OnFNDragEnd(event);
    // A spot shakes on until its next test, and none comes after the drag, so the shaking has to
    // be ended here.
    for (const auto& spot : paoWaterList) spot->stopWaterShake();
    animationSignal->Dispatch(Ends);
}

void HairSalonDirerView::clearWaterHandler() {
    if (HasDoneAll()) StartRoutine(delayPlayZhaojingziAnmation());
}

Routine HairSalonDirerView::delayPlayZhaojingziAnmation() {
    co_yield FrameEnd;
    switchAnimation->Dispatch(GameData::Instance().CA_Salon_Zhaojingzi, true);
    skipPos(false);
    completePsSignal->Dispatch();
    toNextStepSignal->Dispatch(HairSalonStepType::Direr);
}

}  // namespace game
