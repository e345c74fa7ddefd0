/*
 * Links platform accounts to players and checks what else the social models keep: friends, scores,
 * events and prizes. The fixture starts a first device against a fake server; a test connects it,
 * acts through the models and signals, and compares both the local state and the requests that
 * reached the server. Several steps need Device::Wait or Until, since answers arrive only as time
 * passes.
 */
#include "game/record/GameRecordStateModel.h"
#include "online/NullSocialProvider.h"
#include "online/SocialServiceEvents.h"
#include "online/SyncFixture.h"
#include "presentation/debug/IDebugServices.h"
#include "social/SocialTypes.h"
#include "social/accounts/SocialSync.h"
#include "social/events/EventConfigModel.h"
#include "social/events/EventStateModel.h"
#include "social/friends/RelationshipStateModel.h"

namespace game {
namespace {

using testing::ElementsAre;

// The platform's game services with a player who can sign in.
struct SignedIn : NullSocialProvider {
    bool IsAuthenticated() const override { return isIn; }
    std::string SocialId() const override { return "her own"; }
    bool isIn = false;
};

class AccountsTest : public SyncFixture {
protected:
    AccountsTest() {
        // Has to be set before StartDevice, which needs these types and bindings for the device it
        // builds.
        addRooms = [] {
            AddSocialTypes();
            AddSocialBindings();
        };
        StartDevice(first);
    }

