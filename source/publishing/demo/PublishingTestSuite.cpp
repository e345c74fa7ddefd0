/*
 * Builds a list of manual checks for adverts and locations, each with a name, a flag for whether
 * it can run and a reason for when it can't. The flags come from the injected services, so Init
 * must follow Inject. A chosen test starts the real service and reports through the handler it was
 * given, often later, when the service answers.
 */
#include "publishing/demo/PublishingTestSuite.h"

#include "engine/ioc/Injector.h"

namespace game {
namespace {

// Gives the tests that show something the same pair of messages.
TestCaseResult Shown(bool isShown) {
    return TestCaseResult::CreateFromCondition(isShown, "Successfully shown", "Failed to show");
}

}  // namespace

void PublishingTestSuite::Inject(Injector& injector) {
    // The base takes its own services as well, so it has to be called too.
    TestSuite::Inject(injector);
    injector(rewardedAds);
    injector(locationManager);
    injector(bannerAds);
    injector(requestAppShelfSignal);
    injector(requestInterstitialSignal);
    injector(interstitialDoneSignal);
}

void PublishingTestSuite::Init() {
    // Wraps a member function in a handler and fills in the empty fourth text. The wrapper holds a
    // bare this, so it is good only while the suite lives.
    const auto add = [this](const char* name, auto test, bool isPossible, const char* reason) {
        AddTest([this, test](const Result& result) { (this->*test)(result); }, name, "", isPossible,
                reason);
    };
    const auto isReady = [this](const ApplicationLocation& it) {
        return locationManager->IsReady(it);
    };
    // Readiness is read once, while the list is built. A location that becomes ready afterwards
    // still has the old flag until Init is run again.
    add("Show Session Start", &PublishingTestSuite::ShowSessionStart,
        isReady(ApplicationLocation::AppLoaded), "Session Start location is not ready");
    add("Show Rewarded Ads", &PublishingTestSuite::ShowRewardedAds, rewardedAds->IsAdReady(),
        "Rewarded ads are not ready");
    add("Show Interstitial", &PublishingTestSuite::ShowInterstitial,
        isReady(ApplicationLocation::SceneTransitions), "Scene Transitions location is not ready");
    const bool hasBanners = bannerAds->IsActive();
    // Holds its own reference to the banners instead of going through the suite, as there is no
    // member function behind it.
    AddTest([banners = bannerAds](
                const Result& result) { banners->Show().Then([result] { result(Shown(true)); }); },
            "Show Banners", "", hasBanners, "Banner ads are not active");
    AddTest(
        [banners = bannerAds](const Result& result) {
            banners->Hide().Then(
                [result] { result(TestCaseResult::Create(TestCaseResultCode::Success, "")); });
        },
        "Hide Banners", "", hasBanners, "Banner ads are not active");
    add("MoreApps", &PublishingTestSuite::ShowMoreApps, isReady(ApplicationLocation::MoreApps),
        "More apps location is not ready");
}

void PublishingTestSuite::ShowSessionStart(const Result& result) {
    locationManager->Show(ApplicationLocation::AppLoaded)
        .Then([result](const LocationResult& show) { result(Shown(show.success)); })
        .OnFail([result](const std::string&) { result(Shown(false)); });
}

void PublishingTestSuite::ShowRewardedAds(const Result& result) {
    // Both an answer of false and a failed promise end as "Failed to show", so the test gets its
    // verdict either way.
    rewardedAds->ShowAd()
        .Then([result](bool isWatched) { result(Shown(isWatched)); })
        .OnFail([result](const std::string&) { result(Shown(false)); });
}

void PublishingTestSuite::ShowInterstitial(const Result& result) {
    // Subscribed before the request below, since an answer given during Dispatch would otherwise
    // be missed. AddOnce keeps an old run from answering for a later one.
    interstitialDoneSignal->AddOnce(
        [result](const LocationResult& show) { result(Shown(show.success)); });
    requestInterstitialSignal->Dispatch(nullptr);
}

void PublishingTestSuite::ShowMoreApps(const Result& result) {
    // Asked afresh, because the flag from Init may be out of date. The verdict concerns readiness
    // alone and is given before the shelf is requested.
    result(
        TestCaseResult::CreateFromCondition(locationManager->IsReady(ApplicationLocation::MoreApps),
                                            "More Apps Available", "More Apps Unavailable"));
    requestAppShelfSignal->Dispatch();
}

}  // namespace game
