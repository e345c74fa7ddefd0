#pragma once

#include <optional>
#include <string>

#include "online/StoreConfigModel.h"

namespace game {

// A leaderboard of the platform's game services.
struct LeaderboardConfigData : IConfigData {
    std::string id;
    std::string name;  // in the game
    std::string leaderboardId;
    std::string store;  // "google", "ios" or "all"

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "leaderboard_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

class LeaderboardConfigModel : public StoreConfigModel<LeaderboardConfigData> {
public:
    std::optional<std::string> GetLeaderboardId(const std::string& name) const;
};

}  // namespace game
