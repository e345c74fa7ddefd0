#pragma once

#include "engine/ioc/Signal.h"
#include "game/data/FNAnimationData.h"

namespace game {

enum class HairSalonStepType {
    None = 0,
    Shampoo = 1,
    Shower = 2,
    Direr = 3,
    Bacteria_comb = 4,
    Dye = 5,
    Comb = 6,
};

// A step is finished. Between the last two the player goes to and fro: each is reported to come to
// the other one.
class HairSalonToNextStepSignal : public Signal<HairSalonStepType> {};
// A tool has done its work.
class HairSalonPlayCompletePSSignal : public Signal<> {};
// The bride is ready.
class HairSalonAllCompleteSignal : public Signal<> {};
// The bride plays a clip, and goes on by herself after it or not.
class HairSalonSwitchAnimationSignal : public Signal<AnimationPtr, bool> {};
// The dryer: 1 begins to blow, 2 moves, 3 ends.
class HairSalonDyeAnimationSignal : public Signal<int> {};
// A spot is dry, 1 to 10.
class HairSalonDyeWaterClearSignal : public Signal<int> {};
// No more bottles are taken for now.
class HairSalonStepFinish : public Signal<HairSalonStepType> {};
// A spot is done with the foam: true counts. The number is that of its tool.
class HairSalonShowPaoSignal : public Signal<bool, int> {};
class HairSalonClearWaterSignal : public Signal<> {};
// The bugs' popup has closed.
class HairSalonBacteriaCombResetSignal : public Signal<> {};
// The toggle of that number is on or off now.
class HairSalonToggleChangeSignal : public Signal<int, bool> {};

}  // namespace game
