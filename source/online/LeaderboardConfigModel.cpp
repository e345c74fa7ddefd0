/*
 * Describes a row of the leaderboard table by its four text fields and looks up the platform's id
 * for a leaderboard by the game's own name for it.
 */
#include "online/LeaderboardConfigModel.h"

namespace game {

void LeaderboardConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("name", name);
    fields("leaderboardId", leaderboardId);
    fields("store", store);
}

std::string LeaderboardConfigData::ToLogString() const {
    return fmt::format("{{ LeaderboardConfigData: id:{} name:{} leaderboardId:{} store:{}}}", id,
                       name, leaderboardId, store);
}

// Rows for another store are passed over by FindByName, so a name that exists just there gives
// nullopt too.
std::optional<std::string> LeaderboardConfigModel::GetLeaderboardId(const std::string& name) const {
    const LeaderboardConfigData* row = FindByName(name);
    return row ? std::optional(row->leaderboardId) : std::nullopt;
}

}  // namespace game
