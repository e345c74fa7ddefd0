/*
 * Counts the rinsing tool's progress from the foam signal and reports the step when a drag ends
 * after the last spot.
 */
#include "beauty/hairsalon/HairSalonShowerView.h"

#include "engine/ioc/Injector.h"

namespace game {

void HairSalonShowerView::Inject(Injector& injector) {
    HairSalonSpotItem::Inject(injector);
    injector(showPaoSignal);
    injector(toNextStepSignal);
    injector(completePsSignal);
}

void HairSalonShowerView::AddListeners() {
    showPaoSignal->AddListener(this, &HairSalonShowerView::showPaoHandler);
}

void HairSalonShowerView::showPaoHandler(bool isShow, int) {
    if (isShow && HasDoneAll()) completePsSignal->Dispatch();
}

// HasDoneAll sets m_Finished before it calls this, so the last spot reports the step.
void HairSalonShowerView::OnFNDragEnd(const PointerEvent& event) {
    HairSalonSpotItem::OnFNDragEnd(event);
    if (m_Finished) toNextStepSignal->Dispatch(HairSalonStepType::Shower);
}

}  // namespace game
