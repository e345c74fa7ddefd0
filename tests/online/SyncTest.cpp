#include <atomic>

#include "data/economy/LevelStateModel.h"
#include "data/models/SettingsStateModel.h"
#include "engine/object/DateText.h"
#include "game/record/GameGoldModel.h"
#include "game/record/GameRecordStateModel.h"
#include "online/SyncFixture.h"
#include "support/FullDisk.h"

namespace game {
namespace {

class SyncTest : public SyncFixture {
protected:
    // Goes on as the player of the other device.
    static bool Adopts(std::int64_t player) {
        Device::Sync().SwitchUserAndRestartFlow(std::to_string(player));
        return Device::Until([player] { return PlayerId() == player; });
    }
    static std::string StateText(const std::string& state) {
        for (const StateRawData& row : Device::Get<IGameDB>().As<GameDB>()->LoadStateRawData())
            if (row.ID == state) return row.RawData;
        return {};
    }
    // Until all that was done has arrived at the server.
    static bool Sends() {
        return Device::Until([] {
            const auto rows = Device::Get<IGameDB>().As<GameDB>()->LoadStateRawData();
            return std::ranges::none_of(rows, [](const StateRawData& row) {
                return row.Sync == SyncStatus::Outdated || row.Sync == SyncStatus::InProgress;
            });
        });
    }
};

TEST_F(SyncTest, ShowsOnTheSecondDeviceWhatWasDoneOnTheFirst) {
    StartDevice(first);
    ASSERT_TRUE(Device::Connects());
    const std::int64_t player = PlayerId();
    Device::Get<GameRecordStateModel>()->SetData("gown", "lace");
    Device::Get<GameGoldModel>()->SetGold(7);
    Device::Get<SettingsStateModel>()->ToggleSound();
    LevelStateData level;
    level.id = "3";
    level.score = 50;
    Device::Get<LevelStateModel>()->SetLevel(level);
    // Also documents that no model reads here.
    const std::vector<std::string> others = {"DressCodesState", "teamState",   "matchState",
                                             "rewardState",     "energyState", "socialState"};
    for (const std::string& state : others)
        EXPECT_TRUE(Database().UpdateState(state, R"({"mark":")" + state + "\"}"));
    Device::Sync().ReportMaxProgress(9);
    ASSERT_TRUE(Sends());

    StartDevice(second);
    ASSERT_TRUE(Device::Connects());
    ASSERT_NE(PlayerId(), player);
    ASSERT_TRUE(Adopts(player));
    EXPECT_EQ(Device::Get<GameRecordStateModel>()->GetString("gown"), "lace");
    EXPECT_EQ(Device::Get<GameGoldModel>()->Gold(), 7);
    EXPECT_FALSE(Device::Get<SettingsStateModel>()->SoundOn());
    EXPECT_EQ(Device::Get<LevelStateModel>()->GetLevel("3").score, 50);
    EXPECT_EQ(Device::Sync().GetMaxProgress(), 9);
    for (const std::string& state : others)
        EXPECT_EQ(StateText(state), R"({"mark": ")" + state + "\"}");

    // What is done here shows there while that one is still running, and takes nothing away.
    Device::Get<GameRecordStateModel>()->SetData("veil", "long");
    ASSERT_TRUE(Sends());
    StartDevice(first);
    Device::Get<GameRecordStateModel>()->SetData("gown", "silk");
    ASSERT_TRUE(Device::Connects());
    EXPECT_EQ(Device::Get<GameRecordStateModel>()->GetString("veil"), "long");
    EXPECT_EQ(Device::Get<GameRecordStateModel>()->GetString("gown"), "silk");
    ASSERT_TRUE(Sends());
    Json record = server.Document(player, "GameRecordState");
    EXPECT_EQ(Json::parse(record["SaveStr"].get<std::string>()),
              (Json{{"gown", "silk"}, {"veil", "long"}}));
    record["SaveStr"] = R"({"gown":"tulle","veil":"long"})";
    server.SetDocument(player, "GameRecordState", record);
    EXPECT_TRUE(Device::Until(
        [] { return Device::Get<GameRecordStateModel>()->GetString("gown") == "tulle"; }));

