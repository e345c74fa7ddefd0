/*
 * Keeps the player's team document in _data and saves it after each accepted change.
 */
#include "social/teams/TeamStateModel.h"

namespace game {

void TeamStateModel::Inject(Injector& injector) {
    StateModel::Inject(injector);
    injector(teamStateUpdatedSignal);
}

void TeamStateModel::SetScore(int score) {
    if (score <= _data.score) return;
    _data.score = score;
    Save();
}

void TeamStateModel::SetPlayerName(const std::string& name) {
    _data.playerName = name;
    Save();
}

void TeamStateModel::SetState(const TeamStateData& teamStateData) {
    _data = teamStateData;
    Save();
    // Comes last, so that listeners already find the new team in the model.
    teamStateUpdatedSignal->Dispatch();
}

}  // namespace game
