#pragma once

#include "data/economy/GameElementData.h"
#include "engine/ioc/Signal.h"

namespace game {

// Somebody wants to watch a video for this reward.
class RequestRewardedAdsSignal : public Signal<GameElementData> {};
// Whether it was watched to the end, and what for.
class RewardedAdResultSignal : public Signal<bool, GameElementData> {};

class RewardedAdWillShowSignal : public Signal<> {};
class RewardedAdClosedSignal : public Signal<bool> {};  // whether it was watched to the end

}  // namespace game
