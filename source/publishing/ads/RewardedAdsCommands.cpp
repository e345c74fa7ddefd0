/*
 * Runs one request for a rewarded video and, in a second command, pays for it.
 * ShowRewardedAdsCommand sends its outcome with the reward through rewardedAdResultSignal;
 * RewardedAdResultHandlerCommand takes the same pair and changes the player's state only if the
 * video was watched.
 */
#include "publishing/ads/RewardedAdsCommands.h"

#include "core/utilities/TextOf.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"

namespace game {

void ShowRewardedAdsCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(rewardedAdResultSignal);
    injector(rewardedAds);
    injector(reward);
}

void ShowRewardedAdsCommand::Execute() {
    Log(Tag() + " Attempting to show Rewarded Ads");
    if (!rewardedAds->IsAdReady()) return rewardedAdResultSignal->Dispatch(false, reward);
    // The answer comes later, so the command is kept until a handler releases it. The return above
    // comes before this and has nothing to release.
    Retain();
    rewardedAds->ShowAd()
        .Then(this, &ShowRewardedAdsCommand::HandleAdResult)
        .OnFail(this, &ShowRewardedAdsCommand::HandleFailure);
}

void ShowRewardedAdsCommand::HandleAdResult(bool watched) {
    Log(fmt::format("{0}.HandleAdResult - Ad Watched:{1}, Reward:{2}", Tag(), TextOf(watched),
                    TextOf(reward)));
    rewardedAdResultSignal->Dispatch(watched, reward);
    Release();
}

void ShowRewardedAdsCommand::HandleFailure(const std::string& reason) {
    Log(Tag() + " failed to show ad:" + reason);
    rewardedAdResultSignal->Dispatch(false, reward);
    Release();
}

void RewardedAdResultHandlerCommand::Inject(Injector& injector) {
    injector(rewardedAdWatched);
    injector(reward);
    injector(inventoryStateModel);
    injector(currencyStateModel);
}

void RewardedAdResultHandlerCommand::Execute() {
    Console::Log("RewardedAdResultHandlerCommand.Execute - watched ad result:" +
                 TextOf(rewardedAdWatched));
    // A reward that is neither Currency nor Item changes nothing. An Item with value 3 adds 3 to
    // the quantity under its key.
    if (!rewardedAdWatched) return;
    if (reward.type == GameElementType::Currency) currencyStateModel->IncreaseCurrency(reward);
    if (reward.type == GameElementType::Item)
        inventoryStateModel->IncreaseQuantity(reward.key, reward.value);
}

}  // namespace game