    // It stays there also when the other device sends it between two tries of this one, and comes
    // when that sends something else at the very moment of a push.
    std::atomic<int> tries = 0;
    record["SaveStr"] = R"({"gown":"tulle","veil":"short"})";
    server.SetTrouble([&](const std::string& request) {
        const bool isPush =
            request.starts_with("POST") && server.LastBody().find("satin") != std::string::npos;
        const int number = isPush ? ++tries : 0;
        if (number == 1) server.SetDocument(player, "GameRecordState", record);
        if (number == 2) server.SetDocument(player, "data_gold", {{"m_gold", 70}});
        return number == 1 ? Trouble::Failure : Trouble::None;
    });
    Device::Get<GameRecordStateModel>()->SetData("gown", "satin");
    ASSERT_TRUE(Sends());
    server.SetTrouble(Trouble::None);
    EXPECT_EQ(tries, 2);
    record = server.Document(player, "GameRecordState");
    EXPECT_EQ(Json::parse(record["SaveStr"].get<std::string>()),
              (Json{{"gown", "satin"}, {"veil", "short"}}));
    EXPECT_EQ(Device::Get<GameRecordStateModel>()->GetString("veil"), "short");
    EXPECT_TRUE(Device::Until([] { return Device::Get<GameGoldModel>()->Gold() == 70; }));

    // An answer takes nothing back that was reached while it was on its way.
    const std::string push = "POST players/" + std::to_string(player);
    const int before = server.CountRequests(push);
    server.SetTrouble(Trouble::Slow);
    ASSERT_TRUE(Device::Until([&] { return server.CountRequests(push) > before; }));
    Device::Sync().ReportMaxProgress(12);
    Device::Wait(10);
    EXPECT_EQ(Device::Sync().GetMaxProgress(), 12);
}

// She taps a veil here and puts the device aside. What she does on the other one an hour later is
// newer, and a gown that she chooses here another hour later is newer still, whatever this device
// takes for the date.
TEST_F(SyncTest, KeepsTheLaterOfTwoChanges) {
    using std::chrono::hours;
    const auto record = [] { return Device::Get<GameRecordStateModel>(); };
    StartDevice(first);
    ASSERT_TRUE(Device::Connects());
    const std::int64_t player = PlayerId();
    record()->SetData("veil", "short");
    ASSERT_TRUE(Sends());
    StartDevice(second);
    ASSERT_TRUE(Device::Connects());
    ASSERT_TRUE(Adopts(player));

    for (const hours wrong : {hours(-30), hours(30)}) {
        SCOPED_TRACE(wrong.count());
        const std::string round = std::to_string(wrong.count());
        StartDevice(first);
        server.SetTime(DateText(Clock::Now()));
        Clock::SetNow(Clock::Now() + wrong - hours(1));
        record()->SetData("veil", "tapped" + round);
        StartDevice(second);
        ASSERT_TRUE(Device::Connects());
        record()->SetData("veil", "long" + round);
        record()->SetData("gown", "silk" + round);
        ASSERT_TRUE(Sends());
        StartDevice(first);
        server.SetTime(DateText(Clock::Now() + hours(1)));
        Clock::SetNow(Clock::Now() + wrong + hours(1));
        record()->SetData("gown", "lace" + round);
        ASSERT_TRUE(Device::Connects());
        EXPECT_EQ(record()->GetString("veil"), "long" + round);
        EXPECT_EQ(record()->GetString("gown"), "lace" + round);
        ASSERT_TRUE(Sends());
    }
}

