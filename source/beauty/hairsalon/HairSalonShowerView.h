/*
 * Rinses the spots by handing the tool's tip to each of them as it moves; they answer through the
 * foam signal, which the handler counts until the step is finished.
 */
#pragma once

#include "beauty/hairsalon/HairSalonSpotItem.h"

namespace game {

// Rinses the foam away.
class HairSalonShowerView : public HairSalonSpotItem {
public:
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    void OnFNDragEnd(const PointerEvent& event) override;
    void Work(HairSalonPaoWater& spot) override { spot.testClearPaoHit(*Trigger); }

private:
    void showPaoHandler(bool isShow, int _index);

    Ref<HairSalonShowPaoSignal> showPaoSignal;
    Ref<HairSalonToNextStepSignal> toNextStepSignal;
    Ref<HairSalonPlayCompletePSSignal> completePsSignal;
};

}  // namespace game
