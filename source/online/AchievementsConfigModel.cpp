/*
 * Names the fields of an achievement row for reading and logging, and finds a platform id by the
 * in-game name.
 */
#include "online/AchievementsConfigModel.h"

namespace game {

void AchievementsConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("name", name);
    fields("achievementId", achievementId);
    fields("progress", progress);
    fields("store", store);
}

std::string AchievementsConfigData::ToLogString() const {
    // Doubled braces print as one, so the final three close the store placeholder and then print
    // "}".
    return fmt::format("{{ Achievement: id:{} name:{} achievementId:{}progress:{} store:{}}}", id,
                       name, achievementId, progress, store);
}

std::optional<std::string> AchievementsConfigModel::GetAchievementId(
    const std::string& name) const {
    const AchievementsConfigData* row = FindByName(name);
    return row ? std::optional(row->achievementId) : std::nullopt;
}

}  // namespace game
