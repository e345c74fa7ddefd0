#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/models/AssetData.h"
#include "data/models/GenericPropertyData.h"
#include "data/models/IStateData.h"

// Teams as the game server describes them.
namespace game {

// What a team is called and where it is from.
struct TeamInfo {
    std::string id;
    std::string name;
    int fansCount = 0;
    std::string countryId;  // empty when it has none
    std::vector<AssetData> assets;

    void Describe(Fields& fields);
    std::string ToString() const;
};

// A medal's name is that of the property which counts it.
enum class TeamMedalType { gold = 0, silver = 1, bronze = 2 };

struct TeamData {
    std::string id;
    // Copies share it.
    std::shared_ptr<TeamInfo> teamInfo = std::make_shared<TeamInfo>();
    int fansCount = 0;
    int score = 0;
    int rankChange = 0;  // since the last leaderboard
    std::vector<GenericPropertyData> properties;

    void Describe(Fields& fields);
    std::string ToString() const;

    // An empty one when there is none of that id.
    GenericPropertyData GetProperty(const std::string& propertyId) const;
    int GetMedals(TeamMedalType medalType) const;
};

// A member of a team; as the player's own document, the team that she joined.
struct TeamStateData : IStateData {
    std::shared_ptr<TeamInfo> teamInfo = std::make_shared<TeamInfo>();  // copies share it
    std::int64_t id = 0;
    int score = 0;
    int fansCount = 0;
    std::string playerName;
    std::string playerImage;

    void Describe(Fields& fields) override;
    std::string GetStateName() const override { return "teamState"; }
    std::string ToLogString() const override;
};

// Ranks before and after a look at the leaderboards.
struct RankChange {
    RankChange() = default;
    RankChange(int player, int previousPlayer, int team, int previousTeam)
        : teamRank(team),
          previousTeamRank(previousTeam),
          playerRank(player),
          previousPlayerRank(previousPlayer) {}

    int teamRank = 0;
    int previousTeamRank = 0;
    int playerRank = 0;
    int previousPlayerRank = 0;

    bool IsPlayerRankChanged() const { return playerRank != previousPlayerRank; }
    bool IsTeamRankChanged() const { return teamRank != previousTeamRank; }
    void Describe(Fields& fields);
    std::string ToString() const;
};

// The server's best players and teams, by their ids.
struct TopData {
    std::vector<std::string> topPlayers;
    std::vector<std::string> topTeams;

    void Describe(Fields& fields);
};

}  // namespace game
