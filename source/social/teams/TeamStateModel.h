#pragma once

#include <string>

#include "data/models/StateModel.h"
#include "social/teams/TeamData.h"

namespace game {

// The player's team is another one, or has changed.
class TeamStateUpdatedSignal : public Signal<> {};
// With the score of the player's team, when the server has told it.
class TeamScoreUpdatedSignal : public Signal<int> {};
class RankChangedSignal : public Signal<RankChange> {};

// The team that the player joined.
class TeamStateModel : public StateModel<TeamStateData> {
public:
    void Inject(Injector& injector) override;

    bool PlayerHasATeam() const { return !GetTeamId().empty(); }
    const std::string& GetTeamId() const { return _data.teamInfo->id; }
    const std::string& GetTeamName() const { return _data.teamInfo->name; }
    const std::string& GetTeamCountry() const { return _data.teamInfo->countryId; }

    int GetScore() const { return _data.score; }
    // A lower one changes nothing.
    void SetScore(int score);
    const std::string& GetPlayerName() const { return _data.playerName; }
    void SetPlayerName(const std::string& name);

    // The document itself, and another one in its place.
    const TeamStateData& GetState() const { return _data; }
    void SetState(const TeamStateData& teamStateData);

protected:
    void PerformAfterSync() override { teamStateUpdatedSignal->Dispatch(); }

private:
    Ref<TeamStateUpdatedSignal> teamStateUpdatedSignal;
};

}  // namespace game
