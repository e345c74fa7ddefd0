#pragma once

#include <string>

#include "online/client/ConnectionHandler.h"
#include "social/accounts/SocialStateModel.h"
#include "social/teams/TeamStateModel.h"

namespace game {

// A client of the game server for what concerns teams.
class TeamSyncConnectionHandler : public ConnectionHandler {
public:
    enum class TeamRequestType {
        AddTeam = 1,                // the given team
        JoinTeam = 2,               // the one with the given team's id
        GetTeamsByName = 3,         // those whose names begin with the name
        GetTeamLeaderboard = 4,     // the flag: also how ranks have changed
        GetPlayersLeaderboard = 5,  // of the given team
        GetTop = 6,                 // the ids of the best of the given team's country
        GetTeam = 7,
        UpdateScore = 8,  // adds to that of the player's team
    };

    void Inject(Injector& injector) override;

    // A routine for the caller to start. Arguments that the type doesn't need are ignored.
    Routine SendRequest(TeamRequestType type, Callback callback, int score = 0,
                        TeamData teamData = {}, std::string name = {}, bool flag = false);

private:
    ServerRequest Build(TeamRequestType type, int score, const TeamData& teamData,
                        const std::string& name, bool flag) const;
    ServerRequest BuildAddTeamRequest(const TeamData& team) const;
    ServerRequest BuildJoinTeamRequest(const TeamData& team) const;
    static ServerRequest BuildGetTeamsByNameRequest(const std::string& namePrefix);
    static ServerRequest BuildGetTopTeamsRequest(bool calcRankChanges);
    static ServerRequest BuildGetTopPlayersRequest(const TeamData& team);
    static ServerRequest BuildGetTopRequest(const TeamData& team);
    static ServerRequest BuildGetTeamRequest(const TeamData& team);
    ServerRequest BuildUpdateScoreRequest(int score) const;
    // How the server gets to know a new member.
    std::string PlayerQuery() const;

    Ref<TeamStateModel> teamStateModel;
    Ref<SocialStateModel> socialStateModel;
};

}  // namespace game