    // Links an account and tells how that ended.
    static std::string Link(const std::string& userId, bool byHand = false) {
        // Each signal appends its word, so the returned text shows which signals came and in what
        // order: "started completed " is a new link that went well.
        std::string told;
        const Ref<SocialSync> sync = Device::Get<SocialSync>();
        const auto tell = [&told](const char* what) {
            return Handler<>([&told, what] { told += what; });
        };
        // The handlers are kept in variables because the same ones must be removed below. They
        // write to told, which ends with this function, so none may stay behind.
        const Handler<> started = tell("started "), completed = tell("completed ");
        Device::Get<SocialSyncStartedSignal>()->AddListener(started);
        Device::Get<SocialSyncCompletedSignal>()->AddListener(completed);
        const Handler<SocialNetwork> known = [&told](SocialNetwork) { told += "known "; };
        Device::Get<SocialNetworkServerVerificationCompleteSignal>()->AddListener(known);
        SocialConnectData account;
        account.network = SocialNetwork::PlayServices;
        account.userId = userId;
        account.initiatedByUser = byHand;
        sync->ConnectToNetwork(account);
        // The link is only asked for above; its answers and signals come during this wait.
        Device::Wait(15);
        Device::Get<SocialSyncStartedSignal>()->RemoveListener(started);
        Device::Get<SocialSyncCompletedSignal>()->RemoveListener(completed);
        Device::Get<SocialNetworkServerVerificationCompleteSignal>()->RemoveListener(known);
        return told;
    }
    static std::string LinkedAccount() {
        return Device::Get<SocialStateModel>()->GetGooglePlayId();
    }
};

TEST_F(AccountsTest, BringHerProgressToAnotherDevice) {
    ASSERT_TRUE(Device::Connects());
    const std::int64_t player = PlayerId();
    EXPECT_EQ(Link("bride's own"), "started completed ");
    EXPECT_EQ(LinkedAccount(), "bride's own");
    const std::size_t asked = server.Requests().size();
    // The account is already linked to this player, so a link by hand ends as known without a
    // start, and the count below stays at one request.
    EXPECT_EQ(Link("bride's own", true), "known completed ");
    EXPECT_EQ(server.CountRequests("POST players/" + std::to_string(player) + "/socialstate"), 1);
    EXPECT_GE(server.Requests().size(), asked);
    Device::Get<GameRecordStateModel>()->SetData("gown", "lace");
    // Gives the record time to reach the server, where the second device has to find it.
    Device::Wait(10);

    StartDevice(second);
    ASSERT_TRUE(Device::Connects());
    // The second device must begin with a player of its own, or the takeover below would prove
    // nothing.
    ASSERT_NE(PlayerId(), player);
    // The account belongs to the first player, so completed does not come here. The device changes
    // to that player instead and receives the gown saved on the other device.
    EXPECT_EQ(Link("bride's own"), "started ");
    EXPECT_EQ(PlayerId(), player);
    EXPECT_EQ(LinkedAccount(), "bride's own");
    EXPECT_EQ(Device::Get<GameRecordStateModel>()->GetString("gown"), "lace");
    // Neither the account's id nor a session may show up in the console.
    for (const char* secret : {"bride's own", "session-"})
        EXPECT_FALSE(device->console->Have(secret)) << secret;
}

// The first result of a start counts, and what developers do to the clock and the player.
TEST_F(AccountsTest, FollowThePlatformAndTheDebugPanel) {
    SignedIn platform;
    const Ref<ISocialService> service = &platform;
    // The binding comes before SocialServiceEvents is fetched, so that the fake platform is the
    // one it finds.
    BindValue(Context::Root()->Injections(), service);
    ASSERT_TRUE(Device::Connects());
    const std::int64_t player = PlayerId();
    // The result is dropped; this only makes sure that the object exists before the platform
    // reports a sign-in.
    Device::Get<SocialServiceEvents>();
    platform.isIn = true;
    // The platform reports success twice, but the second time must not send another link.
    for (int i = 0; i < 2; ++i) {
        platform.onAuthenticateEvent().Invoke(true);
        Device::Wait(2);
        EXPECT_EQ(server.CountRequests("POST players/" + std::to_string(player) + "/socialstate"),
                  1);
    }
    EXPECT_EQ(LinkedAccount(), "her own");

    const Ref<IDebugServices> panel = Device::Get<IDebugServices>();
    const Date before = panel->GetLocalTime();
    panel->SkipTime(std::chrono::hours(24));
    panel->SkipTime(std::chrono::hours(1));
    // Skips add up: 24 hours and 1 hour make 25.
    EXPECT_EQ(panel->GetLocalTime() - before, std::chrono::hours(25));
    panel->SwitchUser("0");
    EXPECT_TRUE(Device::Until([&] { return PlayerId() != player; }));
    // The player after the switch is a new one, so the account of the former must not stick to it.
    EXPECT_EQ(LinkedAccount(), "");
}

TEST_F(AccountsTest, ChangeNothingWhenTheLinkFails) {
    ASSERT_TRUE(Device::Connects());
    const std::int64_t player = PlayerId();
    // In turn a list, no JSON, no id, an id of the wrong kind, one that is no number and a
    // negative one. None of them may change the account or the player.
    for (const char* answer : {"[]", "oops", "{}", R"({"playerId":{}})", R"({"playerId":"x"})",
                               R"({"playerId":"-3"})"}) {
        server.SetRewrite([answer](const std::string& request, std::string text) {
            // Only answers about the social state are replaced, so the rest of the connection goes
            // on working.
            return request.find("socialstate") != request.npos ? answer : text;
        });
        EXPECT_EQ(Link("bo"), "started ") << answer;
        EXPECT_EQ(LinkedAccount(), "") << answer;
        EXPECT_EQ(PlayerId(), player) << answer;
    }
    // The rewriting ends first, so that the failing server is the only cause of what follows. Here
    // the connection itself goes on hold as well.
    server.SetRewrite(nullptr);
    server.SetTrouble(Trouble::Failure);
    EXPECT_EQ(Link("bo"), "started ");
    EXPECT_EQ(Device::Sync().State(), State::DisconnectedOnHold);
    EXPECT_EQ(LinkedAccount(), "");
}

TEST_F(AccountsTest, KnowWhatFriendsHaveReached) {
    ASSERT_TRUE(Device::Connects());
    const Ref<RelationshipStateModel> friends = Device::Get<RelationshipStateModel>();
    EXPECT_FALSE(friends->GetNextFriendByScore());
    // Two friends share 120, which shows below whom a tie favours.
    const std::pair<const char*, int> rows[] = {{"a", 50}, {"b", 120}, {"c", 120}, {"d", 300}};
    for (const auto& [id, score] : rows)
        server.SetSharedRow(PlayerId(), "relationship_state",
                            {{"id", id},
                             {"name", id},
                             {"progress", {{"topScore", score}}},
                             {"image", {{"value", server.Address() + "pictures/" + id}}}});
    ASSERT_TRUE(Device::Until([&] { return friends->GetFriendCount() == 4; }));
    // Their pictures are on their way before anybody shows them.
    EXPECT_TRUE(Device::Until([this] { return server.CountRequests("GET pictures/") == 4; }));
    // The next friend is the one with the lowest score above the player's: 50 for 0, and 120 for
    // 100, where c wins the tie with b. At 300 and 301 nobody is above, so the best friend d
    // remains.
    const std::pair<int, const char*> next[] = {{0, "a"}, {100, "c"}, {300, "d"}, {301, "d"}};
    for (const auto& [mine, id] : next) {
        Device::Get<ProgressStateModel>()->ReportScore(mine, false);
        EXPECT_EQ(friends->GetNextFriendByScore()->id, id) << mine;
    }
    EXPECT_EQ(friends->GetFriendTopScore("b"), 120);
    // Joined, the two are empty only if both are: the name of an unknown friend and an id that the
    // row lacks.
    EXPECT_EQ(friends->GetFriendName("nobody") + friends->GetFriendFBNetworkId("a"), "");

    // The scores of a level come at most once in an hour.
    server.SetScores("3",
                     Json::array({{{"id", "3"}, {"scores", {{{"playerId", "a"}, {"score", 5}}}}}}));
    // Gives the number of requests that this one refresh caused: 1 when it asked the server, 0
    // when the scores at hand were still fresh.
    const auto refresh = [this] {
        const int before = server.CountRequests("GET players/");
        Device::Get<SocialSync>()->RefreshRelationsScores("3");
        Device::Wait(1);
        return server.CountRequests("GET players/") - before;
    };
    EXPECT_EQ(refresh(), 1);
    EXPECT_EQ(Device::Get<RelationshipScoreStateModel>()->GetScores("3")->at(0).score, 5);
    EXPECT_EQ(refresh(), 0);
    // Ids may also come as numbers.
    server.SetScores("3",
                     Json::array({{{"id", 3}, {"scores", {{{"playerId", 17}, {"score", 9}}}}}}));
    // 61 minutes is just past the hour, so the next refresh asks again and gets the new rows. The
    // numbers 3 and 17 must end up as the texts "3" and "17".
    Clock::SetNow(Clock::Now() + std::chrono::minutes(61));
    EXPECT_EQ(refresh(), 1);
    const ScoreData score = Device::Get<RelationshipScoreStateModel>()->GetScores("3")->at(0);
    EXPECT_EQ(score.playerId, "17");
    EXPECT_EQ(score.score, 9);
}

TEST_F(AccountsTest, HoldTheEventsThatShePlays) {
    const Ref<EventStateModel> events = Device::Get<EventStateModel>();
    EventStateData event;
    event.id = "spring";
    event.score = 8;
    event.bucket = 2;
    events->SaveEvent(event);
    EXPECT_EQ(events->GetUnConcludedEvents().size(), 1u);
    // One sum checks both values, 8 + 2 = 10.
    EXPECT_EQ(events->GetEventScore("spring") + events->GetPlayerBucket("spring"), 10);
    std::string concluded;
    Device::Get<EventConcludedSignal>()->AddListener(
        [&concluded](const std::string& id) { concluded += id; });
    // The signal comes once, for the saved event. A repeat is silent, and so is "autumn", which
    // was never saved but still counts as concluded afterwards.
    events->SetConcluded("spring");
    events->SetConcluded("spring");
    events->SetConcluded("autumn");
    EXPECT_EQ(concluded, "spring");
    EXPECT_TRUE(events->IsConcluded("spring") && events->IsConcluded("autumn"));
    EXPECT_TRUE(events->GetUnConcludedEvents().empty());

    // Both lists are out of order on purpose. Rank prizes come back sorted by value, 1, 2, 3,
    // while progression prizes keep the order of the configuration, 3, 1.
    Database().SaveConfig("event_config", "e", R"({"id": "e", "rankPrizes": [{"value": 3},
        {"value": 1}, {"value": 2}], "progressionPrizes": [{"value": 3}, {"value": 1}]})");
    const Ref<EventConfigModel> configs = Device::Get<EventConfigModel>();
    std::vector<int> values;
    for (const EventPrizeData& prize : configs->GetRankPrizes("e")) values.push_back(prize.value);
    for (const EventPrizeData& prize : configs->GetProgressionPrizes("e"))
        values.push_back(prize.value);
    EXPECT_THAT(values, ElementsAre(1, 2, 3, 3, 1));
    // An event without a configuration gives an empty name, also when the state model knows its
    // id.
    EXPECT_FALSE(configs->EventExists("spring"));
    EXPECT_EQ(configs->GetName("spring"), "");
}

}  // namespace
}  // namespace game
