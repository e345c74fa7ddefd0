#include "engine/ioc/Context.h"
#include "kernel/ioc/BaseContext.h"
#include "publishing/DeviceFixture.h"
#include "publishing/ads/DravoRewardedAdsProvider.h"

namespace game {
namespace {

class Owner : public Component {};

// A provider whose signals belong to the test.
class RewardedAdsTest : public DeviceTest {
protected:
    RewardedAdsTest() {
        device->Tell("RewardedAds.isAdReady", true);
        device->Tell("RewardedAds.showAd", true);
        Start();
        Component& owner = SceneObject::Create("Root").AddComponent<Owner>();
        InjectionBinder& binder = Context::Create<Context>(owner).Injections();
        BindShared<RewardedAdReadySignal, RewardedAdWillShowSignal, RewardedAdClosedSignal,
                   DravoRewardedAdsProvider>(binder);
        ads = binder.GetInstance<DravoRewardedAdsProvider>();
    }
    void Ask(const std::string& name) {
        ads->ShowAd()
            .Then([this, name](bool watched) { told += name + (watched ? "+ " : "- "); })
            .OnFail([this, name](const std::string&) { told += name + "! "; });
    }
    void Close(bool watched) {
        Report("OnRewardedAdWillShow");
        Report(watched ? "OnRewardedAdShouldReward" : "OnRewardedAdShouldNotReward");
        Report("OnRewardedAdDidClose");
    }
    std::string Told() { return std::exchange(told, ""); }

    Ref<DravoRewardedAdsProvider> ads;
    std::string told;
};

// One reward for one video, never two, and none lost.
TEST_F(RewardedAdsTest, PayOnceForEachVideo) {
    Ask("a");
    EXPECT_EQ(Told(), "");
    Close(true);
    EXPECT_EQ(Told(), "a+ ");
    Ask("b");
    Close(false);
    EXPECT_EQ(Told(), "b- ");

    // Two fast taps: the video pays the second.
    Ask("c");
    Ask("d");
    Close(true);
    EXPECT_EQ(Told(), "c- d+ ");

    // A refused request and one during the video leave the first alone.
    Ask("e");
    device->Tell("RewardedAds.showAd", false);
    Ask("f");
    device->Tell("RewardedAds.isAdPlaying", true);
    Ask("g");
    EXPECT_EQ(Told(), "f- g! ");
    device->Tell("RewardedAds.isAdPlaying", false);
    device->Tell("RewardedAds.showAd", true);
    Close(true);
    EXPECT_EQ(Told(), "e+ ");

    // Asked for within the answer: the next video, not the same again.
    ads->ShowAd().Then([this](bool) { Ask("i"); });
    Close(true);
    EXPECT_EQ(Told(), "");
    Close(true);
    EXPECT_EQ(Told(), "i+ ");
    Close(true);
    EXPECT_EQ(Told(), "");
}

}  // namespace
}  // namespace game
