#pragma once

#include "beauty/hairsalon/HairSalonSpotItem.h"

namespace game {

// Puts foam on the hair.
class HairSalonShampooView : public HairSalonSpotItem {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    void OnFNDragEnd(const PointerEvent& event) override;
    void BeginUse() override;
    void Work(HairSalonPaoWater& spot) override { spot.testShowPaoHit(*Trigger, index); }

private:
    void showPaoHandler(bool isShow, int _index);

    Ref<HairSalonShowPaoSignal> showPaoSignal;
    Ref<HairSalonToNextStepSignal> toNextStepSignal;
    Ref<HairSalonPlayCompletePSSignal> completePsSignal;
    int index = 0;  // goes along with each report of foam
};

}  // namespace game
