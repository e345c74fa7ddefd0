/*
 * Small scenes that try the publishing SDK one service at a time, each offering its actions as
 * named operations. Most subscribe to the hub's events first and set up the SDK afterwards, so
 * that what setup brings about is written down too. The actions then reach a service through
 * TellDravo when no answer is needed, or through AskDravo with a fallback for when there is no
 * service. Results go to the console.
 */
#include "publishing/demo/SdkDemos.h"

#include "engine/object/Operations.h"
#include "engine/object/World.h"
#include "engine/routine/Clock.h"
#include "publishing/sdk/DravoEventSystem.h"

namespace game {
namespace {

// Shared by the plain and the timed test so that they differ in name and flag alone. Both carry
// one parameter and go to the SDK's internal targets.
void SendTestEvent(const char* name, bool timed) {
    TellDravo(&DravoMgr::GetAnalyticsService, [&](IDravoAnalytics& analytics) {
        analytics.LogEvent(AnalyticsTargets::ANALYTICS_DRAVO_INTERNAL_TARGETS, name,
                           {{"paramKey", "paramVal"}}, timed);
    });
}

}  // namespace

bool SdkDemo::SetUp() const {
    // The instance is touched only where the SDK is supported. Failure on either count gives false
    // and leaves the console silent.
    const bool isSetUp = DravoMgr::IsSupported() && DravoMgr::Instance()->Setup();
    if (isSetUp) Console::Log(ClassName() + " - Dravo Setup success!");
    return isSetUp;
}

// ---- The SDK itself

void DravoSDKCoreDemo::OnFirstFrame() {
    // The hub can be absent; the scene then goes on to setup without writing events down.
    if (const auto hub = DravoEventSystem::Instance()) {
        WriteDown(hub->onResumeEvent, "OnResume - resumeState =");
        WriteDown(hub->onConfigurationReady, "OnConfigurationReady");
        WriteDown(hub->onDravoReady, "OnDravoReady");
    }
    // Last on purpose: a subscription made after it could miss events raised during setup.
    SetUp();
}

// ---- Banners

void BannersDemo::Offer(Operations& operations) {
    // Keeps the operations that the base offers; the two below are added to them.
    SdkDemo::Offer(operations);
    operations("ShowBanners", this, &BannersDemo::ShowBanners);
    operations("HideBanners", this, &BannersDemo::HideBanners);
}

void BannersDemo::OnFirstFrame() {
    if (const auto hub = DravoEventSystem::Instance()) {
        WriteDown(hub->onBannerConfigurationUpdateEvent, "OnBannerConfigurationUpdate");
        WriteDown(hub->onBannerFailedEvent, "OnBannerFailed");
        WriteDown(hub->onBannerShownEvent, "OnBannerShown");
        WriteDown(hub->onDravoReady, "OnDravoReady");
    }
    // Follows the subscriptions, so a banner configuration that arrives during setup is heard.
    SetUp();
}

void BannersDemo::ShowBanners() {
    // TellDravo returns false when there was no service to tell, which is the one case written
    // down here. What becomes of the banner shows up through the events above.
    if (!TellDravo(&DravoMgr::GetBannersService, [](IDravoBanners& it) { it.Show(); }))
        Console::Log("Banners - ShowBanners - banner service null");
}

void BannersDemo::HideBanners() {
    if (!TellDravo(&DravoMgr::GetBannersService, [](IDravoBanners& it) { it.Hide(); }))
        Console::Log("Banners - HideBanners - banner service null");
}

// ---- Rewarded videos

void DemoRewardedAds::Offer(Operations& operations) {
    SdkDemo::Offer(operations);
    operations("ShowAd", this, &DemoRewardedAds::ShowAd);
    operations("IsAdReady", this, &DemoRewardedAds::IsAdReady);
}

// Subscribes at creation, where the other scenes wait for the first frame.
void DemoRewardedAds::OnCreate() {
    if (const auto hub = DravoEventSystem::Instance()) {
        WriteDown(hub->onRewardedAdWillShowEvent, "OnRewardedAdWillShow");
        WriteDown(hub->onRewardedAdDidClosedWithResultEvent, "OnRewardedAdDidClosedWithResult");
        WriteDown(hub->onRewardedAdIsNotReadyEvent, "OnRewardedAdIsNotReady");
        WriteDown(hub->onRewardedAdIsReadyEvent, "OnRewardedAdIsReady");
    }
    SetUp();
}

void DemoRewardedAds::ShowAd() {
    // ShowAd is called only if an advert is ready, as && stops at the first false. The result is
    // dropped, and the subscribed events tell how it went.
    AskDravo(&DravoMgr::GetRewardedAdsService, false,
             [](IDravoRewardedAds& ads) { return ads.IsAdReady() && ads.ShowAd(); });
}

void DemoRewardedAds::IsAdReady() {
    // The fallback is a text and not false, so a missing service can be told from an advert that
    // isn't ready: it gives "DemoRewardedAds - rewarded ads service null".
    const std::string answer =
        AskDravo(&DravoMgr::GetRewardedAdsService, std::string("rewarded ads service null"),
                 [](IDravoRewardedAds& ads) { return "IsAdReady = " + TextOf(ads.IsAdReady()); });
    Console::Log("DemoRewardedAds - " + answer);
}

// ---- Locations

void LocationMgrDemo::Offer(Operations& operations) {
    SdkDemo::Offer(operations);
    operations("ReportLocation", this, &LocationMgrDemo::ReportLocation);
    operations("IsLocationReady", this, &LocationMgrDemo::IsLocationReady);
    operations("Show", this, &LocationMgrDemo::Show);
}

void LocationMgrDemo::OnFirstFrame() {
    if (const auto hub = DravoEventSystem::Instance()) {
        WriteDown(hub->onClosedEvent, "OnClosed");
        WriteDown(hub->onConfigurationLoadedEvent, "OnConfigurationLoaded");
        WriteDown(hub->onLocationFailedEvent, "OnLocationFailed");
        WriteDown(hub->onLocationLoadedEvent, "OnLocationLoaded");
        WriteDown(hub->onShownEvent, "OnShown");
        WriteDown(hub->onShownFailedEvent, "OnShownFailed");
        WriteDown(hub->pauseGameMusicEvent, "PauseGameMusic");
        // A second listener beside the one that writes the event down. It shows the session start
        // location as soon as that has loaded; other locations are just logged. Its number isn't
        // used.
        hub->onLocationLoadedEvent.Add(this, [](const std::string& location, std::int64_t) {
            if (location == SESSION_START_LOCATION_NAME)
                TellDravo(&DravoMgr::GetLocationManagerService,
                          [&](IDravoLocationManagerService& it) { it.Show(location); });
        });
    }
    // Must stay below the listeners: if the session start location loaded during setup without
    // them, nothing would show it.
    SetUp();
}

void LocationMgrDemo::ReportLocation() {
    // Written before the call, so the line appears even when there is no service to report to.
    Console::Log(fmt::format("LocationMgrDemo : ReportLocation:{}", TEST_LOCATION));
    TellDravo(&DravoMgr::GetLocationManagerService,
              [](IDravoLocationManagerService& it) { it.ReportLocation(TEST_LOCATION); });
}

void LocationMgrDemo::IsLocationReady() {
    // False stands for a missing service as well as for a location that isn't ready; the log line
    // can't tell them apart.
    const bool isReady = AskDravo(
        &DravoMgr::GetLocationManagerService, false,
        [](IDravoLocationManagerService& it) { return it.IsLocationReady(TEST_LOCATION); });
    Console::Log(
        fmt::format("LocationMgrDemo : IsLocationReady:{}: {}", TEST_LOCATION, TextOf(isReady)));
}

void LocationMgrDemo::Show() {
    // The service answers with a number, which is logged as it is. The fallback is typed as a
    // 64-bit zero to match it, so a logged 0 may also mean that there was no service.
    const auto attributes =
        AskDravo(&DravoMgr::GetLocationManagerService, std::int64_t{0},
                 [](IDravoLocationManagerService& it) { return it.Show(TEST_LOCATION); });
    Console::Log(fmt::format("LocationMgrDemo : Show:{}: {}", TEST_LOCATION, attributes));
}

// ---- Ratings

void RateUsDemo::Offer(Operations& operations) {
    SdkDemo::Offer(operations);
    operations("onAddSatisfactionPointClick", this, &RateUsDemo::onAddSatisfactionPointClick);
    operations("onAddLargeSatClick", this, &RateUsDemo::onAddLargeSatClick);
    operations("onShouldShowClick", this, &RateUsDemo::onShouldShowClick);
    operations("onShowClick", this, &RateUsDemo::onShowClick);
    operations("onNeverShowClick", this, &RateUsDemo::onNeverShowClick);
}

void RateUsDemo::onAddSatisfactionPointClick() {
    // The service's own answer is logged. A false can also be the fallback, here and in the next
    // two methods.
    const bool result = AskDravo(&DravoMgr::GetRateUs, false, [](IDravoRateUs& rateUs) {
        return rateUs.SmallSatisfactionPointReached();
    });
    Console::Log("onAddSatisfactionPointClick:: result - " + TextOf(result));
}

void RateUsDemo::onAddLargeSatClick() {
    const bool result = AskDravo(&DravoMgr::GetRateUs, false, [](IDravoRateUs& rateUs) {
        return rateUs.LargeSatisfactionPointReached();
    });
    Console::Log("onAddLargeSatClick:: result - " + TextOf(result));
}

void RateUsDemo::onShouldShowClick() {
    // Only asks whether the prompt is due and shows nothing; onShowClick does that without asking
    // first.
    const bool result = AskDravo(&DravoMgr::GetRateUs, false,
                                 [](IDravoRateUs& rateUs) { return rateUs.ShouldShowRateUs(); });
    Console::Log("onShouldShowClick:: result - " + TextOf(result));
}

void RateUsDemo::onShowClick() {
    TellDravo(&DravoMgr::GetRateUs, [](IDravoRateUs& rateUs) { rateUs.Show(true); });
}

void RateUsDemo::onNeverShowClick() {
    // Gives no line in the console, unlike the three questions above.
    TellDravo(&DravoMgr::GetRateUs, [](IDravoRateUs& rateUs) { rateUs.NeverShow(); });
}

// ---- Campaigns inside the game's screen

void NativeCampaignDemoScene::Offer(Operations& operations) {
    SdkDemo::Offer(operations);
    operations("Show", this, &NativeCampaignDemoScene::Show);
    operations("Hide", this, &NativeCampaignDemoScene::Hide);
}

// The canvas is off while the SDK is set up, so its buttons can't be used too early. Setup runs
// even if no canvas is found, and then there is no text field either.
void NativeCampaignDemoScene::OnFirstFrame() {
    const Ref<SceneObject> canvas = World::Find("Canvas");
    if (canvas) canvas->SetActive(false);
    SetUp();
    if (!canvas) return;
    // Looked up while the canvas is still off, so the field is known before the player can press
    // Show.
    m_location = canvas->GetComponentInChildren<InputField>(true);
    canvas->SetActive(true);
}

std::string NativeCampaignDemoScene::Location() const {
    // The field is missing if the scene has no canvas or the canvas has no input field; that is
    // treated like an empty one.
    const std::string typed = m_location ? m_location->GetText() : "";
    // Show and Hide each read the field anew. With "shop" typed both use "shop", with nothing
    // typed both use "homeScreen"; if the text changes in between, Hide names another location
    // than the one shown.
    return typed.empty() ? "homeScreen" : typed;
}

void NativeCampaignDemoScene::Show() {
    TellDravo(&DravoMgr::GetNativeCampaign,
              [this](IDravoNativeCampaign& campaign) { campaign.Show(Location()); });
}

void NativeCampaignDemoScene::Hide() {
    TellDravo(&DravoMgr::GetNativeCampaign,
              [this](IDravoNativeCampaign& campaign) { campaign.Hide(Location()); });
}

void NativeCampaignDemoSceneCubeRotator::Describe(Fields& fields) {
    Component::Describe(fields);
    // Listed under this name with the component's fields, after those of the base.
    fields("speed", speed);
}

void NativeCampaignDemoSceneCubeRotator::OnFrame() {
    // Scaled by the frame's time, so the turn follows the time passed and not the number of
    // frames: at speed 50, two frames of 0.01 turn the cube as far as one of 0.02, which is 1. It
    // turns about the second axis alone.
    GetTransform().Rotate({0, speed * Clock::FrameTime(), 0});
}

// ---- Analytics

void AnalyticsDemo::Offer(Operations& operations) {
    SdkDemo::Offer(operations);
    operations("LogEvent", this, &AnalyticsDemo::LogEvent);
    operations("LogTimedEvent", this, &AnalyticsDemo::LogTimedEvent);
    operations("EndTimedEvent", this, &AnalyticsDemo::EndTimedEvent);
}

void AnalyticsDemo::OnFirstFrame() {
    // The SDK hears that the app is ready only after a successful setup, which also means that the
    // instance may be used.
    if (SetUp()) DravoMgr::Instance()->AppIsReady();
}

void AnalyticsDemo::LogEvent() {
    SendTestEvent("testEventName", false);
}

void AnalyticsDemo::LogTimedEvent() {
    // Opens the event that EndTimedEvent closes; the name has to be the same in both.
    SendTestEvent("testTimedEventName", true);
}

void AnalyticsDemo::EndTimedEvent() {
    TellDravo(&DravoMgr::GetAnalyticsService, [](IDravoAnalytics& analytics) {
        // The type is spelled out because EndLogEvent has two overloads that differ only in their
        // parameter list. The parameter here is another one than at the start, so the two ends can
        // be told apart.
        analytics.EndLogEvent("testTimedEventName", AnalyticsParams{{"paramKey2", "paramVal2"}});
    });
}

}  // namespace game