// Her tablet breaks off sending a veil, and next day she takes another one. Who then chooses the
// first one on the other tablet means it.
TEST_F(SyncTest, TakesNoChoiceForAPushOfTheDayBefore) {
    const auto record = [] { return Device::Get<GameRecordStateModel>(); };
    const auto open = [&](const ContentFolder& tablet, int day) {
        StartDevice(tablet);
        Clock::SetNow(Clock::Now() + std::chrono::days(day));
        server.SetTime(DateText(Clock::Now()));
    };
    open(first, 0);
    ASSERT_TRUE(Device::Connects());
    const std::int64_t player = PlayerId();
    record()->SetData("veil", 1);
    ASSERT_TRUE(Sends());
    open(second, 0);
    ASSERT_TRUE(Device::Connects());
    ASSERT_TRUE(Adopts(player));
    const std::string push = "POST players/" + std::to_string(player);
    const int before = server.CountRequests(push);
    server.SetTrouble([push](const std::string& request) {
        return request.starts_with(push) ? Trouble::LostRequest : Trouble::None;
    });
    record()->SetData("veil", 5);
    ASSERT_TRUE(Device::Until([&] { return server.CountRequests(push) > before; }));

    open(second, 1);
    server.SetTrouble(Trouble::None);
    record()->SetData("veil", 2);
    ASSERT_TRUE(Device::Connects());
    ASSERT_TRUE(Sends());
    open(first, 1);
    ASSERT_TRUE(Device::Connects());
    EXPECT_EQ(record()->GetInt("veil"), 2);
    record()->SetData("veil", 5);
    ASSERT_TRUE(Sends());
    for (const ContentFolder* tablet : {&second, &first}) {
        open(*tablet, 2);
        ASSERT_TRUE(Device::Connects());
        Device::Wait(10);
        EXPECT_EQ(record()->GetInt("veil"), 5);
    }
}

// What the disk had no room for isn't lost to what another device sends meanwhile.
TEST_F(SyncTest, KeepsWhatCouldNotBeSaved) {
    const auto record = [] { return Device::Get<GameRecordStateModel>(); };
    StartDevice(first);
    ASSERT_TRUE(Device::Connects());
    const std::int64_t player = PlayerId();
    record()->SetData("gown", "silk");
    ASSERT_TRUE(Sends());
    {
        const FullDisk disk;
        record()->SetData("gown", "lace");
    }
    Json sent = server.Document(player, "GameRecordState");
    sent["SaveStr"] = R"({"gown":"silk","veil":"long"})";
    server.SetDocument(player, "GameRecordState", sent);
    EXPECT_TRUE(Device::Until([&] { return record()->GetString("veil") == "long"; }));
    EXPECT_EQ(record()->GetString("gown"), "lace");

    // Nor to another player, who takes over.
    StartDevice(second);
    ASSERT_TRUE(Device::Connects());
    const std::int64_t other = PlayerId();
    StartDevice(first);
    ASSERT_TRUE(Device::Connects());
    ASSERT_TRUE(Sends());
    {
        const FullDisk disk;
        record()->SetData("gown", "tulle");
        LevelStateData level;
        level.id = "3";
        level.score = 50;
        Device::Get<LevelStateModel>()->SetLevel(level);
    }
    ASSERT_TRUE(Adopts(other));
    EXPECT_EQ(Device::Get<LevelStateModel>()->GetLevel("3").score, 0);
    EXPECT_EQ(server.SharedRow(player, "level_state", "3").value("score", 0), 50);
    sent = server.Document(player, "GameRecordState");
    EXPECT_EQ(Json::parse(sent["SaveStr"].get<std::string>()),
              (Json{{"gown", "tulle"}, {"veil", "long"}}));
}

