/*
 * Builds the server requests that concern teams and sends them through the base class. SendRequest
 * packs its arguments into a lambda for Send, and Build picks the builder for the type when that
 * lambda runs. The player's name, picture and own team are therefore read from the models while
 * the request is built, not when the caller asks. Requests that change something pass a body,
 * _emptyBody if there is nothing to tell, and the others pass {} in that place.
 */
#include "social/teams/TeamSyncConnectionHandler.h"

#include "core/utilities/TextOf.h"
#include "engine/device/Http.h"
#include "engine/ioc/Injector.h"
#include "engine/object/JsonFields.h"

namespace game {
namespace {

// As forms do it: a blank becomes a plus.
std::string Escape(const std::string& text) {
    std::string escaped = Http::Escape(text);
    // "Red%20Fox" becomes "Red+Fox", and ++at then steps past the plus. This suits query values
    // only: in a path a plus is an ordinary character, which is why PathOf does without this step.
    for (std::size_t at = 0; (at = escaped.find("%20", at)) != escaped.npos; ++at)
        escaped.replace(at, 3, "+");
    return escaped;
}

std::string PathOf(const std::string& teamId) {
    return "teams/" + Http::Escape(teamId);
}

}  // namespace

void TeamSyncConnectionHandler::Inject(Injector& injector) {
    ConnectionHandler::Inject(injector);
    injector(teamStateModel);
    injector(socialStateModel);
}

Routine TeamSyncConnectionHandler::SendRequest(TeamRequestType type, Callback callback, int score,
                                               TeamData teamData, std::string name, bool flag) {
    // Captured by value, because the lambda may run when the caller's arguments are gone.
    return Send([=, this] { return Build(type, score, teamData, name, flag); },
                std::move(callback));
}

ServerRequest TeamSyncConnectionHandler::Build(TeamRequestType type, int score,
                                               const TeamData& teamData, const std::string& name,
                                               bool flag) const {
    switch (type) {
        case TeamRequestType::AddTeam:
            return BuildAddTeamRequest(teamData);
        case TeamRequestType::JoinTeam:
            return BuildJoinTeamRequest(teamData);
        case TeamRequestType::GetTeamsByName:
            return BuildGetTeamsByNameRequest(name);
        case TeamRequestType::GetTeamLeaderboard:
            return BuildGetTopTeamsRequest(flag);
        case TeamRequestType::GetPlayersLeaderboard:
            return BuildGetTopPlayersRequest(teamData);
        case TeamRequestType::GetTop:
            return BuildGetTopRequest(teamData);
        case TeamRequestType::GetTeam:
            return BuildGetTeamRequest(teamData);
        case TeamRequestType::UpdateScore:
            return BuildUpdateScoreRequest(score);
    }
    // Reached only with a value outside the enum. The switch has no default label, so compilers
    // can warn when a new type is left out.
    return {};
}

std::string TeamSyncConnectionHandler::PlayerQuery() const {
    // Without a profile image the value of a default AssetData is sent, so the query keeps both
    // parameters.
    const AssetData image = socialStateModel->GetProfileImage().value_or(AssetData());
    return fmt::format("playerName={}&playerImage={}", Escape(socialStateModel->GetPlayerName()),
                       Escape(image.value));
}

ServerRequest TeamSyncConnectionHandler::BuildAddTeamRequest(const TeamData& team) const {
    // The server reads plain ASCII.
    return {"teams?" + PlayerQuery(), Json::parse(team.ToString()).dump(-1, ' ', true),
            "AddTeamRequest", ""};
}

ServerRequest TeamSyncConnectionHandler::BuildJoinTeamRequest(const TeamData& team) const {
    return {PathOf(team.id) + "/players?" + PlayerQuery(), _emptyBody, "JoinTeamRequest", ""};
}

ServerRequest TeamSyncConnectionHandler::BuildGetTeamsByNameRequest(const std::string& namePrefix) {
    return {"teams?query=" + Escape(namePrefix), {}, "GetTeamsByNameRequest"};
}

ServerRequest TeamSyncConnectionHandler::BuildGetTopTeamsRequest(bool calcRankChanges) {
    return {"teams/leaderboard?rankChange=" + TextOf(calcRankChanges), {}, "GetTopTeamsRequest"};
}

ServerRequest TeamSyncConnectionHandler::BuildGetTopPlayersRequest(const TeamData& team) {
    return {PathOf(team.id) + "/leaderboard", {}, "GetTopPlayersRequest"};
}

// Reads through teamInfo, which must not be null.
ServerRequest TeamSyncConnectionHandler::BuildGetTopRequest(const TeamData& team) {
    return {
        PathOf(team.id) + "/top?country=" + Escape(team.teamInfo->countryId), {}, "GetTopRequest"};
}

ServerRequest TeamSyncConnectionHandler::BuildGetTeamRequest(const TeamData& team) {
    return {PathOf(team.id), {}, "GetTeamRequest"};
}

// The team comes from the model, not from the caller's arguments: 5 points for team 42 give
// "teams/42/score?score=5". There must be a team by then, which TeamSyncService checks before it
// asks.
ServerRequest TeamSyncConnectionHandler::BuildUpdateScoreRequest(int score) const {
    return {fmt::format("{}/score?score={}", PathOf(teamStateModel->GetTeamId()), score),
            _emptyBody, "UpdateScoreRequest", ""};
}

}  // namespace game
