#pragma once

#include "engine/ioc/Promise.h"
#include "publishing/ads/BannerSignals.h"

namespace game {

// Banners over the game.
class IBannerAds {
public:
    virtual ~IBannerAds() = default;
    virtual Ref<BannerAdsShownSignal> bannerAdsShownSignal() const = 0;
    virtual Ref<BannerAdsHiddenSignal> bannerAdsHiddenSignal() const = 0;
    virtual Ref<BannerAdsWillDisplaySignal> bannerAdsWillDisplaySignal() const = 0;
    virtual Ref<BannerAdsClosedSignal> bannerAdsClosedSignal() const = 0;
    virtual bool IsShowing() = 0;
    // Resolved when the banners are shown, or hidden.
    virtual Promise<> Show() = 0;
    virtual Promise<> Hide() = 0;
    virtual bool IsAlignedToTop() = 0;
    // In pixels.
    virtual float GetAdHeight() = 0;
    // As a fraction of the screen's height.
    virtual float GetAdHeightInPercentage() = 0;
    // Whether there are banners at all.
    virtual bool IsActive() = 0;
};

}  // namespace game
