/*
 * Builds debug tests that call EventSystemService and SocialStateModel directly. OnInjected adds
 * them once the references are there; a test is a lambda that gets a result handler, together with
 * the preconditions under which it may run. The lambdas capture copies of the references instead
 * of the suite itself. Answers of the server arrive through promises, so registration and
 * leaderboard tests report from Then or OnFail, after the test's own call has returned.
 */
#include "social/events/EventsTestSuite.h"

#include "core/utilities/ICollectionExtensions.h"
#include "core/utilities/Random.h"
#include "engine/ioc/Injector.h"

namespace game {
namespace {

using enum TestCaseResultCode;

// Gives the service's member the form of a plain function that WhenOnline takes; the leaderboard
// and score tests share it.
bool HasCurrent(EventSystemService& events) {
    return events.HaveCurrentEvents();
}

}  // namespace

void EventsTestSuite::Inject(Injector& injector) {
    TestSuite::Inject(injector);
    injector(eventSystemService);
    injector(socialStateModel);
    injector(networkCheck);
}

void EventsTestSuite::OnInjected() {
    // Looked at once, when the suite is set up: a player who gets her name later doesn't see this
    // test added.
    if (!socialStateModel->GetPlayerName().empty()) AddNameTest();
    AddRegistrationTest();
    AddLeaderboardTest(&EventSystemService::GetTopLeaderboard, "Get top leaderboard",
                       "Got Top leaderboard:");
    AddLeaderboardTest(&EventSystemService::GetRankAndNeighbours, "Get neighbors leaderboard",
                       "Got Neighbors leaderboard:");
    AddScoreTest();
}

// The conditions are functions, so they can be asked when a test is about to run and not only
// while the suite is built. The network comes first, then the event check with its own message.
std::vector<TestPrecondition> EventsTestSuite::WhenOnline(
    const std::function<bool(EventSystemService& events)>& has, const char* otherwise) const {
    return {TestPrecondition::Create(
                [network = networkCheck] { return network->HasInternetConnection(); },
                "No Network Connection"),
            TestPrecondition::Create([has, events = eventSystemService] { return has(*events); },
                                     otherwise)};
}

void EventsTestSuite::AddNameTest() {
    const auto test = [player = socialStateModel](const Handler<const TestCaseResult&>& result) {
        const std::string name = "TestUser" + std::to_string(Random::Range(100, 1000));
        player->SetPlayerName(name);
        result(TestCaseResult::Create(Success, "Set player name: " + name));
    };
    AddTest(test, "Set Player Name", "");
}

void EventsTestSuite::AddRegistrationTest() {
    const auto test = [events = eventSystemService](const Handler<const TestCaseResult&>& result) {
        // Taking the front of an empty list is undefined, so this relies on the precondition that
        // an event is available.
        const auto registered = events->RegisterToEvent(events->GetAvailableEvents().front().id);
        registered.Then([result](const EventStateData& event) {
            result(TestCaseResult::Create(Success, event.ToLogString()));
        });
        registered.OnFail([result](const std::string& reason) {
            result(TestCaseResult::Create(Failure, reason));
        });
    };
    auto conditions =
        WhenOnline([](EventSystemService& events) { return events.HaveAvailableEvents(); },
                   "No Available Events");
    // Added to the two common conditions, as only registration needs a name.
    conditions.push_back(TestPrecondition::Create(
        [player = socialStateModel] { return !player->GetPlayerName().empty(); },
        "Cannot register to an event without a defined player name"));
    AddTest(test, "Register to Event", "", conditions);
}

// One body serves both leaderboard requests; the member pointer decides which is sent. The title
// is kept as a bare pointer until the answer comes, so it must be a literal or live as long.
void EventsTestSuite::AddLeaderboardTest(Ask ask, const char* description, const char* title) {
    const auto test = [=,
                       events = eventSystemService](const Handler<const TestCaseResult&>& result) {
        const auto board = (*events.*ask)(events->GetCurrentEvents().front().id);
        board.Then([=](const EventLeaderboardData& data) {
            // A missing list is printed like an empty one, and the test still counts as a success;
            // only a failed promise gives Failure.
            const std::vector<LeaderboardPlayerData> none;
            result(TestCaseResult::Create(
                Success, fmt::format("{}\n{}:{}\n{}:{}", title, "Player Rank:", data.rank,
                                     "Leaderboard data:",
                                     ICollectionExtensions::ArrayString(
                                         data.leaderboardData ? *data.leaderboardData : none))));
        });
        board.OnFail([result](const std::string& reason) {
            result(TestCaseResult::Create(Failure, reason));
        });
    };
    AddTest(test, description, "", WhenOnline(HasCurrent, "No Current Events"));
}

void EventsTestSuite::AddScoreTest() {
    // The next sync tells the server.
    const auto test = [events = eventSystemService](const Handler<const TestCaseResult&>&) {
        events->UpdateEventScore(events->GetCurrentEvents().front().id, 10);
    };
    AddTest(test, "Update Event Score", "", WhenOnline(HasCurrent, "No Current Events"));
}

}  // namespace game
