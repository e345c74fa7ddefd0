/*
 * Decides whether a reward is due, picks an item and hands it out. The sequence and the draw end
 * alike: ClaimItemConfigId raises the amounts and dispatches them, then RewardStateModel notes the
 * claim, from which the next wait and the next item are reckoned. The service itself holds just
 * the bonus flags, which live in memory. Whether a reward is due must be asked before its claims
 * are reset or a new one is noted, as both change the answer.
 */
#include "social/rewards/RewardService.h"

#include <algorithm>

#include "core/utilities/ICollectionExtensions.h"
#include "core/utilities/Random.h"
#include "engine/ioc/Injector.h"

namespace game {
namespace {

// To the nearest whole number, halves to the even one.
int Multiplied(int value, float factor) {
    // 5 times 1.5 is 7.5 and becomes 8, while 5 times 0.5 is 2.5 and becomes 2. The clamp comes
    // first because llrint has no defined result for a number beyond the range of long long.
    const float product = static_cast<float>(value) * factor;
    constexpr float most = 1e10f;  // more than a value can hold
    return Saturate(std::llrint(std::clamp(product, -most, most)));
}

}  // namespace

void RewardService::Inject(Injector& injector) {
    injector(rewardStateModel);
    injector(rewardConfigModel);
    injector(rewardItemConfigModel);
    injector(serverTime);
    injector(restrictionVerifier);
    injector(collectGameElementsSignal);
}

bool RewardService::EligbleForReward(const std::string& rewardConfigId) {
    return VerifyDelayPassed(rewardConfigId) && VerifyRestrictions(rewardConfigId);
}

bool RewardService::VerifyDelayPassed(const std::string& rewardConfigId) const {
    using namespace std::chrono;
    // Without a claim there is nothing to count from: a clock that has never heard from a server
    // stands before all dates.
    if (!rewardStateModel->GetLastReward(rewardConfigId)) return true;
    // The wait belongs to the item that comes next, not to the one claimed last.
    const auto delay = rewardStateModel->NextDelay(rewardConfigId);
    if (!delay) return true;
    // In microseconds, a delay from a table can be more than a number holds.
    const duration<double> elapsed =
        serverTime->GetLocalTime() -
        serverTime->ToLocal(rewardStateModel->GetLastRewardedDate(rewardConfigId));
    // The comparisons are inclusive: with a delay of 4 hours, a claim exactly 4 hours old is due
    // again. None has no unit and so no wait.
    switch (rewardConfigModel->GetDelayType(rewardConfigId)) {
        case DelayType::Hours:
            return elapsed >= hours(*delay);
        case DelayType::Days:
            return elapsed >= days(*delay);
        case DelayType::Minutes:
            return elapsed >= minutes(*delay);
        default:
            return true;
    }
}

bool RewardService::VerifyRestrictions(const std::string& rewardConfigId) {
    return restrictionVerifier->VerifyRestrictions(
        rewardConfigModel->GetRestrictions(rewardConfigId));
}

// Compares the starts of days, so the hour of a claim doesn't matter. With a delay of 1, a claim
// on Monday at 20:00 is 1 day back on Tuesday, which isn't more than 1, and 2 days back on
// Wednesday, which is.
bool RewardService::TimeForConsecutiveRewardPassed(const std::string& rewardConfigId) const {
    if (rewardConfigModel->GetRewardType(rewardConfigId) != RewardType::Consecutive) return false;
    const auto delay = rewardStateModel->NextDelay(rewardConfigId);
    if (!delay) return false;
    const Date last = serverTime->ToLocal(rewardStateModel->GetLastRewardedDate(rewardConfigId));
    const std::chrono::duration<double> elapsed =
        serverTime->GetDateStart(serverTime->GetLocalTime()) - serverTime->GetDateStart(last);
    return elapsed > std::chrono::days(*delay);
}

void RewardService::UpdateConsecutiveStatus(const std::string& rewardConfigId) {
    if (TimeForConsecutiveRewardPassed(rewardConfigId)) ResetState(rewardConfigId);
}

RewardService::Elements RewardService::CollectReward(const std::string& rewardConfigId) {
    if (!EligbleForReward(rewardConfigId)) return {};
    // Must come after the check, which needs the last claim, and before NextReward, which begins
    // at the first item once the history is empty. The reset isn't saved by itself; ClaimReward
    // below does that.
    UpdateConsecutiveStatus(rewardConfigId);
    const auto item = rewardStateModel->NextReward(rewardConfigId);
    if (!item) return {};
    const Elements rewards = ClaimItemConfigId(item->id);
    rewardStateModel->ClaimReward(rewardConfigId, item->id);
    return rewards;
}

std::vector<std::string> RewardService::ItemIds(const std::string& rewardConfigId) const {
    return ICollectionExtensions::Select(RewardsList(rewardConfigId),
                                         [](const auto& item) { return item.id; });
}

RewardService::Elements RewardService::CollectRandomReward(const std::string& rewardConfigId) {
    return CollectRandomReward(rewardConfigId, ItemIds(rewardConfigId), true).rewards;
}

// Passes over the delay and the restrictions, but the claim is noted all the same, so the wait
// starts again from now.
RewardService::Elements RewardService::CollectImmediateRandomReward(
    const std::string& rewardConfigId) {
    return CollectRandomReward(rewardConfigId, ItemIds(rewardConfigId), false).rewards;
}

RewardData RewardService::CollectRandomReward(const std::string& rewardConfigId, int subsetSize) {
    const std::vector<std::string> ids = ItemIds(rewardConfigId);
    std::vector<std::string> subset;
    // Picks without repeats. A negative size counts as 0 and gives nothing; one above the number
    // of items takes them all. Weights play no part yet, so items of weight 0 can take up places
    // in the subset.
    std::ranges::sample(ids, std::back_inserter(subset), std::max(subsetSize, 0),
                        Random::Generator());
    return CollectRandomReward(rewardConfigId, subset, true);
}

RewardData RewardService::CollectRandomReward(const std::string& rewardConfigId,
                                              const std::vector<std::string>& subset,
                                              bool checkIfEligible) {
    if (checkIfEligible && !EligbleForReward(rewardConfigId)) return {};
    // An id named twice in the subset goes in twice and so has double weight; one that the reward
    // doesn't have matches nothing. Items without a positive weight stay out, which also keeps the
    // sum for the factor above 0.
    std::vector<RewardItemConfigData> candidates;
    for (const RewardItemConfigData& item : RewardsList(rewardConfigId))
        if (item.weight > 0)
            candidates.insert(candidates.end(), std::ranges::count(subset, item.id), item);
    if (candidates.empty()) return {};

    const float factor = WeightNormalizingFactor(candidates);
    // With weights 1 and 3 the factor is 0.25. A start of 0.2 falls to -0.05 at the first item,
    // which is drawn; 0.6 falls to 0.35 there, so the second is taken.
    float left = Random::Range(0.0f, 1.0f);
    // Rounding can leave a rest behind the last one: that is its own.
    const auto drawn =
        std::find_if(candidates.begin(), candidates.end() - 1, [&](const auto& item) {
            left -= factor * item.weight;
            return left <= 0;
        });
    RewardData data{ClaimItemConfigId(drawn->id), drawn->id};
    rewardStateModel->ClaimReward(rewardConfigId, drawn->id);
    return data;
}

// Expects weights whose sum isn't 0, which the draw ensures by its filter.
float RewardService::WeightNormalizingFactor(const std::vector<RewardItemConfigData>& rewards) {
    float sum = 0;
    for (const RewardItemConfigData& item : rewards) sum += item.weight;
    return 1 / sum;
}

RewardService::Elements RewardService::ClaimItemConfigId(const std::string& rewardItemConfigId) {
    const auto item = rewardItemConfigModel->GetItemById(rewardItemConfigId);
    if (!item) return {};
    const auto config =
        rewardConfigModel->GetById(item->rewardConfigId).value_or(RewardConfigData());
    // A reference into the map, so that the flag can be cleared below; a reward without an entry
    // gets one that is false.
    bool& watched = rvFactors[item->rewardConfigId];
    const bool rv = watched && item->allowRVFactor;
    // With a video factor of 2 and a social factor of 1.5, both allowed by the item, an amount of
    // 10 becomes 20 and then 30 if doubleFactor is set. Otherwise the video goes first and it
    // stays at 20.
    const bool social = socialFactor && item->allowSocialFactor && (!rv || config.doubleFactor);
    Elements rewards = item->rewards;
    for (GameElementData& reward : rewards) {
        if (rv) reward.value = Multiplied(reward.value, config.rvFactor);
        if (social) reward.value = Multiplied(reward.value, config.socialFactor);
        if (item->rangeMultiplayer > 1) {
            // Drawn anew for each element, so the amounts of one claim can grow by different
            // factors.
            const float factor = Random::Range(1.0f, item->rangeMultiplayer);
            Console::Log(
                fmt::format("RewardService - Applying random range multiplier : {}", factor));
            reward.value = Multiplied(reward.value, factor);
        }
    }
    collectGameElementsSignal->Dispatch(rewards);
    // The video is used up even if the item didn't allow its factor. An unknown item has returned
    // earlier and leaves the flag as it was.
    watched = false;
    return rewards;
}

}  // namespace game
