/*
 * Tests the drop-in component through its public interface, with the SDK's side scripted. Open
 * adds the component and listens to its events before the first frame, so that the session start
 * it shows by itself is heard too. Events and callbacks write into one string, which lets a test
 * check their order against each other. The last test changes the platform to show that callers
 * are answered even without the SDK.
 */
#include "publishing/DeviceFixture.h"
#include "publishing/sdk/Dravo.h"

namespace game {
namespace {

using testing::Contains;

// A game that has nothing but the drop-in component.
class DravoTest : public DeviceTest {
protected:
    DravoTest() {
        // Any test may change these answers later: here 1 lets a location be shown, and 0 refuses
        // it.
        device->Tell("Locations.isLocationReady", std::int64_t{1});
        device->Tell("Locations.show", std::int64_t{1});
        device->Tell("RewardedAds.isAdReady", true);
        device->Tell("RewardedAds.showAd", true);
    }
    // No frame is stepped here; the caller does that once the listeners are in place.
    Ref<IDravo> Open() {
        SceneObject::Create("Dravo").AddComponent<Dravo>();
        const Ref<IDravo> dravo = Dravo::Instance();
        const auto listen = [this](Event<>& event, const char* name) {
            event.Add([this, name] { told += std::string(name) + " "; });
        };
        listen(dravo->OnMuteSound, "mute");
        listen(dravo->OnUnmuteSound, "unmute");
        listen(dravo->OnSessionStartShown, "start");
        listen(dravo->OnSessionStartHidden, "started");
        listen(dravo->OnNewSession, "new");
        listen(dravo->OnRestartGame, "restart");
        return dravo;
    }
    Handler<> Over(const std::string& name) {
        return [this, name] { told += name + " "; };
    }
    Handler<bool> Watched(const std::string& name) {
        return [this, name](bool watched) { told += name + (watched ? "+ " : "- "); };
    }
    // Wraps the location in JSON, so "retry" becomes {"location": "retry"}. It also serves for
    // reports other than closes.
    void Close(const std::string& message, const std::string& location) {
        Report(message, R"({"location": ")" + location + R"("})");
    }
    std::string Told() { return std::exchange(told, {}); }

    std::string told;
};

TEST_F(DravoTest, ShowsTheStartOfASessionByItself) {
    const Ref<IDravo> dravo = Open();
    EXPECT_THAT(device->Calls(), Contains("LifeCycle.appIsReady()"));
    Step();
    EXPECT_EQ(Told(), "start ");
    Close("OnClosed", "sessionStart");
    EXPECT_EQ(Told(), "started ");
    Close("OnLocationLoaded", "sessionStart");
    Close("OnShownFailed", "sessionStart");
    // A start that is loaded but then fails to show still gets its hidden event, so a game that
    // waits for the end isn't left waiting.
    EXPECT_EQ(Told(), "start started ");
    // With this answer a resume counts as a restart: OnRestartGame comes first, OnNewSession stays
    // silent, and the session start is shown again.
    device->Tell("ResumeState.ordinal", std::int32_t{3});
    Report("onResumed");
    Step();
    EXPECT_EQ(Told(), "restart start ");

    // A second one takes itself away.
    SceneObject::Create("Dravo").AddComponent<Dravo>();
    Step();
    EXPECT_EQ(World::FindComponents<Dravo>().size(), 1u);
    EXPECT_EQ(Dravo::Instance(), dravo);
}

// However it goes, who waits is called, and once.
TEST_F(DravoTest, CallsBackOnce) {
    const Ref<IDravo> dravo = Open();
    Step();
    Told();
    const auto show = [&](const char* name) {
        return dravo->ShowInterstitial(InterstitialLocation::RETRY, Over(name));
    };
    EXPECT_TRUE(show("first"));
    EXPECT_TRUE(show("second"));  // takes the first one's place
    Close("OnClosed", "retry");
    Close("OnClosed", "retry");
    // The first handler was replaced and isn't called at all, and the second close finds nobody
    // waiting.
    EXPECT_EQ(Told(), "second ");
    EXPECT_TRUE(show("failed"));
    Close("OnShownFailed", "retry");
    EXPECT_TRUE(show("shown"));
    device->Tell("Locations.show", std::int64_t{0});
    // The refused request is called back at once and leaves the older one waiting, which is why
    // "too many" is told before "shown".
    EXPECT_FALSE(show("too many"));
    Close("OnClosed", "retry");
    EXPECT_FALSE(show("refused"));
    device->Tell("Locations.isLocationReady", std::int64_t{0});
    EXPECT_FALSE(show("not ready"));
    EXPECT_EQ(Told(), "failed too many shown refused not ready ");

    const auto close = [this] {
        Report("OnRewardedAdShouldReward");
        Report("OnRewardedAdDidClose");
    };
    dravo->ShowRewardedVideo(Watched("a"));
    dravo->ShowRewardedVideo(Watched("b"));
    Report("OnRewardedAdWillShow");
    device->Tell("RewardedAds.showAd", false);
    dravo->ShowRewardedVideo(Watched("c"));
    close();
    close();
    // Request a gives way to b and gets false, and c is refused while b's video runs. The first
    // close pays b; the second answers nobody.
    EXPECT_EQ(Told(), "mute mute a- mute c- unmute b+ unmute ");
    device->Tell("RewardedAds.isAdReady", false);
    dravo->ShowRewardedVideo(Watched("d"));
    // A video that isn't ready is answered without muting the game first.
    EXPECT_EQ(Told(), "d- ");
}

// On a desktop player it says what is missing, and calls back all the same.
TEST_F(DravoTest, WorksWithoutTheSdk) {
    options.facts.platform = Platform::Linux;
    // The base constructor has already made an Android engine, so the changed platform needs a new
    // one.
    Begin();
    const Ref<IDravo> dravo = Open();
    EXPECT_TRUE(console->Have("Dravo failed to initialize."));
    dravo->ShowRewardedVideo(Watched("video"));
    // The return value says that nothing is shown, but the handler runs all the same, so a game
    // can continue from the handler alone.
    EXPECT_FALSE(dravo->ShowInterstitial(InterstitialLocation::FAIL, Over("advert")));
    dravo->LogTimedEvent("event", {});
    EXPECT_EQ(Told(), "video- advert ");
    for (const char* line :
         {"Dravo: ShowRewardedVideo called although rewarded ads service does not exist. Will "
          "return false",
          "Dravo: LogTimedEvent called although analyitcs service does not exist. Will not send "
          "event."})
        EXPECT_TRUE(console->Have(line)) << line;
}

}  // namespace
}  // namespace game