// One value that no document of ours can hold costs neither her nor her other tablet the rest.
TEST_F(SyncTest, TakesWhatFitsOfADocument) {
    const auto record = [] { return Device::Get<GameRecordStateModel>(); };
    StartDevice(first);
    ASSERT_TRUE(Device::Connects());
    record()->SetHomeGiftOpened(3);
    const std::int64_t player = PlayerId();
    ASSERT_TRUE(Sends());
    Json odd = server.Document(player, "GameRecordState");
    odd["homeGiftOpened"] = 4.5;
    odd["durationTime"] = 99999999999;
    odd["homeGiftUsed"] = 2;
    odd["SaveStr"] = R"({"gown":"silk"})";
    const auto shows = [&](int homeGiftOpened) {
        EXPECT_TRUE(Device::Until([&] { return odd["homeGiftUsed"] == record()->HomeGiftUsed(); }));
        ASSERT_TRUE(Sends());
        const Json sent = server.Document(player, "GameRecordState");
        EXPECT_EQ(record()->HomeGiftOpened(), homeGiftOpened);
        EXPECT_EQ(record()->GetString("gown"), "silk");
        EXPECT_EQ(sent["homeGiftOpened"], homeGiftOpened);
        EXPECT_EQ(sent["durationTime"], 0);
        EXPECT_EQ(sent["homeGiftUsed"], odd["homeGiftUsed"]);
        EXPECT_EQ(sent["SaveStr"], odd["SaveStr"]);
    };
    server.SetDocument(player, "GameRecordState", odd);
    shows(3);

    // Also where the game ended before it was put right.
    EXPECT_TRUE(Database().SyncState("GameRecordState", odd.dump()));
    odd["homeGiftUsed"] = 4;
    server.SetDocument(player, "GameRecordState", odd);
    StartDevice(first);
    EXPECT_EQ(record()->HomeGiftUsed(), 2);
    ASSERT_TRUE(Device::Connects());
    shows(0);

    // Nor does she get another player's value for it, be it from before the first login.
    StartDevice(second);
    record()->SetHomeGiftOpened(9);
    ASSERT_TRUE(Device::Connects());
    server.SetDocument(player, "GameRecordState", odd);
    ASSERT_TRUE(Adopts(player));
    shows(0);
}

TEST_F(SyncTest, StartsAlsoWithoutAnAnswer) {
    const struct {
        Trouble trouble;
        const char* settings;
        State state;
        double least, most;  // seconds until the game goes on
    } cases[] = {
        {Trouble::None, "", State::Connected, 0, 4.9},
        {Trouble::None, R"(, "syncType": "ondemand")", State::Connected, 0, 4.9},
        {Trouble::None, R"(, "syncType": "off")", State::LoggingIn, 0, 0.1},
        {Trouble::Silence, "", State::LoggingIn, 4.9, 6.1},
        {Trouble::Silence, R"(, "syncLoopLength": 2.5)", State::LoggingIn, 2.9, 4.1},
        {Trouble::Expired, "", State::DisconnectedOnHold, 4.9, 6.1},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(EnumText(one.trouble) + one.settings);
        server.SetTrouble(one.trouble);
        StartDevice(first, Settings(one.settings));
        const std::size_t before = server.Requests().size();
        const double start = Clock::RealTime();
        const Promise<> started = Device::Sync().TryConnectToServer();
        EXPECT_TRUE(Device::Until([&] { return started.IsResolved(); }));
        EXPECT_GE(Clock::RealTime() - start, one.least);
        EXPECT_LE(Clock::RealTime() - start, one.most);
        EXPECT_EQ(Device::Sync().State(), one.state);
        if (one.most < 1) {
            Device::Wait(10);
            EXPECT_EQ(server.Requests().size(), before);
        }
        server.Stop();
        server.Start();
    }

    // A server that comes to its senses is found, without being stormed until then.
    StartDevice(second);
    server.SetTrouble(Trouble::Slow);
    const std::size_t before = server.Requests().size(), players = server.Players().size();
    Device::Sync().TryConnectToServer();
    Device::Wait(60);
    EXPECT_LT(server.Requests().size() - before, 15u);
    server.SetTrouble(Trouble::None);
    EXPECT_TRUE(Device::Until([] { return Device::Sync().State() == State::Connected; }, 100));
    EXPECT_EQ(server.Players().size(), players + 1)
        << "A late answer is no reason for another one.";
    // Nor is one that wants everything with each answer.
    server.SetRunFullSync(true);
    StartDevice(second);
    ASSERT_TRUE(Device::Connects());
    const std::size_t connected = server.Requests().size();
    Device::Wait(60);
    EXPECT_LT(server.Requests().size() - connected, 40u);

    // A server that doesn't tell the time has the player's data all the same. Whoever asks for the
    // time by itself learns that something is wrong there.
    server.SetRunFullSync(false);
    server.SetTrouble([](const std::string& request) {
        return request.starts_with("GET serverTime") ? Trouble::Failure : Trouble::None;
    });
    const ContentFolder third;
    StartDevice(third);
    EXPECT_TRUE(Device::Connects());
    EXPECT_GT(server.CountRequests("GET serverTime"), 0);
    Device::Get<ServerTime>()->Refresh();
    EXPECT_TRUE(Device::Until([] { return Device::Sync().State() == State::DisconnectedOnHold; }));
}

