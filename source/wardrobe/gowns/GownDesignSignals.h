#pragma once

#include "engine/ioc/Signal.h"
#include "game/data/FNAnimationData.h"

// What the parts of the gown studio tell each other.
namespace game {

// The steps from the first measure to the finished gown.
enum class GownDesignStepType {
    None = 0,
    Measurement = 1,
    Shape = 2,
    Fabric = 3,
    Corsage = 4,
    Belts = 5,
    Ending = 6,
    Back = 7,
};

enum class GownDesignMeasureStep {
    None = 0,
    ClickRule = 1,
    MeasureStep_1 = 2,
    MeasureStep_2 = 3,
    MeasureStep_3 = 4,
    MeasureStep_4 = 5,
    MeasureStep_5 = 6,
};

// Enter a step; and what a step asks for has been done.
class GownDesignStepUIControlSignal : public Signal<GownDesignStepType> {};
class GownDesignStepFinishSignal : public Signal<GownDesignStepType> {};
// The bride is to take a pose.
class GownDesignAnimSignal : public Signal<AnimationPtr> {};
// Take a measure; and the measure has been taken.
class GownDesignMeasureUIControlSignal : public Signal<GownDesignMeasureStep> {};
class GownDesignMeasureStepFinishSignal : public Signal<GownDesignMeasureStep> {};

}  // namespace game
