#pragma once

#include "presentation/views/GameView.h"
#include "publishing/ads/IBannerAds.h"
#include "publishing/locations/InterstitialSignals.h"

namespace game {

// Shows banners and the advert between scenes when a level's buttons say so.
class VeskDemo : public GameView {
public:
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;

    void ShowBanners() { bannersAds->Show(); }
    void HideBanners() { bannersAds->Hide(); }
    void ShowInterstitial() { requestInterstitialSignal->Dispatch(nullptr); }

private:
    Ref<IBannerAds> bannersAds;
    Ref<RequestInterstitialSignal> requestInterstitialSignal;
};

}  // namespace game
