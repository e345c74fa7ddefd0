/*
 * Describes the items that rewards can give and groups them by reward. An item points to its
 * reward through rewardConfigId, so a group is found by going through all items on each call.
 */
#include "social/rewards/RewardItemConfigModel.h"

#include "data/economy/ConfigRows.h"

namespace game {

void RewardItemConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("weight", weight);
    fields("rangeMultiplayer", rangeMultiplayer);
    fields("rewards", rewards);
    fields("restrictions", restrictions);
    fields("allowSocialFactor", allowSocialFactor);
    fields("allowRVFactor", allowRVFactor);
    fields("rewardConfigId", rewardConfigId);
    fields("index", index);
}

std::optional<RewardItemConfigData> RewardItemConfigModel::GetItemById(
    const std::string& rewardItemConfigId) const {
    return CopyOf(FindConfig(rewardItemConfigId));
}

std::vector<GameElementData> RewardItemConfigModel::GetRewardsForItem(
    const std::string& rewardItemConfigId) const {
    return MemberOf(FindConfig(rewardItemConfigId), &RewardItemConfigData::rewards);
}

std::vector<RewardItemConfigData> RewardItemConfigModel::GetRewards(
    const std::string& rewardConfigId) const {
    // The sort covers the items of all rewards, and the removal afterwards keeps that order:
    // indexes 2, 0, 1 come out as 0, 1, 2. An unknown reward gives an empty list.
    std::vector<RewardItemConfigData> items = SortedBy(_configs, &RewardItemConfigData::index);
    std::erase_if(items, [&](const auto& item) { return item.rewardConfigId != rewardConfigId; });
    return items;
}

// Builds the whole sorted list to count it, so a caller that needs both can take the list alone.
int RewardItemConfigModel::GetRewardsLength(const std::string& rewardConfigId) const {
    return static_cast<int>(GetRewards(rewardConfigId).size());
}

}  // namespace game
