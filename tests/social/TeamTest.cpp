/*
 * Drives the team and event services of a whole game against the test's own server and checks
 * answers, signals and failure texts. The fixture puts two teams on the server, then starts the
 * device online and connects it. Wait and WaitForFailure turn a promise into a plain value by
 * running the game until it settles. Scores add up within a test, so the expected numbers depend
 * on the order of the calls.
 */
#include "social/SocialFixture.h"
#include "social/accounts/SocialStateModel.h"
#include "social/events/EventSystemService.h"
#include "social/matches/MatchStateModel.h"
#include "social/realtime/ReportCommands.h"
#include "social/teams/TeamSyncService.h"

namespace game {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::StartsWith;

class TeamTest : public SocialFixture {
protected:
    // The teams are on the server before the device connects. The silver value is no number and
    // bronze is absent, for the two medal counts of 0 that PlayersJoinAndScore expects.
    TeamTest() {
        const auto team = [](const char* id, const char* name, int score) {
            return Json{{"id", id},
                        {"teamInfo", {{"id", id}, {"name", name}, {"countryId", "NL"}}},
                        {"score", score},
                        {"properties", Json::array({{{"id", "gold"}, {"value", "3"}},
                                                    {{"id", "silver"}, {"value", "x"}}})}};
        };
        server.AddTeam(team("t1", "Roses & Co", 300));
        server.AddTeam(team("t2", "Ribbons", 500));
        StartOnline(Settings(R"(, "syncType": "Continuous")"));
        Device::Connects();
        teams = Get<ITeamSyncService>();
    }
    // When the promise fails, the test is marked as failed but goes on with a value-initialised
    // result.
    template <class T>
    static T Wait(const Promise<T>& promise) {
        T value{};
        promise.Then([&](const T& result) { value = result; });
        Device::Until([&] { return promise.IsSettled(); });
        EXPECT_TRUE(promise.IsResolved());
        return value;
    }
    template <class T>
    static std::string WaitForFailure(const Promise<T>& promise) {
        // Also the answer when the promise resolves, so an equal failure text proves that it was
        // rejected.
        std::string reason = "none";
        promise.OnFail([&](const std::string& text) { reason = text; });
        Device::Until([&] { return promise.IsSettled(); });
        return reason;
    }

