#pragma once

#include "beauty/hairsalon/HairSalonSpotItem.h"
#include "engine/routine/Routine.h"

namespace game {

// Dries the hair.
class HairSalonDirerView : public HairSalonSpotItem {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;

protected:
    void AddListeners() override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    void BeginUse() override;
    void Work(HairSalonPaoWater& spot) override { spot.testClearWaterHit(*Trigger); }

private:
    // What the wet hair does with the hot air.
    enum Blowing { Begins = 1, Moves = 2, Ends = 3 };

    void clearWaterHandler();
    Routine delayPlayZhaojingziAnmation();

    Ref<HairSalonClearWaterSignal> clearWaterSignal;
    Ref<HairSalonToNextStepSignal> toNextStepSignal;
    Ref<HairSalonPlayCompletePSSignal> completePsSignal;
    Ref<HairSalonDyeAnimationSignal> animationSignal;
    std::string dropWater;  // the template of what drips from each spot
};

}  // namespace game
