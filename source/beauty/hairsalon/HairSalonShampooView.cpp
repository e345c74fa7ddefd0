/*
 * Drives the foam tool: the base class drags it over the spots, each spot answers through the foam
 * signal, and the last answer ends the drag. That drag end reports the step from inside
 * HasDoneAll, so the step signal goes out before the completion signal.
 */
#include "beauty/hairsalon/HairSalonShampooView.h"

#include "engine/ioc/Injector.h"
#include "game/data/GameData.h"

namespace game {

void HairSalonShampooView::Describe(Fields& fields) {
    HairSalonSpotItem::Describe(fields);
    fields("index", index);
}

void HairSalonShampooView::Inject(Injector& injector) {
    HairSalonSpotItem::Inject(injector);
    injector(showPaoSignal);
    injector(toNextStepSignal);
    injector(completePsSignal);
}

void HairSalonShampooView::AddListeners() {
    showPaoSignal->AddListener(this, &HairSalonShampooView::showPaoHandler);
}

void HairSalonShampooView::BeginUse() {
    switchAnimation->Dispatch(GameData::Instance().CA_Salon_Zhayanjing, true);
    skipPos(true);
}

// A report with false must not reach HasDoneAll, which counts at each call.
void HairSalonShampooView::showPaoHandler(bool isShow, int) {
    if (isShow && HasDoneAll()) completePsSignal->Dispatch();
}

void HairSalonShampooView::OnFNDragEnd(const PointerEvent& event) {
    HairSalonSpotItem::OnFNDragEnd(event);
    if (m_Finished) toNextStepSignal->Dispatch(HairSalonStepType::Shampoo);
}

}  // namespace game