    Ref<ITeamSyncService> teams;
};

TEST_F(TeamTest, PlayersJoinAndScore) {
    // The name travels in the query of the join request, where the ampersand has to be escaped for
    // the server to send the name back whole.
    Get<SocialStateModel>()->SetPlayerName("Zoë & Ana");
    const std::string noTeam = "Error : Attempted to update team score before a team was joined";
    EXPECT_EQ(WaitForFailure(teams->UpdateTeamScore(40)), noTeam);
    EXPECT_EQ(WaitForFailure(teams->RefreshTopIds()), noTeam);
    EXPECT_EQ(server.CountRequests("POST teams"), 0);

    const std::vector<TeamData> found = Wait(teams->GetTeamsByName("Roses & C"));
    ASSERT_EQ(found.size(), 1u);
    EXPECT_EQ(found[0].GetMedals(TeamMedalType::gold), 3);
    EXPECT_EQ(found[0].GetMedals(TeamMedalType::silver), 0);
    EXPECT_EQ(found[0].GetMedals(TeamMedalType::bronze), 0);

    int updates = 0;
    Get<TeamStateUpdatedSignal>()->AddListener([&] {
        ++updates;
        EXPECT_EQ(Get<TeamStateModel>()->GetTeamId(), "t1");
    });
    EXPECT_EQ(Wait(teams->JoinTeam("t1")).playerName, "Zoë & Ana");
    EXPECT_EQ(updates, 1);
    // An empty id goes out as team 0, which the server doesn't have. The text is in quotes because
    // the server sends its message as a JSON string.
    EXPECT_EQ(WaitForFailure(teams->JoinTeam("")), "\"There is no such team.\"");
    EXPECT_THAT(server.Requests(), Contains(StartsWith("POST teams/0/players?")));

    std::vector<int> scores;
    Get<TeamScoreUpdatedSignal>()->AddListener([&](int score) { scores.push_back(score); });
    EXPECT_EQ(Wait(teams->UpdateTeamScore(40)), 340);
    EXPECT_EQ(Wait(teams->GetTeamData("t2")).teamInfo->name, "Ribbons");
    // 300 + 40 gives 340, and merely reading t2 reports its 500 through the same signal.
    EXPECT_THAT(scores, ElementsAre(340, 500));
    EXPECT_EQ(WaitForFailure(teams->GetTeamData("t9")), "500") << "the last score that is known";
    EXPECT_EQ(Wait(teams->GetTopTeams(true)).at(0).id, "t2");
    EXPECT_THAT(server.Requests(), Contains("GET teams/leaderboard?rankChange=True"));
    EXPECT_EQ(Wait(teams->GetTeamTopPlayers()).at(0).id, PlayerId());
    EXPECT_THAT(Wait(teams->RefreshTopIds()).topTeams, ElementsAre("t2", "t1"));

    // What was earned in a match goes to the team.
    Get<MatchStateModel>()->StartMatch();
    const auto refresh = [] {
        RefreshTeamStateCommand command;
        Context::Root()->Inject(command);
        command.Execute();
    };
    // Before the match has a score this adds no entry. The next refresh sends 60, and 340 + 60
    // makes the 400 below.
    refresh();
    Get<MatchStateModel>()->SetScore(60);
    refresh();
    Device::Until([&] { return scores.size() == 3; });
    EXPECT_EQ(scores.back(), 400);
}

TEST_F(TeamTest, ANewTeamKeepsItsName) {
    TeamData team;
    team.teamInfo->name = "Zoë 🌹";
    TeamData copy = team;
    const Ref<TeamSyncConnectionHandler> client = Get<TeamSyncConnectionHandler>();
    std::string answer;
    // Holds references to the test's locals, so the test waits for the answer before it ends.
    const RoutineFactory send = [&] {
        return client->SendRequest(
            TeamSyncConnectionHandler::TeamRequestType::AddTeam,
            [&](RequestResult, const std::string& text) { answer = text; }, 0, copy);
    };
    GameApplication::Instance()->CoroutineFactory()->StartCoroutine(send);
    ASSERT_TRUE(Device::Until([&] { return !answer.empty(); }));
    EXPECT_EQ(Json::parse(answer)["teamInfo"]["name"], "Zoë 🌹");
    // Copies of a team share what it is called.
    copy.teamInfo->name = "Roses";
    EXPECT_EQ(team.teamInfo->name, "Roses");
}

// At 05:30 UTC a reset at 06:00 is 30 minutes away; in the device's zone, seven hours behind, it
// would be 22:30 and 7.5 hours away. At the reset itself nothing is left, and half an hour later
// 23.5 hours. A reset time that can't be read counts as midnight, hence 60 minutes from 23:00.
TEST_F(TeamTest, ScoresStartOverOnceADay) {
    const struct {
        const char *resetTime, *now;
        int minutes;
    } cases[] = {
        {"06:00:00", "2026-05-01T05:30:00Z", 30},
        {"06:00:00", "2026-05-01T06:00:00Z", 0},
        {"06:00:00", "2026-05-01T06:30:00Z", 23 * 60 + 30},
        {"late", "2026-05-01T23:00:00Z", 60},
    };
    for (const auto& one : cases) {
        SetRows("general_parameter_config",
                {{"TeamsResetTime",
                  std::string(R"("type":"string","value":")") + one.resetTime + "\""}});
        Start();
        Clock::SetZoneOffset(std::chrono::hours(-7));
        SetClock(one.now);
        // Asks for the service anew, as the one in teams belongs to the device that Start has
        // replaced.
        EXPECT_EQ(Get<ITeamSyncService>()->TimeUntilNextTeamScoreReset(),
                  std::chrono::minutes(one.minutes))
            << one.resetTime << " " << one.now;
    }
}

// Whatever the server does, whoever waits hears of it.
TEST_F(TeamTest, EveryQuestionIsAnswered) {
    // Without a team, the questions about scores and top ids would be refused before they reach
    // the server.
    Wait(teams->JoinTeam("t1"));
    const auto ask = [&](const std::string& what) {
        const Ref<EventSystemService> events = Get<EventSystemService>();
        int asked = 0, settled = 0;
        // Counts a promise as settled whether it resolves or fails; the wait below ends when both
        // counts meet.
        const auto watch = [&](const auto& promise) {
            ++asked;
            promise.Then([&](const auto&) { ++settled; });
            promise.OnFail([&](const std::string&) { ++settled; });
        };
        watch(teams->GetTeamsByName("R"));
        watch(teams->GetTopTeams(false));
        watch(teams->GetTeamTopPlayers());
        watch(teams->RefreshTopIds());
        watch(teams->JoinTeam("t2"));
        watch(teams->GetTeamData("t2"));
        watch(teams->UpdateTeamScore(1));
        watch(events->RegisterToEvent("winter_wedding"));
        watch(events->GetTopLeaderboard("winter_wedding"));
        watch(events->GetRankAndNeighbours("winter_wedding"));
        Device::Until([&] { return settled == asked; });
        EXPECT_EQ(settled, asked) << what;
        // With a lost answer the server has carried out the join to t2, yet the game stays with
        // t1.
        EXPECT_EQ(Get<TeamStateModel>()->GetTeamId(), "t1") << what;
    };
    for (const Trouble trouble : {Trouble::LostAnswer, Trouble::CutAnswer, Trouble::Failure}) {
        server.SetTrouble(trouble);
        ask(EnumText(trouble));
    }
    // From here only the text of the answers is wrong: empty, of another type, cut off, or an
    // error inside an ordinary answer.
    server.SetTrouble(Trouble::None);
    for (const char* answer : {"", "null", "{}", "[1]", R"({"id":)", R"({"id":{},"rank":"x"})",
                               R"({"error":{"code":5}})"}) {
        server.SetRewrite([=](const std::string&, const std::string&) { return answer; });
        ask(answer);
    }
    server.Stop();
    ask("no server");
}

}  // namespace
}  // namespace game
