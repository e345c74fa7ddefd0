#pragma once

#include <vector>

#include "engine/object/Operations.h"
#include "presentation/views/GameView.h"
#include "publishing/ads/IBannerAds.h"

namespace game {

// Keeps something of the interface above the banner while one is shown.
class AdjustToBannersHeightView : public GameView {
public:
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

private:
    void UpdatePosition();

    Ref<IBannerAds> bannerAds;
    Ref<BannerAdsShownSignal> bannerAdsShownSignal;
    Ref<BannerAdsHiddenSignal> bannerAdsHiddenSignal;
    float originalY = 0;
};

// Ties the banners to a level's objects, without code.
class DravoBannersComponent : public Component {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;

    void Show();
    void Hide();

private:
    void ShowByItself() {
        if (showAutomatically) Show();
    }

    bool keepAlive = true;
    bool showAutomatically = false;
    std::vector<Call> OnShown, OnHidden;
};

}  // namespace game
