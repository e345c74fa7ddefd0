/*
 * Offers the banner and interstitial actions by name and lets the injector fill the two references
 * they call through, so Inject must run before any of them.
 */
#include "publishing/demo/VeskDemo.h"

#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"

namespace game {

void VeskDemo::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("ShowBanners", this, &VeskDemo::ShowBanners);
    operations("HideBanners", this, &VeskDemo::HideBanners);
    operations("ShowInterstitial", this, &VeskDemo::ShowInterstitial);
}

void VeskDemo::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(bannersAds);
    injector(requestInterstitialSignal);
}

}  // namespace game
