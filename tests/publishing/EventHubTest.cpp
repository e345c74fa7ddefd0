#include <thread>

#include "engine/input/Input.h"
#include "engine/java/JavaProxy.h"
#include "engine/object/Handler.h"
#include "publishing/DeviceFixture.h"

namespace game {
namespace {

// Writes down what the hub tells its listeners.
class EventHubTest : public DeviceTest {
protected:
    // In debug mode, without anything the game itself would listen with.
    void Listen() {
        DravoMgr::Instance()->Setup(R"({"global": {"debug": "yes"}})");
        DravoEventSystem& hub = Hub();
        const auto location = [this](const char* name) {
            return [this, name](const std::string& location, std::int64_t attributes) {
                Tell(fmt::format("{} {} {}", name, location, attributes));
            };
        };
        hub.onLocationLoadedEvent.Add(location("loaded"));
        hub.onShownEvent.Add(location("shown"));
        hub.onShownFailedEvent.Add(location("shown failed"));
        hub.onClosedEvent.Add(location("closed"));
        hub.onLocationFailedEvent.Add(
            [this](const std::string& location, const std::string& error) {
                Tell("failed " + location + " " + error);
            });
        hub.pauseGameMusicEvent.Add([this](bool pause) { Tell(pause ? "quiet" : "loud"); });
        hub.onBlockTouches.Add([this](bool block) { Tell(block ? "locked" : "free"); });
        hub.onRewardedAdDidClosedWithResultEvent.Add(
            [this](bool rewarded) { Tell(rewarded ? "rewarded" : "not rewarded"); });
        hub.OnRemoteConsentModeReadyEvent.Add(
            [this](ConsentFormType type) { Tell(EnumText(type)); });
        hub.OnRequestPermissionsResultEvent.Add(
            [this](const std::vector<std::string>& names, const std::vector<bool>& granted) {
                for (std::size_t i = 0; i < names.size(); ++i)
                    Tell(fmt::format("{}={}", names[i], static_cast<bool>(granted[i])));
            });
        hub.onResumeEvent.Add([this](AppLifeCycleResumeState state) { Tell(EnumText(state)); });
        told.clear();
    }
    void Tell(const std::string& text) { told += told.empty() ? text : ", " + text; }
    std::string Take() { return std::exchange(told, {}); }
    void See(bool isVisible) { device->Tell("Locations.isViewVisible", isVisible); }
    void Ask(const char* location, std::int64_t attributes) {
        device->Tell("Locations.isLocationReady", attributes);
        device->Tell("Locations.show", attributes);
        DravoMgr::Instance()->GetLocationManagerService()->Show(location);
    }
    void Show(const char* location, std::int64_t attributes) {
        Ask(location, attributes);
        Report("OnShown", fmt::format(R"({{"location": "{}"}})", location));
    }

