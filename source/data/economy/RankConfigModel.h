#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/GameElementData.h"
#include "data/models/ConfigModel.h"
#include "data/models/GenericPropertyData.h"

namespace game {

// A rank that players reach by their experience.
struct RankConfigData : IConfigData {
    std::string id;
    int index = 0;  // what the player's progress remembers
    std::string name;
    int xp = 0;                // at which it is reached
    std::string rankUpTextId;  // of the text that is shown then
    std::vector<GameElementData> restrictions;
    std::vector<GenericPropertyData> properties;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "rank_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// The ranks. To ask for a member of an unknown one is an error.
class RankConfigModel : public ConfigModel<RankConfigData> {
public:
    std::optional<RankConfigData> GetRank(const std::string& id) const;
    std::string GetName(const std::string& id) const { return GetConfig(id).name; }
    int GetXp(const std::string& id) const { return GetConfig(id).xp; }
    std::string GetRankUpTextId(const std::string& id) const { return GetConfig(id).rankUpTextId; }
    int GetIndex(const std::string& id) const { return GetConfig(id).index; }
    std::vector<GameElementData> GetRestrictions(const std::string& id) const {
        return GetConfig(id).restrictions;
    }
    // In the order of their indexes.
    std::vector<RankConfigData> GetRanks() const;
    // The highest rank that so much experience reaches.
    std::optional<RankConfigData> GetRankForXp(int xp) const;
};

}  // namespace game
