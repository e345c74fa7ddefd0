/*
 * Follows the requests that players send each other, from sending to claim or expiry.
 * RequestsManager sends them and changes their status, while RequestStateModel keeps a row for
 * each with sender, receiver, date and status. The rows outlast a Start, and several tests use
 * that to show how sender and date are completed once the login or the right time is known. Other
 * tests let a request arrive by the sync, link a social network's account, read stored dates and
 * run the suites of the debug panel.
 */
#include "engine/ioc/Context.h"
#include "engine/object/Types.h"
#include "presentation/debug/TestSuite.h"
#include "social/SocialFixture.h"
#include "social/StoredDate.h"
#include "social/accounts/SocialStateModel.h"
#include "social/network/NullSocialNetworkProvider.h"
#include "social/network/SocialNetworkSignals.h"
#include "social/requests/RequestsManager.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Type = RequestStateData::RequestType;

class RequestTest : public SocialFixture {
protected:
    // This and Model ask the context at each call and keep nothing, so they still fit after a
    // Start in the middle of a test.
    static Ref<RequestsManager> Manager() { return Get<RequestsManager>(); }
    static Ref<RequestStateModel> Model() { return Get<RequestStateModel>(); }
    static std::string IdOf(const std::string& receiver, Type type) {
        // Ids end in a number that a test cannot foresee, so a request is found by receiver and
        // type. The first match counts, whatever its status.
        for (const RequestStateData& row : Model()->GetAllSharedState())
            if (row.receiver == receiver && row.type == type) return row.id;
        return "";
    }
};

TEST_F(RequestTest, WaitForAnAnswerBeforeTheNext) {
    SetClock("2026-12-24T12:00:00Z");
    EXPECT_EQ(Manager()->SendRequest({"7", "8"}, Type::gift), 2);
    // The gifts to 7 and 8 are still unanswered, so just the one to 9 goes out. The type counts as
    // well: askFor to 7 is not held up by the gift.
    EXPECT_EQ(Manager()->SendRequest({"7", "8", "9"}, Type::gift), 1);
    EXPECT_EQ(Manager()->SendRequest({"7"}, Type::askFor), 1);
    const std::string id = IdOf("7", Type::gift);
    EXPECT_THAT(id, testing::MatchesRegex("20261224_120000_gift_[0-9]+"));
    // These are applied to the same request in turn. Sent after Claimed makes it pending again, so
    // the present status decides, not the ones before.
    const struct {
        RequestStatus status;
        bool isPending;
    } cases[] = {{RequestStatus::Received, true},
                 {RequestStatus::Claimed, false},
                 {RequestStatus::Sent, true},
                 {RequestStatus::Expired, false}};
    for (const auto& [status, isPending] : cases) {
        EXPECT_TRUE(Manager()->UpdateRequestStatus(id, status));
        EXPECT_EQ(Manager()->IsPending("7", Type::gift), isPending) << EnumText(status);
    }
    Start();
    // The gift to 8 was sent on the 24th at 12:00 and lasts three days. A minute before that it
    // still blocks another; a minute after, a new one may go out although nobody answered.
    SetClock("2026-12-27T11:59:00Z");
    const std::string other = IdOf("8", Type::gift);
    EXPECT_FALSE(Model()->HasRequestExpired(other));
    EXPECT_TRUE(Manager()->IsPending("8", Type::gift));
    SetClock("2026-12-27T12:01:00Z");
    EXPECT_TRUE(Model()->HasRequestExpired(other));
    EXPECT_EQ(Manager()->SendRequest({"8"}, Type::gift), 1);

    // An unknown id is no error: the update answers false, and the model gives Expired and failed.
    EXPECT_FALSE(Manager()->UpdateRequestStatus("none", RequestStatus::Claimed));
    EXPECT_EQ(Model()->GetStatus("none"), RequestStatus::Expired);
    EXPECT_EQ(Model()->GetRequestType("none"), Type::failed);
}

