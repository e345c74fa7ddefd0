#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <vector>

#include "core/tasks/IRoutineRunner.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "engine/ioc/Promise.h"
#include "online/clock/ServerTime.h"
#include "online/region/RegionalService.h"
#include "social/teams/TeamSyncConnectionHandler.h"

namespace game {

// Teams of players on the game server. What it answers settles the promises.
class ITeamSyncService {
public:
    virtual ~ITeamSyncService() = default;
    virtual Promise<std::vector<TeamData>> GetTeamsByName(const std::string& namePrefix) = 0;
    virtual Promise<std::vector<TeamData>> GetTopTeams(bool calcRankChanges) = 0;
    virtual Promise<std::vector<TeamStateData>> GetTeamTopPlayers() = 0;
    // For games that compare ranks themselves. Nothing settles it here.
    virtual Promise<RankChange> CheckRankChanges() = 0;
    virtual Promise<TopData> RefreshTopIds() = 0;
    // From then on it is the player's team.
    virtual Promise<TeamStateData> JoinTeam(const std::string& teamId) = 0;
    virtual Promise<TeamData> GetTeamData(const std::string& teamId) = 0;
    // Gives the new score of the player's team.
    virtual Promise<int> UpdateTeamScore(int scoreToAdd) = 0;
    virtual std::chrono::seconds TimeUntilNextTeamScoreReset() = 0;
};

class TeamSyncService : public Object, public ITeamSyncService {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

    Promise<std::vector<TeamData>> GetTeamsByName(const std::string& namePrefix) override;
    Promise<std::vector<TeamData>> GetTopTeams(bool calcRankChanges) override;
    Promise<std::vector<TeamStateData>> GetTeamTopPlayers() override;
    Promise<RankChange> CheckRankChanges() override { return {}; }
    Promise<TopData> RefreshTopIds() override;
    Promise<TeamStateData> JoinTeam(const std::string& teamId) override;
    // A failure tells the last score that is known of the player's team.
    Promise<TeamData> GetTeamData(const std::string& teamId) override;
    Promise<int> UpdateTeamScore(int scoreToAdd) override;
    std::chrono::seconds TimeUntilNextTeamScoreReset() override;

private:
    using TeamRequestType = TeamSyncConnectionHandler::TeamRequestType;
    struct Question {
        TeamRequestType type;
        const char* handler;  // under which the answer is logged
        TeamData team;
        int score = 0;
        std::string name;
        bool flag = false;
    };

    // The reader makes the result of an answer; an error in it fails the promise.
    template <class T>
    Promise<T> Ask(const Question& question, std::function<T(const std::string& answer)> read,
                   const Promise<T>& promise = {});
    // The same with the player's team, when her country is known.
    template <class T>
    Promise<T> AskAsTeam(Question question, std::function<T(const std::string& answer)> read);
    void NotifyTeamScoreIsUpdated(int teamScore);

    Ref<TeamStateModel> teamStateModel;
    Ref<TeamSyncConnectionHandler> connectionHandler;
    Ref<IRoutineRunner> routineRunner;
    Ref<RegionalService> regionalService;
    Ref<ServerTime> serverTime;
    Ref<GeneralParameterConfigModel> generalParameters;
    Ref<TaggedLogger> logger;
    Ref<TeamScoreUpdatedSignal> teamScoreUpdatedSignal;
    std::string _resetTime;
};

}  // namespace game
