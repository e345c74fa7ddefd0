#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/GameElementData.h"
#include "data/models/ConfigModel.h"

namespace game {

// One of the things that a reward can give.
struct RewardItemConfigData : IConfigData {
    std::string id;
    float weight = 0;            // against those of the others, when one is drawn
    float rangeMultiplayer = 1;  // above 1: the amounts are raised by chance, up to this factor
    std::vector<GameElementData> rewards;
    std::vector<GameElementData> restrictions;
    bool allowSocialFactor = false;
    bool allowRVFactor = false;
    std::string rewardConfigId;
    int index = 0;  // the place in the reward's sequence

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "reward_item_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override { return "RewardItemConfigData"; }
};

// What the rewards can give. What is asked of an id that none has is empty.
class RewardItemConfigModel : public ConfigModel<RewardItemConfigData> {
public:
    std::optional<RewardItemConfigData> GetItemById(const std::string& rewardItemConfigId) const;
    std::vector<GameElementData> GetRewardsForItem(const std::string& rewardItemConfigId) const;
    // All items of a reward, in the order of their indexes.
    std::vector<RewardItemConfigData> GetRewards(const std::string& rewardConfigId) const;
    int GetRewardsLength(const std::string& rewardConfigId) const;
};

}  // namespace game