// Without a server, the clock stands in the year 1 at first, and later lacks the time between
// games.
TEST_F(RequestTest, AreDatedByTheFirstServerThatTellsTheTime) {
    Manager()->SendRequest({"7"}, Type::gift);
    Start();
    Manager()->SendRequest({"8"}, Type::gift);
    SetClock("2026-12-24T12:00:00Z");
    Start();
    // This game has not heard from a server yet, so the request gets its date with the clock set
    // in June 2027 and is still fresh. The one to 8 keeps its day in December and has expired.
    Manager()->SendRequest({"9"}, Type::gift);
    SetClock("2027-06-01T12:00:00Z");
    // The text ends within the hour, so a date some moments before 12:00:00 passes too.
    for (const char* receiver : {"7", "8"})
        EXPECT_TRUE(Model()->GetCreateDate(IdOf(receiver, Type::gift)).starts_with("2026-12-24T1"))
            << receiver;
    EXPECT_FALSE(Model()->HasRequestExpired(IdOf("9", Type::gift)));
    EXPECT_TRUE(Model()->HasRequestExpired(IdOf("8", Type::gift)));
}

// They were made before the first login, and nobody looked at them when the clock was put right.
TEST_F(RequestTest, GetTheirSenderAndDateLater) {
    Manager()->SendRequest({"7"}, Type::gift);
    const std::string id = IdOf("7", Type::gift);
    // Until the first login the player's id is 0, and the request is kept with it.
    EXPECT_EQ(Model()->GetSender(id), "0");
    const std::string received = R"({"id":"r","sender":"0","receiver":"5","createDate":"none"})";
    // Goes past the model straight into the database, so the Start below is what loads it.
    Database().SaveSharedState("request_state", "r", received);
    Start();
    MVPlayerPrefs::SetValue("playerId", std::string("5"));
    SetClock("2026-12-24T12:00:00Z");
    EXPECT_EQ(Model()->GetSender(id), "5");
    EXPECT_THAT(Model()->GetCreateDate(id), testing::StartsWith("2026-12-24T12:00"));
    // This row is addressed to player 5 and was not sent from here, so its 0 must not become 5,
    // and its missing date must not be filled in.
    EXPECT_EQ(Model()->GetSender("r"), "0");
    EXPECT_EQ(Model()->GetCreateDate("r"), "none");

    // The login may also come last.
    MVPlayerPrefs::SetValue("playerId", std::string("0"));
    // Here the time is known when the request is made, and just the sender is missing.
    Manager()->SendRequest({"8"}, Type::gift);
    MVPlayerPrefs::SetValue("playerId", std::string("5"));
    SetClock("2026-12-24T12:01:00Z");
    EXPECT_EQ(Model()->GetSender(IdOf("8", Type::gift)), "5");
}

TEST_F(RequestTest, ArriveWithTheSync) {
    StartOnline(Settings());
    ASSERT_TRUE(Device::Connects());
    EXPECT_FALSE(Model()->HasNewRequests());
    std::vector<std::string> senders;
    Get<RequestReceivedSignal>()->AddListener([&](const std::vector<RequestStateData>& received) {
        for (const RequestStateData& one : received) senders.push_back(one.sender);
    });
    // The row is put on the server behind the game's back, so a sync has to bring it before the
    // signal can come.
    server.SetSharedRow(PlayerId(), "request_state",
                        {{"id", "present"},
                         {"sender", "7"},
                         {"receiver", std::to_string(PlayerId())},
                         {"type", 1},
                         {"status", 0}});
    ASSERT_TRUE(Device::Until([&] { return !senders.empty(); }));
    EXPECT_EQ(senders.front(), "7");
    EXPECT_EQ(Model()->NewRequestsCount(), 1);
    // A request is not up for claiming while it is new. Marking it takes it out of the new ones
    // and puts its sender among the claim messages.
    EXPECT_THAT(Manager()->RequestClaimMessages(), IsEmpty());
    Model()->MarkReceivedRequest("present");
    EXPECT_FALSE(Model()->HasNewRequests());
    EXPECT_THAT(Manager()->RequestClaimMessages(), ElementsAre("7"));
    // The claim is made in the game and reaches the server's row later, where the status goes from
    // 0 to 2, hence the wait.
    Model()->ClaimReceivedRequest("present");
    EXPECT_TRUE(Device::Until([&] {
        return server.SharedRow(PlayerId(), "request_state", "present").value("status", 0) == 2;
    }));
}

