#pragma once

#include <optional>
#include <string>

#include "online/StoreConfigModel.h"

namespace game {

// An achievement of the platform's game services.
struct AchievementsConfigData : IConfigData {
    std::string id;
    std::string name;  // in the game
    std::string achievementId;
    int progress = 0;
    std::string store;  // "google", "ios" or "all"

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "achievement_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

class AchievementsConfigModel : public StoreConfigModel<AchievementsConfigData> {
public:
    std::optional<std::string> GetAchievementId(const std::string& name) const;
};

}  // namespace game
