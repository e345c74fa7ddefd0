/*
 * Declares a debug suite that tries out adverts, banners and locations on the running game. The
 * services arrive by injection, and the list of tests is then built from their state at that
 * moment.
 */
#pragma once

#include "kernel/services/ILocationManager.h"
#include "presentation/debug/TestSuite.h"
#include "publishing/ads/IBannerAds.h"
#include "publishing/ads/IRewardedAds.h"
#include "publishing/locations/InterstitialSignals.h"
#include "publishing/shelf/AppShelfSignals.h"

namespace game {

// The checks of adverts and the like.
class PublishingTestSuite : public TestSuite {
public:
    void Inject(Injector& injector) override;
    // The earliest point for Init, which calls the injected services to find out which tests can
    // run.
    void OnInjected() override { Init(); }
    void Init();

private:
    using Result = Handler<const TestCaseResult&>;

    // The verdict goes through the handler and not a return value, since the service may answer
    // later.
    void ShowSessionStart(const Result& result);
    void ShowRewardedAds(const Result& result);
    void ShowInterstitial(const Result& result);
    void ShowMoreApps(const Result& result);

    Ref<IRewardedAds> rewardedAds;
    Ref<ILocationManager> locationManager;
    Ref<IBannerAds> bannerAds;
    Ref<RequestAppShelfSignal> requestAppShelfSignal;
    Ref<RequestInterstitialSignal> requestInterstitialSignal;
    Ref<InterstitialDoneSignal> interstitialDoneSignal;
};

}  // namespace game