// Whatever happens to the requests of a switch, the device holds one player's data, whole.
TEST_F(SyncTest, SwitchesPlayersAsAWholeOrNotAtAll) {
    StartDevice(first);
    ASSERT_TRUE(Device::Connects());
    const std::int64_t other = PlayerId();
    Device::Get<GameRecordStateModel>()->SetData("gown", "hers");
    ASSERT_TRUE(Sends());

    StartDevice(second);
    ASSERT_TRUE(Device::Connects());
    const std::int64_t mine = PlayerId();
    int round = 0;
    for (const std::string& request :
         {"GET players/" + std::to_string(mine),
          std::string("POST players/") + std::to_string(mine), std::string("POST players/login"),
          "GET players/" + std::to_string(other)}) {
        SCOPED_TRACE(request);
        const std::string gown = "mine " + std::to_string(++round);
        Device::Get<GameRecordStateModel>()->SetData("gown", gown);
        Device::Get<GameRecordStateModel>()->SetData("only here", true);
        server.SetTrouble([&request](const std::string& asked) {
            return asked.starts_with(request) ? Trouble::Failure : Trouble::None;
        });
        Device::Sync().SwitchUserAndRestartFlow(std::to_string(other));
        Device::Wait(20);
        EXPECT_EQ(PlayerId(), mine);
        EXPECT_EQ(Device::Get<GameRecordStateModel>()->GetString("gown"), gown);
    }
    server.SetTrouble(Trouble::None);
    ASSERT_TRUE(Adopts(other));
    // The game is killed before it has noted the other player beside her data.
    MVPlayerPrefs::SetValue("playerId", std::to_string(mine));
    StartDevice(second);
    ASSERT_TRUE(Device::Connects());
    EXPECT_EQ(PlayerId(), other);
    EXPECT_EQ(Device::Get<GameRecordStateModel>()->GetString("gown"), "hers");
    EXPECT_FALSE(Device::Get<GameRecordStateModel>()->GetBool("only here"));
    Device::Wait(10);
    const auto bag = [this](std::int64_t player) {
        return Json::parse(
            server.Document(player, "GameRecordState")["SaveStr"].get<std::string>());
    };
    EXPECT_EQ(bag(mine), (Json{{"gown", "mine 4"}, {"only here", true}}));
    EXPECT_EQ(bag(other), (Json{{"gown", "hers"}}));

    // The other device has sent her first gold. What she does here without having seen it stays.
    server.SetDocument(other, "data_gold", {{"m_gold", 13}});
    StartDevice(second);
    Device::Get<GameGoldModel>()->SetGold(42);
    ASSERT_TRUE(Device::Connects());
    ASSERT_TRUE(Sends());
    EXPECT_EQ(Device::Get<GameGoldModel>()->Gold(), 42);
    EXPECT_EQ(server.Document(other, "data_gold")["m_gold"], 42);
}

}  // namespace
}  // namespace game
