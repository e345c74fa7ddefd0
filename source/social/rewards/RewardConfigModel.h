#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/GameElementData.h"
#include "data/models/ConfigModel.h"

namespace game {

// Which of a reward's items comes next: a calendar that skips the days which were missed, a daily
// streak that starts over when a day is missed, a cycle, or one drawn by weight, also out of a box.
enum class RewardType {
    Advent = 0,
    Consecutive = 1,
    NonConsecutive = 2,
    Random = 3,
    MysteryBox = 4
};
enum class DelayType { Hours = 0, Days = 1, Minutes = 2, None = 3 };

// A reward that players can claim again and again.
struct RewardConfigData : IConfigData {
    std::string id;
    RewardType rewardType = RewardType::Advent;
    DelayType delayType = DelayType::Hours;
    std::vector<int> delays;    // the wait before each item; they repeat. A calendar has one
    float socialFactor = 1;     // raises a claim while the social bonus is active
    float rvFactor = 1;         // raises a claim after a rewarded video
    bool doubleFactor = false;  // whether both may raise the same claim
    bool permanentSocialFactor = false;
    std::vector<GameElementData> restrictions;  // what the player must have to claim it

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "reward_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// The rewards. What is asked of an id that none has is empty.
class RewardConfigModel : public ConfigModel<RewardConfigData> {
public:
    std::optional<RewardConfigData> GetById(const std::string& id) const;
    RewardType GetRewardType(const std::string& id) const;
    std::vector<GameElementData> GetRestrictions(const std::string& id) const;
    std::vector<int> GetDelays(const std::string& id) const;
    DelayType GetDelayType(const std::string& id) const;
};

}  // namespace game
