#pragma once

#include "data/economy/CurrencyStateModel.h"
#include "data/economy/InventoryStateModel.h"
#include "kernel/ioc/GameCommand.h"
#include "publishing/ads/IRewardedAds.h"
#include "publishing/ads/RewardedAdsSignals.h"

namespace game {

// Shows a video and tells whether the reward is due.
class ShowRewardedAdsCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    void HandleAdResult(bool watched);
    void HandleFailure(const std::string& reason);

    Ref<RewardedAdResultSignal> rewardedAdResultSignal;
    Ref<IRewardedAds> rewardedAds;
    GameElementData reward;
};

// Gives the reward for a video that was watched to its end.
class RewardedAdResultHandlerCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    bool rewardedAdWatched = false;
    GameElementData reward;
    Ref<InventoryStateModel> inventoryStateModel;
    Ref<CurrencyStateModel> currencyStateModel;
};

}  // namespace game
