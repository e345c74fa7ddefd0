/*
 * Checks that the advert providers answer whoever asked for a video or a banner, and that the
 * house adverts are unpacked whole. The scripted device decides what the SDK replies to a call,
 * and Report plays the SDK's later messages, each followed by a frame. Requests leave short marks
 * in a string, which the tests compare and empty, so the order of the answers is checked along
 * with their number.
 */
#include <filesystem>

#include "engine/device/Application.h"
#include "engine/ioc/Context.h"
#include "engine/object/Operations.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "kernel/ioc/BaseContext.h"
#include "publishing/DeviceFixture.h"
#include "publishing/ads/DravoBannerAdsProvider.h"
#include "publishing/ads/DravoRewardedAdsProvider.h"

namespace game {
namespace {

// Serves as the component that a context is created on, and in the level's template as the
// receiver of OnClosed, which finds Hear by the name given in Offer.
class Owner : public Component {
public:
    void Offer(Operations& operations) override { operations("Hear", this, &Owner::Hear); }
    void Hear(bool watched) { heard += watched ? "+" : "-"; }
    std::string heard;
};

// A provider whose signals belong to the test.
class RewardedAdsTest : public DeviceTest {
protected:
    RewardedAdsTest() {
        Types::Add<Owner>();
        files.Add("Level.template.json", R"({"components": [{"type": "Owner"},
            {"type": "DravoRewardedAdsComponent", "OnClosed": [{"object": ".", "call": "Hear"}]}]})");
        options.contentFolders = {files.path};
        // The base fixture has already made an engine from the old options, so a new one is needed
        // for the content folder to count. The scripted device belongs to the fixture and is
        // handed on to it.
        Begin();
        device->Tell("RewardedAds.isAdReady", true);
        device->Tell("RewardedAds.showAd", true);
        Start();
        Component& owner = SceneObject::Create("Root").AddComponent<Owner>();
        InjectionBinder& binder = Context::Create<Context>(owner).Injections();
        BindShared<RewardedAdReadySignal, RewardedAdWillShowSignal, RewardedAdClosedSignal,
                   DravoRewardedAdsProvider>(binder);
        ads = binder.GetInstance<DravoRewardedAdsProvider>();
    }
    // Marks the outcome: + for a reward, - for none, ! for a request that failed.
    void Ask(const std::string& name) {
        ads->ShowAd()
            .Then([this, name](bool watched) { told += name + (watched ? "+ " : "- "); })
            .OnFail([this, name](const std::string&) { told += name + "! "; });
    }
    // The result is reported ahead of the close, and each report takes a frame of its own.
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
    const SceneObject& level = World::Instantiate(*Resources::Load<Template>("Level"));
    Step();
    Ask("a");
    EXPECT_EQ(Told(), "");
    Close(true);
    EXPECT_EQ(Told(), "a+ ");
    Ask("b");
    Close(false);
    EXPECT_EQ(Told(), "b- ");
    // The level's component hears both closes through its template, apart from the promises that
    // Ask waits on.
    EXPECT_EQ(level.GetComponent<Owner>()->heard, "+-");

    // Two fast taps: the video pays the second.
    Ask("c");
    Ask("d");
    Close(true);
    // A newer request takes the place of the waiting one, which is answered at once with false, so
    // a single video gives one reward.
    EXPECT_EQ(Told(), "c- d+ ");

    // A refused request and one during the video leave the first alone.
    Ask("e");
    device->Tell("RewardedAds.showAd", false);
    Ask("f");
    device->Tell("RewardedAds.isAdPlaying", true);
    Ask("g");
    // A refusal by the SDK is an answer of false, while asking during a running video fails the
    // promise. Neither touches e, which still gets its reward below.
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

    // In debug mode test buttons stand in for a video that the SDK doesn't have.
    DravoMgr::Instance()->SetDebugMode(true);
    device->Tell("RewardedAds.isAdReady", false);
    device->Tell("RewardedAds.showAd", false);
    Ask("j");
    EXPECT_EQ(Told(), "");
    Close(true);
    EXPECT_EQ(Told(), "j+ ");
}

// The provider, and a text that keeps above the banner.
class BannersTest : public DeviceTest {
protected:
    // Called by the test and not by a constructor, since the unpacking test has to script the
    // unzip call before its own Start.
    void Open() {
        device->Tell("Banners.getAdHeight", 50.0f);
        device->Tell("Banners.isActive", true);
        Start();
        Application::SetScreen(1400, 1000, 320);
        InjectionBinder& binder = GameContext();
        BindShared<BannerAdsShownSignal, BannerAdsHiddenSignal, BannerAdsWillDisplaySignal,
                   BannerAdsClosedSignal, RequestBannersSignal>(binder);
        binder.Bind<IBannerAds>().To<DravoBannerAdsProvider>().ToSingleton();
        banners = binder.GetInstance<IBannerAds>();
    }
    static InjectionBinder& GameContext() {
        Component& owner = SceneObject::Create("Root").AddComponent<Owner>();
        return Context::Create<Context>(owner).Injections();
    }

    Ref<IBannerAds> banners;
};

TEST_F(BannersTest, AnswerWithTheSdksReports) {
    Open();
    std::string told;
    // The returned handler keeps a reference to the test's string, which therefore has to outlive
    // the promises.
    const auto tell = [&told](const char* what) { return [&told, what] { told += what; }; };
    banners->Show().Then(tell("a"));
    banners->Show().Then([&] {
        told += "b";
        banners->Show().Then(tell("c"));  // asked for within the answer: waits for the next
    });
    EXPECT_EQ(told, "");
    Report("onBannerShown");
    EXPECT_EQ(std::exchange(told, ""), "ab");
    EXPECT_TRUE(banners->IsShowing());
    // On Android 160 dpi is one pixel per unit, so a height of 50 at 320 dpi is 100 pixels, a
    // tenth of the screen's 1000.
    EXPECT_FLOAT_EQ(banners->GetAdHeightInPercentage(), 0.1f);
    banners->Hide().Then(tell("d"));
    Report("onBannerHidden");
    EXPECT_EQ(told, "d");
    EXPECT_FALSE(banners->IsShowing());
}

// What breaks off while they are unpacked is made good by the next start.
TEST_F(BannersTest, UnpackTheHouseAdvertsWhole) {
    files.Add("shipped/mvdravo/houseAds.zip", "zip");
    // Leaves one file behind and then throws, as an unpacking cut short would. The final folder
    // must not exist after that, or a half-filled one would pass for complete.
    device->Tell("ZipDecompress.unzip", [this](const JavaValues&) -> JavaValue {
        files.Add("cache/mvdravo/unpacking/houseAds/first.png", "");
        throw JavaError("the battery is empty");
    });
    Start();
    const std::filesystem::path folder = files.path / "cache/mvdravo/houseAds";
    EXPECT_FALSE(std::filesystem::exists(folder));
    device->Tell("ZipDecompress.unzip", [this](const JavaValues&) {
        files.Add("cache/mvdravo/unpacking/houseAds/houseAds.json_google", "{}");
        return JavaValue(true);
    });
    // A new engine and a reset manager play the next launch, while the files of the first attempt
    // stay on disk.
    Begin();
    Start();
    // The archive's entry ends in _google, and the finished folder has it without that ending.
    EXPECT_TRUE(std::filesystem::exists(folder / "houseAds.json"));
}

}  // namespace
}  // namespace game