// The social network's account is linked on the game server once somebody has logged in there.
TEST_F(RequestTest, TheNetworksLoginLinksTheAccount) {
    NullSocialNetworkProvider network;
    network.facts.userId = "zoe's account";
    network.facts.userToken = "token";
    StartOnline(Settings());
    ASSERT_TRUE(Device::Connects());
    Context::Root()->Injections().Bind<ISocialNetworkService>().ToValue(&network).CrossContext();
    const auto links = [&] { return server.CountRequests("POST players/"); };
    // Connecting may have sent such requests already, so the count is compared with this one and
    // not with zero.
    const int before = links();
    Get<SocialNetworkLoginCompletedSignal>()->Dispatch(false, "");
    // There is no condition to wait for when nothing should happen, so some time has to pass
    // before the count is compared.
    Device::Wait(2);
    EXPECT_EQ(links(), before);
    Get<SocialNetworkLoginCompletedSignal>()->Dispatch(true, "");
    EXPECT_TRUE(Device::Until([&] { return links() > before; }));
    // Ends the game while network still exists: the context holds its address, and this local is
    // gone before the fixture is.
    device.reset();
}

// Older versions wrote dates as their device's language does.
TEST(StoredDate, ReadsTheFormsOfAllDevices) {
    // 2 March 2024, 15:04. Day and month are both below 13, so a mix-up would still be a valid
    // date, 3 February, and show here. With slashes the month comes before the day, with dots the
    // day comes first.
    const Date march = std::chrono::sys_days(std::chrono::year(2024) / 3 / 2) +
                       std::chrono::hours(15) + std::chrono::minutes(4);
    for (const char* text : {"3/2/2024 3:04:00 PM", "02.03.2024 15:04:00", "2024/3/2 15:04:00"})
        EXPECT_EQ(StoredDate::Read(text), march) << text;
}

// What a developer starts from the debug panel.
TEST_F(RequestTest, TheDebugPanelsChecksRun) {
    server.SetTime("2027-01-10T12:00:00Z");
    StartOnline(Settings());
    ASSERT_TRUE(Device::Connects());
    SetClock("2027-01-10T12:00:00Z");
    const auto run = [](const char* name) {
        // The cast is not checked, so the name has to be that of a TestSuite.
        Owned<TestSuite> suite(static_cast<TestSuite*>(Types::Find(name)->make()));
        Context::Root()->Inject(*suite);
        std::string results;
        for (const Ref<TestCase>& test : suite->tests) {
            // Stays like this when a case reports nothing before Until gives up, so a silent case
            // shows in the text and does not hold up the others.
            std::string result = "none ";
            test->Run([&](const TestCaseResult& one) { result = EnumText(one.Result) + " "; });
            Device::Until([&] { return result != "none "; }, 3);
            results += result;
        }
        return results;
    };
    EXPECT_EQ(run("EnergyTestSuite"), "Success Success ");
    EXPECT_EQ(run("RequestsTestSuite"), "Success Failure ");
    EXPECT_EQ(run("EventsTestSuite"), "CannotArrange CannotArrange CannotArrange CannotArrange ");
    // The name is what the test changes between the two runs of this suite; without one, its cases
    // cannot be arranged.
    Get<SocialStateModel>()->SetPlayerName("Zoë");
    // The last one tells nothing.
    EXPECT_EQ(run("EventsTestSuite"), "Success Success Success Success none ");
}

}  // namespace
}  // namespace game
