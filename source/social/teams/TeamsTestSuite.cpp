/*
 * Offers checks of the country lookup and the team service for the debug panel. OnInjected
 * registers two of them, so the services must be injected by then; JoinTeam and GetTeam are called
 * directly with an id and log what they receive.
 */
#include "social/teams/TeamsTestSuite.h"

#include "engine/ioc/Injector.h"

namespace game {

void TeamsTestSuite::Inject(Injector& injector) {
    TestSuite::Inject(injector);
    injector(regionalService);
    injector(teamSyncService);
}

void TeamsTestSuite::OnInjected() {
    using enum TestCaseResultCode;
    // The lambda holds its own reference to the service instead of the suite. Both outcomes of the
    // promise reach result, so the check ends either way.
    const auto getCountry = [service =
                                 regionalService](const Handler<const TestCaseResult&>& result) {
        const Promise<std::string> name = service->GetCountryName(true);
        name.Then([result](const std::string& country) {
            result(TestCaseResult::Create(Success, "Country name:" + country));
        });
        name.OnFail([result](const std::string& reason) {
            result(TestCaseResult::Create(Failure, reason));
        });
    };
    // Tells its result in the log.
    const auto getTeams = [service = teamSyncService](const Handler<const TestCaseResult&>&) {
        service->GetTeamsByName("I").Then([](const std::vector<TeamData>& teams) {
            for (const TeamData& team : teams) Console::Log(team.ToString());
        });
    };
    AddTest(getCountry, "Get Country", "");
    AddTest(getTeams, "Get Teams by name", "");
}

// Really joins: the service replaces the player's team document. The member's text includes the
// player's name and picture, hence Masked.
void TeamsTestSuite::JoinTeam(const std::string& teamId) {
    teamSyncService->JoinTeam(teamId).Then(
        [](const TeamStateData& member) { Console::Log(Masked(member.ToLogString())); });
}

// Also stores and announces the score of the team that it reads.
void TeamsTestSuite::GetTeam(const std::string& teamId) {
    teamSyncService->GetTeamData(teamId).Then(
        [](const TeamData& team) { Console::Log(team.ToString()); });
}

}  // namespace game
