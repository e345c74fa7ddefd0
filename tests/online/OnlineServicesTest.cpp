/*
 * Tries the smaller online services one by one: the server's time, the player's country, reports,
 * the check at the start and remote pictures. A test starts a device on the fixture's folder,
 * takes the service from it and lets the device's time run while the server answers, refuses or
 * sends nonsense. Starting a device again on the same folder shows what outlasts a run, such as
 * the server's time. Requests counted at the server show what was really sent.
 */
#include "engine/render/Texture.h"
#include "online/SyncFixture.h"
#include "online/handshake/GameConnector.h"
#include "online/images/RemoteImageService.h"
#include "online/region/ISO3166.h"
#include "online/region/RegionalService.h"
#include "online/reports/VeskAnalyticsProvider.h"

namespace game {
namespace {

using OnlineServicesTest = SyncFixture;

TEST_F(OnlineServicesTest, TellsTheServersTime) {
    using namespace std::chrono_literals;
    // Works without a server, so that the clock only hears what the test tells it. A second call
    // is the next run of the game on the same folder, perhaps in another time zone.
    const auto start = [this](std::chrono::minutes zone) {
        StartDevice(first, R"({"server": "", "syncType": "Off"})");
        Clock::SetZoneOffset(zone);
        return Device::Get<ServerTime>();
    };
    Ref<ServerTime> clock = start(2h);
    Device::Wait(3);
    EXPECT_NEAR((clock->GetLocalTime() - ServerTime::ToLocal("")).count() / 1e6, 3, 1.1);

    clock->Set("2026-12-25T21:59:00Z");
    EXPECT_EQ(clock->GetAsServerString(), "2026-12-25T21:59:00Z");
    // The day starts at six local time, which is 04:00Z two hours east. At 21:59Z it is 23:59
    // there, still the 25th. Ninety seconds later the local date is the 26th, and the start moves
    // on at once although it still lies ahead.
    EXPECT_EQ(clock->GetTodayStart(), "2026-12-25T04:00:00Z");
    Device::Wait(90.5);  // midnight at two hours east of Greenwich
    EXPECT_EQ(clock->GetAsServerString(), "2026-12-25T22:00:30Z");
    EXPECT_EQ(clock->GetTodayStart(), "2026-12-26T04:00:00Z");
    // Neither call may move the clock: the first time lies in the past, and the second can't be
    // read.
    clock->SetAtLeast("2026-12-01T00:00:00Z");
    clock->Set("no date");
    EXPECT_EQ(clock->GetAsServerString(), "2026-12-25T22:00:30Z");

    // Neither a pause nor the time between two runs counts; the device's own clock never does.
    Application::ReportPause(true);
    Device::Wait(60);
    Application::ReportPause(false);
    Clock::SetNow(Date());
    Device::Wait(10);
    // Only the ten seconds after the pause were added to 22:00:30; the sixty within it are
    // missing, and setting the device's clock back made no difference.
    EXPECT_EQ(clock->GetAsServerString(), "2026-12-25T22:00:40Z");
    clock = start(-5h);
    EXPECT_EQ(clock->GetAsServerString(), "2026-12-25T22:00:40Z");
    // The skipped time is added to the clock as it stands. It has to go back to zero before the
    // table below, whose times are meant exactly.
    clock->SetSkipTimeForDebug(24h);
    EXPECT_EQ(clock->GetAsServerString(), "2026-12-26T22:00:40Z");

    // At five hours west, six o'clock is 11:00Z. Thirty hours aren't enough at 6:30 local time but
    // are at 7:00, fifty are enough even at 3:00, and twenty aren't at 15:00.
    const struct {
        const char* now;
        const char* last;
        bool isNew;
    } days[] = {
        // 30, 50 and 20 hours before six o'clock of this day.
        {"2026-12-26T11:30:00Z", "2026-12-25T05:00:00Z", false},
        {"2026-12-26T12:00:00Z", "2026-12-25T05:00:00Z", true},
        {"2026-12-26T08:00:00Z", "2026-12-24T09:00:00Z", true},
        {"2026-12-26T20:00:00Z", "2026-12-25T15:00:00Z", false},
    };
    clock->SetSkipTimeForDebug(0s);
    for (const auto& day : days) {
        clock->Set(day.now);
        EXPECT_EQ(clock->IsNewDay(day.last), day.isNew) << day.now << " " << day.last;
    }
}

TEST_F(OnlineServicesTest, KnowsTheCountry) {
    StartDevice(first);
    ASSERT_TRUE(Device::Connects());
    const Ref<RegionalService> region = Device::Get<RegionalService>();
    std::vector<std::string> told;
    const auto ask = [&](bool isLimited) {
        const Promise<std::string> name = region->GetCountryName(isLimited);
        name.Then([&told](const std::string& text) { told.push_back(text); });
        name.OnFail([&told](const std::string&) { told.push_back("failed"); });
        EXPECT_TRUE(Device::Until([&] { return name.IsSettled(); }));
    };
    // No country, no JSON, a number instead of a text, and a code in small letters, which the
    // table doesn't know: each has to fail the promise instead of leaving it open.
    for (const char* answer : {"{}", "oops", R"({"country":5})", R"({"country":"gb"})"}) {
        server.SetRewrite([answer](const std::string&, const std::string&) { return answer; });
        ask(false);
    }
    EXPECT_EQ(told, (std::vector<std::string>(4, "failed")));
    told.clear();
    server.SetRewrite(nullptr);
    // After the failures the code is asked for anew, now that the server answers properly again.
    Device::Get<RegionalService>()->RefreshCountryCode();
    Device::Wait(2);
    ask(false);
    ask(true);
    // The limited name keeps 12 characters, "United Kingd", before the mark is added.
    EXPECT_THAT(told, testing::ElementsAre("United Kingdom", "United Kingd... TRUNCATED"));

    EXPECT_EQ(ISO3166::Collection().size(), 249u);
    EXPECT_EQ(ISO3166::FromAlpha2("AF")->NumericCode, 4);
    EXPECT_EQ(ISO3166::FromAlpha2("UM")->Name, "USA");
    EXPECT_EQ(ISO3166::FromAlpha2("gb"), nullptr);
}

TEST_F(OnlineServicesTest, ReportsToTheServer) {
    StartDevice(first);
    ASSERT_TRUE(Device::Connects());
    const Ref<IVeskAnalyticsProvider> reports = Device::Get<IVeskAnalyticsProvider>();
    // Waits until the request is the latest one at the server, then reads its body. If it doesn't
    // come within four seconds the result is null, and the caller's comparison fails.
    const auto sent = [this](const std::string& request) {
        return Device::Until([&] { return server.Requests().back() == request; }, 4)
                   ? Json::parse(server.LastBody())
                   : Json();
    };
    reports->LevelReport("12", true, false, true, 70);
    Json report = sent("POST analytics/levelReport");
    EXPECT_EQ(report["playerId"], std::to_string(PlayerId()));
    // The level is passed as a text but has to arrive as a number.
    EXPECT_EQ(report["level"], 12);
    EXPECT_EQ(report["score"], 70);
    reports->ReviveReport("3", true, true, false, false, 1, 2);
    EXPECT_EQ(sent("POST analytics/reviveReport")["nothingUsed"], true);
    reports->CinemaReport("series", "episode", "end", 40, "done");
    EXPECT_EQ(sent("POST analytics/cinemaReport")["duration"], 40);
    reports->CustomReport("analytics/own", "[1]");
    EXPECT_EQ(sent("POST analytics/own"), Json::parse("[1]"));
    const int before = server.CountRequests("POST analytics/");
    // A level that is no number and a report without an address are dropped. The wait gives a
    // request time to show up, or the equal count would mean little.
    reports->LevelReport("garden", true, true, true, 1);
    reports->CustomReport("", "[1]");
    Device::Wait(2);
    EXPECT_EQ(server.CountRequests("POST analytics/"), before);
}

// Where the kernel carries the module, the game starts with the server's consent or the player's.
TEST_F(OnlineServicesTest, AsksWhetherThisVersionMayRun) {
    // Runs the module's task by hand, since no kernel carries it here, and returns it after four
    // seconds in whatever state it has reached.
    const auto begin = [this] {
        StartDevice(first);
        auto& module = SceneObject::Create("Handshake").AddComponent<GameConnector>();
        const TaskPtr task = module.GetInitializer(*GameApplication::Instance()->ModuleContainer());
        task->Start(0);
        Device::Wait(4);
        return task;
    };
    EXPECT_EQ(begin()->State(), TaskState::Done);

    server.SetRewrite([](const std::string&, const std::string&) {
        return std::string(R"({"error":{"code":17,"title":"New","message":"store"}})");
    });
    // The task must not finish when the server asks for a newer version, because a finished one
    // would let the game go on.
    EXPECT_EQ(begin()->State(), TaskState::Started);
    EXPECT_TRUE(device->console->Have("Handling server error message: "));
}

TEST_F(OnlineServicesTest, KeepsPicturesOnceFetched) {
    StartDevice(first);
    const Ref<RemoteImageService> images = Device::Get<RemoteImageService>();
    // Returns the picture's width, which tells the pictures apart, or 0 if there is none. A result
    // is never there at once, even for a kept picture or a refused address, and it has either a
    // picture or an error, not both.
    const auto load = [&](const AssetData& asset) {
        const std::shared_ptr<RemoteImage> image = images->LoadRemoteImage(asset);
        EXPECT_FALSE(image->IsDone());
        EXPECT_TRUE(Device::Until([&] { return image->IsDone(); }));
        EXPECT_EQ(image->Error().empty(), image->Picture() != nullptr);
        return image->Picture() ? image->Picture()->GetWidth() : 0;
    };
    // So long that the names of their files begin alike.
    const std::string name(60, 'x');
    const auto asset = [&](const std::string& file) {
        return AssetData{"", AssetType::Image, server.Address() + "pictures/" + name + file};
    };
    server.SetPicture(name + "1", Texture(1, 1).EncodePng());
    server.SetPicture(name + "2", Texture(2, 2).EncodePng());
    // An answer that is no picture. The fourth address, asked for below, has nothing set at the
    // server.
    server.SetPicture(name + "3", "<html>Not here</html>");
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(load(asset("1")), 1);
        EXPECT_EQ(load(asset("2")), 2);
        EXPECT_EQ(load(asset("3")), 0);
        EXPECT_EQ(load(asset("4")), 0);
    }
    // The first round asks for all four. The second asks only for the third and fourth again,
    // because failures aren't kept: 4 + 2 = 6.
    EXPECT_EQ(server.CountRequests("GET pictures/"), 6);
    // One pixel wider than allowed. The file address and the wrong asset type after it give no
    // picture either.
    server.SetPicture("huge", Texture(Texture::LargestFromServer + 1, 1).EncodePng());
    EXPECT_EQ(load({"", AssetType::Image, server.Address() + "pictures/huge"}), 0);
    EXPECT_EQ(load({"", AssetType::Image, "file:///etc/passwd"}), 0);
    EXPECT_EQ(load({"", AssetType::String, "x"}), 0);

    // A file that was damaged is fetched again.
    for (const auto& file : std::filesystem::directory_iterator(first.path / "data"))
        if (file.path().filename().string().starts_with("aHR0") &&
            file.path().extension() != ".address")
            Files::Write(file.path(), "oops");
    // The first load meets the damaged file and fails, and only the next one fetches the picture
    // again.
    EXPECT_EQ(load(asset("1")), 0);
    EXPECT_EQ(load(asset("1")), 1);

    // The game's own file bears the name that the address stands for.
    const std::filesystem::path own = first.path / "data" / "c2hh";
    Files::Write(own, "made by a child");
    // No picture comes of this address, and the file must be left as it was, neither overwritten
    // nor removed like a damaged picture.
    EXPECT_EQ(load({"", AssetType::Image, "shad"}), 0);
    EXPECT_EQ(Files::Read(own), "made by a child");
}

}  // namespace
}  // namespace game
