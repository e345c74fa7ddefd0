#include "social/teams/TeamSyncConnectionHandler.h"

#include "core/utilities/TextOf.h"
#include "engine/device/Http.h"
#include "engine/ioc/Injector.h"
#include "engine/object/JsonFields.h"

namespace game {
namespace {

constexpr const char* EmptyBody = " ";

// As forms do it: a blank becomes a plus.
std::string Escape(const std::string& text) {
    std::string escaped = Http::Escape(text);
    for (std::size_t at = 0; (at = escaped.find("%20", at)) != escaped.npos; ++at)
        escaped.replace(at, 3, "+");
    return escaped;
}

}  // namespace

void TeamSyncConnectionHandler::Inject(Injector& injector) {
    ConnectionHandler::Inject(injector);
    injector(teamStateModel);
    injector(socialStateModel);
}

Routine TeamSyncConnectionHandler::SendRequest(TeamRequestType type, Callback callback, int score,
                                               TeamData teamData, std::string name, bool flag) {
    return Send([=, this] { return Build(type, score, teamData, name, flag); },
                std::move(callback));
}

ServerRequest TeamSyncConnectionHandler::Build(TeamRequestType type, int score,
                                               const TeamData& team, const std::string& name,
                                               bool flag) const {
    using enum TeamRequestType;
    const std::string path = "teams/" + Http::Escape(team.id);
    const auto player = [this] {
        const AssetData image = socialStateModel->GetProfileImage().value_or(AssetData());
        return fmt::format("playerName={}&playerImage={}",
                           Escape(socialStateModel->GetPlayerName()), Escape(image.value));
    };
    switch (type) {
        case AddTeam:
            // The server reads plain ASCII.
            return {"teams?" + player(), Json::parse(team.ToString()).dump(-1, ' ', true),
                    "AddTeamRequest", ""};
        case JoinTeam:
            return {path + "/players?" + player(), EmptyBody, "JoinTeamRequest", ""};
        case GetTeamsByName:
            return {"teams?query=" + Escape(name), {}, "GetTeamsByNameRequest"};
        case GetTeamLeaderboard:
            return {"teams/leaderboard?rankChange=" + TextOf(flag), {}, "GetTopTeamsRequest"};
        case GetPlayersLeaderboard:
            return {path + "/leaderboard", {}, "GetTopPlayersRequest"};
        case GetTop:
            return {path + "/top?country=" + Escape(team.teamInfo->countryId), {}, "GetTopRequest"};
        case GetTeam:
            return {path, {}, "GetTeamRequest"};
        case UpdateScore:
            return {fmt::format("teams/{}/score?score={}",
                                Http::Escape(teamStateModel->GetTeamId()), score),
                    EmptyBody, "UpdateScoreRequest", ""};
    }
    return {};
}

}  // namespace game
