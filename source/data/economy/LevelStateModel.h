#pragma once

#include <string>
#include <vector>

#include "data/economy/GameElementData.h"
#include "data/economy/ItemData.h"
#include "data/models/SharedStateModel.h"

namespace game {

// How a match stands or ended.
enum class MatchStatus { Lost = 0, Pause = 1, Playing = 2, Ready = 3, Won = 4 };

// The best result that was reached in a level.
struct LevelStateData : ISharedData {
    std::string id;  // of the level's configuration
    int score = 0;
    int xpGained = 0;
    MatchStatus status = MatchStatus::Lost;
    std::vector<ItemData> itemsInUse;
    std::vector<GameElementData> progress;  // counters by name
    std::vector<GameElementData> currenciesEarned;
    std::vector<GameElementData> properties;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "level_state"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// The results of all levels that were played.
class LevelStateModel : public SharedStateModel<LevelStateData> {
public:
    // For a level that wasn't played an empty result, which isn't stored.
    LevelStateData GetLevel(const std::string& levelConfigId) const;
    bool SetLevel(const LevelStateData& level) { return Save(level); }
    // With the value 0 for a counter that there isn't.
    GameElementData GetLevelProgress(const std::string& levelConfigId, const EnumKey& key) const;
};

}  // namespace game