    std::string told;
};

TEST_F(EventHubTest, TurnsReportsIntoEvents) {
    Listen();
    const struct {
        const char *message, *value, *told;
    } cases[] = {
        {"OnLocationLoaded", R"({"location": "sessionStart"})", "loaded sessionStart 0"},
        {"OnLocationLoaded", "{}", "loaded ErrorLocation 0"},
        {"OnLocationLoaded", "no json", "loaded ErrorLocation 0"},
        {"OnLocationLoaded", R"({"location": "a", "attributes": "3"})", ""},
        {"OnLocationFailed", R"({"location": "a", "dravoError": "late"})", "failed a late"},
        {"OnRemoteConsentModeReady", R"({"consentFormType": "any"})", "ANY"},
        {"OnRemoteConsentModeReady", "[]", "NONE"},
        {"OnPermissionsRequestResult", "a;true;b;False;c", "a=true, b=false"},
        {"OnPermissionsRequestResult", "a;true;b;", "a=true, b=false"},
        // A video's close and its result come in any order, once each.
        {"OnRewardedAdShouldReward", "", ""},
        {"OnRewardedAdDidClose", "", "loud, rewarded"},
        {"OnRewardedAdDidClose", "", "loud"},
        {"OnRewardedAdShouldNotReward", "", "not rewarded"},
        {"OnResumeEvent", "ALCRS_NEW_SESSION", "ALCRS_NEW_SESSION"},
    };
    for (const auto& [message, value, expected] : cases) {
        Report(message, value);
        EXPECT_EQ(Take(), expected) << message << " " << value;
    }
}

TEST_F(EventHubTest, HoldsTouchAndMusicUntilNobodyCoversTheGame) {
    Listen();
    DravoEventSystem& hub = Hub();
    const auto touches = [] {
        Input::PutDown(1, {10, 10});
        Step();
        const auto count = Input::Touches().size();
        Input::Lift(1);
        Step(2);
        return count;
    };
    hub.PauseGameMusicEventNotification(3, true, DravoEventSystem::MUSIC_PAUSE_CALLER_LOC_MGR);
    Report("OnShown", R"({"location": "moreApps", "attributes": 3})");
    EXPECT_EQ(Take(), "quiet, locked, shown moreApps 3");
    EXPECT_EQ(touches(), 0u);
    Report("OnSplashAdded");
    Report("OnSplashRemoved");
    EXPECT_EQ(Take(), "quiet");  // the other still covers the game and holds the music
    EXPECT_EQ(touches(), 0u);
    // Without its attributes, and under another name.
    Report("OnClosed", R"({"location": "interstitial"})");
    EXPECT_EQ(Take(), "free, loud, closed moreApps 3, closed interstitial 0");
    EXPECT_EQ(touches(), 1u);

    // Content without music of its own leaves the game's alone.
    hub.PauseGameMusicEventNotification(1, true, "a");
    hub.PauseGameMusicEventNotification(2, true, "b");
    hub.PauseGameMusicEventNotification(2, false, "b");
    EXPECT_EQ(Take(), "quiet");  // a holds it
    hub.PauseGameMusicEventNotification(0, false, "a");
    EXPECT_EQ(Take(), "loud");
}

// A second location that doesn't show leaves alone what the first one holds.
TEST_F(EventHubTest, KeepsTheMusicOffUnderWhatIsStillShown) {
    device->Tell("Locations.isLocationReady", std::int64_t{3});
    device->Tell("Locations.show", std::int64_t{3});
    Listen();
    const auto locations = DravoMgr::Instance()->GetLocationManagerService();
    locations->Show("a");
    Report("OnShown", R"({"location": "a", "attributes": 3})");
    device->Tell("Locations.show", std::int64_t{0});
    locations->Show("b");
    EXPECT_EQ(Take(), "quiet, locked, shown a 3, quiet");
    device->Tell("Locations.show", std::int64_t{3});
    locations->Show("a");  // once more
    Report("OnShownFailed", R"({"location": "a", "attributes": 3})");
    EXPECT_EQ(Take(), "quiet, shown failed a 3");
    // Closed under another name it is over, and doesn't end again at the limit.
    Report("OnClosed", R"({"location": "interstitial", "attributes": 3})");
    EXPECT_EQ(Take(), "free, loud, closed a 3, closed interstitial 3");
    FrameLoop::Step(150);
    EXPECT_EQ(Take(), "");
}

// Also while the SDK sees its view. One may come over another.
TEST_F(EventHubTest, KeepsTheMusicOffForTwoMinutesAtMost) {
    Listen();
    Show("moreApps", 3);
    See(true);
    Step(119 * 30);
    EXPECT_EQ(Take(), "quiet, locked, shown moreApps 0");
    Step(2 * 30);
    EXPECT_EQ(Take(), "free, loud, closed moreApps 3");
    See(false);
    Show("a", 1);
    See(true);
    Show("b", 3);
    Report("OnClosed", R"({"location": "a"})");
    EXPECT_EQ(Take(), "locked, shown a 0, quiet, shown b 0, closed a 0");
    See(false);
    Report("OnClosed", R"({"location": "b"})");
    EXPECT_EQ(Take(), "free, loud, closed b 0");
}

// Whatever the SDK says of its view: between two parts of an advert there may be none, and the game
// may lie in the background.
TEST_F(EventHubTest, GoesOnWhenAnAdvertIsClosedAndNotBefore) {
    Listen();
    for (const bool canSee : {true, false}) {
        SCOPED_TRACE(canSee);
        Show("a", 3);
        See(canSee);
        Step(20);
        See(false);
        Step(20);
        FrameLoop::Step(150);
        Step(20);
        See(canSee);
        Step();
        EXPECT_EQ(Take(), "quiet, locked, shown a 0");
        Report("OnClosed", R"({"location": "a"})");  // the view fades out
        EXPECT_EQ(Take(), "free, loud, closed a 0");
        // Soon after it the same once more.
        See(false);
        Show("a", 3);
        See(canSee);
        Report("OnClosed", R"({"location": "a"})");
        EXPECT_EQ(Take(), "quiet, locked, shown a 0, free, loud, closed a 0");
        // An end without a name is that of what was asked for, whose begin may follow.
        See(false);
        Ask("b", 3);
        Report("OnClosed", "{}");
        EXPECT_EQ(Take(), "quiet, loud, shown failed b 3, closed ErrorLocation 0");
        Report("OnShown", R"({"location": "b"})");
        Step(2 * 30);
        EXPECT_EQ(Take(), "locked, shown b 0");
        Step(2 * 30);
        EXPECT_EQ(Take(), "free, closed b 0");
    }
    // On a phone the game rests under an advert, and no frame sees its view. Its end isn't
    // reported.
    Ask("a", 3);
    See(true);
    Hub().HandleDirectly("OnShown", R"({"location": "a"})");
    See(false);
    Step(4 * 30);
    EXPECT_EQ(Take(), "quiet, locked, shown a 0, free, loud, closed a 3");
}

// Whatever the SDK forgets to end.
TEST_F(EventHubTest, GivesTouchAndMusicBackInTheEnd) {
    Listen();
    const struct {
        const char *message, *begins, *ends;
    } cases[] = {
        {"OnSplashAdded", "locked, quiet", "free, loud"},
        {"BlockTouches", "locked", "free"},
    };
    const auto wait = [](int seconds) {
        while (seconds-- > 0) FrameLoop::Step(1);
    };
    for (const auto& [message, begins, ends] : cases) {
        Report(message);
        EXPECT_EQ(Take(), begins);
        wait(110);
        FrameLoop::Step(150);  // in the background
        EXPECT_EQ(Take(), "");
        wait(20);
        EXPECT_EQ(Take(), ends);
    }
    const auto ask = [](bool pause) {
        Hub().PauseGameMusicEventNotification(2, pause,
                                              DravoEventSystem::MUSIC_PAUSE_CALLER_REWARDED_ADS);
    };
    ask(true);
    wait(130);
    EXPECT_EQ(Take(), "quiet, loud, not rewarded");
    // The game may lie in the background meanwhile.
    Report("OnRewardedAdWillShow");
    FrameLoop::Step(150);
    Report("OnRewardedAdDidClose");
    Report("OnRewardedAdShouldReward");
    EXPECT_EQ(Take(), "quiet, loud, rewarded");
    // A request that is refused is over at once, and takes no time from an older one.
    ask(true);
    ask(false);
    wait(130);
    EXPECT_EQ(Take(), "quiet, loud");
    ask(true);
    ask(true);
    ask(false);
    wait(130);
    EXPECT_EQ(Take(), "quiet, quiet, loud, loud, not rewarded");
    // The end of a video without its result, and a request for another, which is refused or never
    // appears. The result may come after that.
    const struct {
        bool isRefused, hasResult;
        const char* told;
    } requests[] = {
        {true, false, "quiet, loud, quiet, loud, not rewarded"},
        {false, false, "quiet, loud, quiet, loud, not rewarded"},
        {false, true, "quiet, loud, quiet, rewarded, loud, not rewarded"},
    };
    for (const auto& [isRefused, hasResult, expected] : requests) {
        Report("OnRewardedAdWillShow");
        Report("OnRewardedAdDidClose");
        ask(true);
        if (isRefused) ask(false);
        if (hasResult) Report("OnRewardedAdShouldReward");
        wait(260);
        EXPECT_EQ(Take(), expected);
    }
    // What is asked for once more has all of its time again.
    for (int i = 0; i < 2; ++i) {
        Ask("a", 3);
        wait(8);
        EXPECT_EQ(Take(), "quiet");
    }
    wait(3);
    EXPECT_EQ(Take(), "loud, shown failed a 3");
    // It waits below whatever else covers the game.
    for (const auto& [begins, ends] : {std::pair("OnSplashAdded", "OnSplashRemoved"),
                                       {"OnRewardedAdWillShow", "OnRewardedAdDidClose"}}) {
        Report(begins);
        Ask("a", 3);
        Take();
        wait(20);
        Report(ends);
        wait(5);
        Report("OnShown", R"({"location": "a"})");
        wait(5);
        EXPECT_TRUE(Take().ends_with("locked, shown a 0")) << begins;
        Report("OnClosed", R"({"location": "a"})");
    }
}

// On threads of the SDK's own, which wait for the answer.
TEST_F(EventHubTest, TakesCallsFromOtherThreads) {
    std::shared_ptr<JavaProxy> delegate;
    device->Tell("ServiceManager.setEngineSyncDelegate", [&](const JavaValues& arguments) {
        delegate = std::get<std::shared_ptr<JavaProxy>>(arguments.at(0));
        return JavaValue();
    });
    Listen();
    ASSERT_TRUE(delegate);
    int ready = 0;
    Hub().onDravoReady.Add([&ready] { ++ready; });
    DravoEventSystem::RegisterNativeCallback("OnSpecial",
                                             [this](const std::string& value) { Tell(value); });
    const auto ask = [&](const std::string& message, const std::string& value = {}) {
        JavaValue answer;
        std::thread([&] {
            answer = delegate->Call("sendSyncMessageWithReturn", {message, value});
        }).join();
        return answer;
    };
    EXPECT_EQ(ask("OnGetSceneName"), JavaValue());
    DravoEventSystem::SetonGetSceneName([] { return "Map"; });
    EXPECT_EQ(ask("OnGetSceneName"), JavaValue(R"({"sceneName":"Map"})"));
    EXPECT_EQ(ask("OnLocationLoaded", R"({"location": "a"})"), JavaValue());
    EXPECT_EQ(ask("OnNothing"), JavaValue());
    std::thread([&] {
        delegate->Call("sendSyncMessage", {"OnDravoReady", ""});  // through the engine only
        DravoEventSystem::DravoEventCallbackFromNative("OnSpecial", "b");
        DravoEventSystem::DravoEventCallbackFromNative("OnShown", R"({"location": "c"})");
    }).join();
    EXPECT_EQ(Take(), "");
    Step();
    EXPECT_EQ(Take(), "loaded a 0, b, locked, shown c 0");
    EXPECT_EQ(ready, 0);
    EXPECT_TRUE(console->Have("sendSyncMessageWithReturn - method info is null."));
}

TEST_F(EventHubTest, IsThereOnceAndNotAfterItsEnd) {
    Listen();
    SceneObject::Create("Another").AddComponent<DravoEventSystem>();
    Step();
    EXPECT_EQ(World::FindComponents<DravoEventSystem>().size(), 1u);
    // Whoever waits hears of it, and nobody begins to wait again.
    Show("a", 3);
    Report("OnSplashAdded");
    Report("OnRewardedAdWillShow");
    EXPECT_EQ(Take(), "quiet, locked, shown a 0, quiet, quiet");
    Report("OnNativeAndroidDestroy");
    EXPECT_FALSE(DravoEventSystem::Instance());
    EXPECT_EQ(Take(), "closed a 3, free, loud, not rewarded");
    for (const char* call : {"RewardedAds.showAd", "RewardedAds.isAdPlaying"})
        device->Tell(call, true);
    EXPECT_EQ(DravoMgr::Instance()->GetLocationManagerService()->Show("a"), 0);
    const auto videos = DravoMgr::Instance()->GetRewardedAdsService();
    EXPECT_FALSE(videos->ShowAd() || videos->IsAdPlaying());
}

}  // namespace
}  // namespace game
