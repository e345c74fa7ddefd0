/*
 * Plays the game on a simulated device and checks that scenes, touches and music come back
 * whatever an advert does or fails to do. Offer teaches the device its answers; when the game asks
 * for an advert, the time is noted and the happenings are queued. Step moves the game on by a
 * frame and sends the messages that are due, and Enter and Watch step until a scene or a video is
 * over or their limit has passed. Further tests break the native calls one by one, report from
 * another thread, and run the developers' panel and its checks.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <random>
#include <set>
#include <thread>

#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/ioc/Context.h"
#include "engine/java/Java.h"
#include "engine/java/JavaProxy.h"
#include "engine/java/StandInSide.h"
#include "engine/ui/Text.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "kernel/services/ILocationManager.h"
#include "kernel/signals/FrameworkSignals.h"
#include "presentation/sound/SoundManager.h"
#include "publishing/ads/BannerViews.h"
#include "publishing/ads/RewardedAdsSignals.h"
#include "publishing/demo/PublishingTestSuite.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "support/Player.h"

using namespace game;

namespace {

constexpr const char* Location = R"({"location": "sceneTransitions", "attributes": 3})";

// What the device does after it was asked to show an advert, each after so many seconds.
struct Happening {
    // Counted from the game's request, not from the happening before.
    double seconds;
    const char* message;
    std::string location = Location;
};
struct Advert {
    const char* name;
    // With 0 nothing is shown; for a rewarded video, another number just means yes.
    std::int64_t shown;  // what the SDK answers to the request
    std::vector<Happening> happenings = {};
    double longest = 0;  // seconds until the next scene is there
};

// A native side that fails at one call, the first that hasn't failed yet in any game.
class FailingSide : public NativeSide {
public:
    // The set belongs to the test and is shared by the sides of successive games, so each game
    // gets past the calls that failed in earlier ones.
    FailingSide(std::shared_ptr<NativeSide> side, std::set<std::string>& failed)
        : m_side(std::move(side)), m_failed(failed) {}

    JavaHandle FindClass(const std::string& name) override {
        Check(name);
        return m_side->FindClass(name);
    }
    JavaHandle Make(const JavaHandle& type, const JavaValues& arguments) override {
        // All classes share this one name, so the making of objects fails in a single game, at the
        // first object.
        Check("making of an object");
        return m_side->Make(type, arguments);
    }
    JavaValue Call(const JavaHandle& target, const std::string& method,
                   const JavaValues& arguments) override {
        Check(method);
        return m_side->Call(target, method, arguments);
    }
    JavaValue Read(const JavaHandle& target, const std::string& field) override {
        Check(field);
        return m_side->Read(target, field);
    }

    // Stays empty when each call the game made had already failed in an earlier game, which tells
    // the test that it is done.
    std::string broken;

private:
    // Fails at most once for a side. If the first game breaks at a class, the second gets past
    // that name and breaks at the next new one. Once broken is set, the names that follow aren't
    // noted, so they still get their turn in a later game.
    void Check(const std::string& name) {
        if (!broken.empty() || !m_failed.insert(name).second) return;
        broken = name;
        throw JavaError("broken: " + name);
    }

    std::shared_ptr<NativeSide> m_side;
    std::set<std::string>& m_failed;
};

// The game of somebody who has played long enough for adverts between the scenes.
class Adverts : public testing::Test {
protected:
    Adverts() {
        EXPECT_TRUE(driver.Arrives("CoverPage"));
        GameMainController::Record()->SetDurationTime(3);
    }

    // The cast throws while a FailingSide is in place, so Offer has to come before the side is
    // wrapped.
    static StandInSide& Device() { return dynamic_cast<StandInSide&>(*Java::Side()); }
    void Offer(const Advert& advert) {
        // The advert is held by reference and read at each request, so it must live as long as the
        // game may ask for it.
        const auto show = [this, &advert] {
            m_asked = m_time;
            m_coming = advert.happenings;
            return advert.shown;
        };
        // One advert serves both kinds: a change of scene gets its number, and a request for a
        // video gets whether that isn't 0.
        Device().Tell("Locations.isLocationReady", std::int64_t{3});
        Device().Tell("Locations.show", [show](const JavaValues&) { return show(); });
        Device().Tell("RewardedAds.isAdReady", true);
        Device().Tell("RewardedAds.showAd", [show](const JavaValues&) { return show() != 0; });
    }
    void Step() {
        driver.Step();
        // Time is counted in frames, 30 to a second, so a wait of two minutes doesn't depend on
        // the clock of the machine.
        m_time += 1.0 / 30;
        // Only the front of the queue is looked at, so the happenings must be in order of time: a
        // later one would hold up those behind it. Several that are due go out in the same frame.
        while (!m_coming.empty() && m_time >= m_asked + m_coming.front().seconds) {
            Java::SendMessage("DravoEventSystem", m_coming.front().message,
                              m_coming.front().location);
            m_coming.erase(m_coming.begin());
        }
    }
    // The seconds that it takes; -1 when the scene can't be played within so many.
    double Enter(GameSceneID scene, double longest) {
        const double start = m_time;
        if (!GameMainController::EnterScene(scene)) return -1;
        while (GameMainController::CurrentSwitch()) {
            if (m_time - start > longest) return -1;
            Step();
        }
        return m_time - start;
    }
    // Whether a request for a rewarded video is answered within so many seconds.
    bool Watch(double longest) {
        InjectionBinder& binder = Context::Root()->Injections();
        // Shared with the listener, which stays on the signal after this method has returned and
        // may be called for a later video.
        const auto isOver = std::make_shared<bool>(false);
        binder.GetInstance<RewardedAdResultSignal>()->AddListener(
            [isOver](bool, const GameElementData&) { *isOver = true; });
        binder.GetInstance<RequestRewardedAdsSignal>()->Dispatch({});
        for (const double start = m_time; !*isOver && m_time - start < longest;) Step();
        return *isOver;
    }
    // Whether the game hears fingers and can be heard, once the scene has begun.
    bool IsBack() {
        if (!driver.Until([] { return GameMainController::Instance()->GetTouchEnable(); }))
            return false;
        Input::PutDown(1, {5, 5});
        Step();
        const bool isTouched = !Input::Touches().empty();
        Input::Lift(1);
        Step();
        Step();
        return isTouched && !m_isSilent;
    }
    // The listener is added to the signal of the running game, so a test that restarts the driver
    // has to call this again.
    void ListenToMusic() {
        Context::Root()->Injections().GetInstance<PauseGameMusicSignal>()->AddListener(
            [this](bool pause) { m_isSilent = pause; });
    }

    Driver driver;
    double m_time = 0;
    // Some tests set it to -1 first, to see whether the game asked at all.
    double m_asked = 0;
    std::vector<Happening> m_coming;
    bool m_isSilent = false;
};

}  // namespace

TEST_F(Adverts, AlwaysLeadToTheNextScene) {
    ListenToMusic();
    // The last number is how long the next scene may take. For the one shown too late it is 20, so
    // the game must have gone on before the first report, at 25 seconds.
    const Advert adverts[] = {
        {"closed", 3, {{0.5, "OnShown"}, {5, "OnClosed"}}, 15},
        {"closed twice", 3, {{0.5, "OnShown"}, {5, "OnClosed"}, {5.1, "OnClosed"}}, 15},
        {"not shown after all", 3, {{2, "OnShownFailed"}}, 12},
        {"without a source", 0, {}, 10},
        {"never closed", 3, {{0.5, "OnShown"}}, 130},
        {"never shown", 3, {}, 20},
        {"shown too late", 3, {{25, "OnShown"}, {27, "OnClosed"}}, 20},
    };
    for (const Advert& advert : adverts) {
        SCOPED_TRACE(advert.name);
        Offer(advert);
        // The list of calls keeps growing, so only those from here on belong to this change of
        // scene.
        const std::size_t before = Device().Calls().size();
        EXPECT_GE(Enter(GameSceneID::Map, advert.longest), 0);
        const std::vector<std::string> calls(Device().Calls().begin() + before,
                                             Device().Calls().end());
        // The advert is asked for once: it isn't left out, and it isn't asked for again after a
        // failure.
        EXPECT_EQ(std::count(calls.begin(), calls.end(), "Locations.show(sceneTransitions)"), 1);
        while (!m_coming.empty()) Step();
        Step();
        // Checked after the last report is in, as one that comes during the next scene must not
        // take the touches or the music away.
        EXPECT_TRUE(IsBack());
    }
    // Muting a layer is something else than the pause that m_isSilent follows, so it is looked at
    // on its own.
    EXPECT_FALSE(
        Context::Root()->Injections().GetInstance<SoundManager>()->IsLayerMuted(SoundLayer::Main));
}

// One whose reports name it wrongly, and come twice, late or never.
TEST_F(Adverts, MayBeReportedAnyhow) {
    ListenToMusic();
    // The fixed seed gives the same 30 adverts on each run, so a failure can be repeated.
    std::mt19937 random(1);
    // A choice that is listed twice is drawn twice as often: true, true, false gives true in two
    // of three draws.
    const auto oneOf = [&random](auto... choices) {
        return std::array{choices...}[random() % sizeof...(choices)];
    };
    for (int i = 0; i < 30; ++i) {
        Advert advert = {"", oneOf(1, 3)};
        // While an advert that answers 3 is on, the music has to be silent; with 1 it plays on. A
        // device that can't tell says throughout that it sees no view.
        const bool isHeard = advert.shown == 3, canTell = oneOf(true, true, false);
        const double begin = oneOf(0.1, 0.4), end = begin + oneOf(0.2, 2.0);
        constexpr double Never = 1000;
        // Queues a message once, twice or not at all, each time punctually or a second late, and
        // returns the time of the earliest one, or Never.
        const auto report = [&](double time, const char* message) {
            double first = Never;
            const std::string right = fmt::format(
                R"({{"location": "sceneTransitions", "attributes": {}}})", advert.shown);
            for (int times = oneOf(1, 1, 1, 2, 2, 0); times > 0; --times) {
                const double late = time + oneOf(0.0, 0.0, 1.0);
                first = std::min(first, late);
                // Only two of the five texts name the advert rightly. The times worked out below
                // don't ask which was drawn, so a report has to count whatever it names.
                advert.happenings.push_back(
                    {late, message,
                     oneOf(right, right, std::string("{}"), std::string("no json"),
                           std::string(R"({"location": "interstitial"})"))});
            }
            return first;
        };
        const double toldBegin = report(begin, "OnShown");
        const double toldEnd = report(end, oneOf("OnClosed", "OnClosed", "OnShownFailed"));
        // A reported end decides. Take an advert from 0.4 to 2.4 whose end is never reported: if
        // its begin was reported at 0.4 and the device can tell, the game sees the view go and
        // must be back by 5.4. If the device can't tell, the game waits for LongestShow after the
        // reported begin. Without any report it gives up after 12 seconds.
        double last = toldEnd;  // when the game must go on
        if (toldEnd == Never)
            last = toldBegin == Never           ? 12
                   : canTell && toldBegin < end ? end + 3
                                                : toldBegin + ILocationManager::LongestShow;
        // Reported after its end, it seems to begin once more, for three seconds.
        for (const Happening& one : advert.happenings)
            if (one.message == std::string_view("OnShown") && one.seconds >= toldEnd)
                last = std::max(last, one.seconds + 3);
        // Step sends from the front, so the reports have to be sorted; those of the same time keep
        // the order in which they were drawn.
        std::stable_sort(advert.happenings.begin(), advert.happenings.end(),
                         [](const auto& a, const auto& b) { return a.seconds < b.seconds; });
        std::string trace = fmt::format("advert {}, {}, {}:", i, isHeard ? "heard" : "quiet",
                                        canTell ? "seen" : "unseen");
        for (const Happening& one : advert.happenings)
            trace += fmt::format(" {:.1f} {} {}", one.seconds, one.message, one.location);
        SCOPED_TRACE(trace);

        m_asked = -1;
        Offer(advert);
        // Seconds since the request, or -1 before it.
        const auto time = [this] { return m_asked < 0 ? -1 : m_time - m_asked; };
        Device().Tell("Locations.isLocationReady", advert.shown);
        // The view is there from begin to end, whatever the reports say about it.
        Device().Tell("Locations.isViewVisible", [&](const JavaValues&) {
            return JavaValue(canTell && time() >= begin && time() < end);
        });
        ASSERT_TRUE(GameMainController::EnterScene(GameSceneID::Map));
        int wrong = 0;  // frames in a row
        // Goes on after the new scene has come, until all reports are in and last has passed,
        // since a late report can still silence the music.
        while (GameMainController::CurrentSwitch() || !m_coming.empty() || time() < last + 0.1) {
            Step();
            // Between the end and last nothing is checked, as the game may not know yet that the
            // advert is over. Before the request and after last, the music must play and the
            // touches must be free.
            bool isRight = true;
            if (time() >= 0 && time() < end)
                isRight = m_isSilent == isHeard;
            else if (time() < 0 || time() >= last)
                isRight = !m_isSilent && !DravoEventSystem::Instance()->AreTouchesBlocked();
            wrong = isRight ? 0 : wrong + 1;
            // A change may take two frames to arrive; the third wrong one in a row fails.
            ASSERT_LE(wrong, 2) << time();
            ASSERT_LT(time(), last + 3) << "The next scene doesn't come.";
        }
        ASSERT_GE(m_asked, 0) << "It wasn't asked for.";
        EXPECT_TRUE(IsBack());
    }
}

// The SDK says that it sees a view, and reports nothing, or its activity is destroyed.
TEST_F(Adverts, EndWithoutAReport) {
    const Advert adverts[] = {
        {"accepted", 3, {}, 20},
        {"destroyed before it begins", 3, {{0.5, "OnNativeAndroidDestroy"}}, 10},
        {"destroyed", 3, {{0.5, "OnShown"}, {2, "OnNativeAndroidDestroy"}}, 10},
        {"accepted video", 3, {}, 120.1},
        {"destroyed video", 3, {{0.5, "OnRewardedAdWillShow"}, {2, "OnNativeAndroidDestroy"}}, 3},
    };
    for (const Advert& advert : adverts) {
        SCOPED_TRACE(advert.name);
        // Each case starts a new game, so that nothing is left over from an advert that never
        // reported its end.
        driver.Restart();
        ASSERT_TRUE(driver.Arrives("CoverPage"));
        GameMainController::Record()->SetDurationTime(3);
        ListenToMusic();
        Offer(advert);
        m_asked = -1;
        // From the request on, both answers stay true for good, so the game can't learn from them
        // that the advert is over.
        for (const char* call : {"Locations.isViewVisible", "RewardedAds.isAdPlaying"})
            Device().Tell(call, [this](const JavaValues&) { return JavaValue(m_asked >= 0); });
        // The end of the name decides whether the case is a rewarded video or a change of scene.
        if (std::string_view(advert.name).ends_with("video"))
            EXPECT_TRUE(Watch(advert.longest));
        else
            EXPECT_GE(Enter(GameSceneID::Map, advert.longest), 0);
        EXPECT_GE(m_asked, 0);
        EXPECT_TRUE(IsBack());
        // The next one, too.
        EXPECT_GE(Enter(GameSceneID::CoverPage, 20), 0);
        // A video without a reported end is given up after two minutes; the tenth of a second
        // leaves room for a few frames.
        EXPECT_TRUE(Watch(120.1));
        EXPECT_TRUE(IsBack());
    }
}

// A device with nothing to show costs no time.
TEST_F(Adverts, TakeNoTimeWhenThereAreNone) {
    // Nothing has been offered to this device. The first change of scene is in a game old enough
    // for adverts, the second in one that has played for no time, and both must take equally long.
    const double withAdverts = Enter(GameSceneID::Map, 20);
    GameMainController::Record()->SetDurationTime(0);
    EXPECT_NEAR(Enter(GameSceneID::Map, 20), withAdverts, 0.1);
}

// Whatever the device breaks, the game starts and goes on.
TEST_F(Adverts, MayBreakTheNativeSide) {
    const Advert advert = {"closed", 3, {{0.2, "OnShown"}, {0.5, "OnClosed"}}, 15};
    // The game's last event still goes through the device, after this test.
    static std::set<std::string> failed;
    failed.clear();
    std::shared_ptr<FailingSide> side;
    // Each round plays a new game in which one more call breaks, the first whose name hasn't
    // failed yet. The loop ends with the game in which nothing new was left to break.
    do {
        driver.Restart();
        Offer(advert);
        side = std::make_shared<FailingSide>(Java::Side(), failed);
        Java::SetSide(side);
        ASSERT_TRUE(driver.Arrives("CoverPage")) << side->broken;
        GameMainController::Record()->SetDurationTime(3);
        // The broken call may be one that the end of the advert depends on, so the limit is as
        // wide as for an advert that is never closed.
        ASSERT_GE(Enter(GameSceneID::Map, 130), 0) << side->broken;
        EXPECT_TRUE(IsBack()) << side->broken;
    } while (!side->broken.empty());
    // Without this the test would also pass if the game had hardly called the device. These two
    // names show that both the start and the advert itself were broken once.
    EXPECT_TRUE(failed.contains("engineStart") && failed.contains("show"));
}

// A banner lifts what keeps above it, by as much as it covers, and lets it down again.
TEST_F(Adverts, LiftWhatKeepsAboveABanner) {
    const float dpi = Application::ScreenDpi();
    const int width = Application::ScreenWidth(), height = Application::ScreenHeight();
    Application::SetScreen(1366, 768, 160);
    // A tenth of the screen's height of 768, which is 1 unit in the scene.
    Device().Tell("Banners.getAdHeight", 76.8f);
    SceneObject& text = SceneObject::CreateRect("Text", &Driver::Find("Canvas_UI").GetTransform());
    text.AddComponent<AdjustToBannersHeightView>();
    driver.Step(2);
    const float before = text.GetTransform().GetPosition().y;
    // Both positions are compared with the one before the banner, so after the hiding the text
    // must be back exactly where it began.
    for (const auto& [message, units] : {std::pair("onBannerShown", 1.0f), {"onBannerHidden", 0}}) {
        Java::SendMessage("DravoEventSystem", message);
        driver.Step();
        EXPECT_NEAR(text.GetTransform().GetPosition().y - before, units, 0.001) << message;
    }
    Application::SetScreen(width, height, dpi);  // for the next game of this program
}

// The SDK reports on threads of its own, whatever the game is doing.
TEST_F(Adverts, ReportFromOtherThreadsWhileScenesChange) {
    std::atomic<bool> isOver = false;
    int loaded = 0;
    // The counter is a plain int, which holds only if reports from the other thread reach their
    // listeners on the game's own.
    DravoEventSystem::Instance()->onLocationLoadedEvent.Add(
        [&loaded](const std::string&, std::int64_t) { ++loaded; });
    std::thread sdk([&isOver] {
        // Uses both ways in for a report, and asks for the scene's name as well, about once a
        // millisecond while scenes are torn down and built.
        while (!isOver) {
            Java::SendMessage("DravoEventSystem", "OnLocationLoaded", Location);
            DravoEventSystem::DravoEventCallbackFromNative("OnLocationLoaded", Location);
            DravoEventSystem::OnGetSceneName();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    });
    // A failure here must not leave the test, as an ASSERT would: a thread that is destroyed
    // before it is joined ends the whole program.
    for (const GameSceneID scene : {GameSceneID::Map, GameSceneID::Spa, GameSceneID::Map})
        EXPECT_TRUE(driver.Enters(scene));
    isOver = true;
    // The thread reads isOver and calls into the game, so it must be finished before either is
    // gone.
    sdk.join();
    // Shows that reports did get through during the changes, and weren't just dropped.
    EXPECT_GT(loaded, 10);
}

// As the game runs for its developers, without a server.
TEST(Editor, HasTheDebugPanel) {
    Driver driver(App::FirstLevel, {}, true);
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    for (int i = 0; i < 2; ++i) Player::Tap("DebugCanvas/Canvas/Open");
    driver.Step(2);
    EXPECT_EQ(Driver::Find("Facts/Time").GetComponentInChildren<Text>()->GetText(),
              "0001-01-01 00:00:00");
    EXPECT_FALSE(driver.Console().Have("Exception"));
}

// What a developer's checks say on a device that has everything.
TEST_F(Adverts, PassTheChecksOfTheDebugPanel) {
    // Makes an answer that sends its messages before it returns, so the game hears that an advert
    // was shown and closed while its own call for it is still running. The location comes from the
    // first argument, which must be a string; a call without arguments sends an empty text.
    const auto answer = [](std::vector<const char*> messages, JavaValue value) {
        return [messages = std::move(messages), value](const JavaValues& arguments) {
            const std::string location =
                arguments.empty()
                    ? ""
                    : fmt::format(R"({{"location": "{}"}})", std::get<std::string>(arguments[0]));
            for (const char* message : messages)
                Java::SendMessage("DravoEventSystem", message, location);
            return value;
        };
    };
    StandInSide& device = Device();
    device.Tell("Locations.isLocationReady", std::int64_t{1});
    device.Tell("Locations.show", answer({"OnShown", "OnClosed"}, std::int64_t{1}));
    device.Tell("RewardedAds.isAdReady", true);
    device.Tell("RewardedAds.showAd",
                answer({"OnRewardedAdShouldReward", "OnRewardedAdDidClose"}, true));
    device.Tell("Banners.isActive", true);
    device.Tell("Banners.show", answer({"onBannerShown"}, true));
    device.Tell("Banners.hide", answer({"onBannerHidden"}, JavaValue()));
    const auto suite = MakeOwned<PublishingTestSuite>();
    Context::Root()->Inject(*suite);
    std::string told;
    // The checks share one game and depend on their order: the banner is shown before it is
    // hidden.
    for (const Ref<TestCase>& check : suite->tests) {
        check->Run([&](const TestCaseResult& result) {
            told += fmt::format("{}: {} {}\n", check->Description, EnumText(result.Result),
                                result.Details);
        });
        // A result may come some frames later. Waiting here keeps the lines in the order of the
        // checks.
        driver.Step(5);
    }
    // Compared as one text, so a check that answers twice, out of turn or not at all fails as
    // well.
    EXPECT_EQ(told,
              "Show Session Start: Success Successfully shown\n"
              "Show Rewarded Ads: Success Successfully shown\n"
              "Show Interstitial: Success Successfully shown\n"
              "Show Banners: Success Successfully shown\n"
              "Hide Banners: Success \n"
              "MoreApps: Success More Apps Available\n");
}
