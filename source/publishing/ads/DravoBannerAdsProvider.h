/*
 * Offers the SDK's banners as promises for single requests and as signals for lasting listeners.
 * The signals are injected, and the getters hand out the same ones that the SDK's reports
 * dispatch.
 */
#pragma once

#include "engine/object/Object.h"
#include "publishing/ads/IBannerAds.h"

namespace game {

// The SDK's banners as the game asks for them. Each request is answered by the next report that
// follows it.
class DravoBannerAdsProvider : public Object, public IBannerAds {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override;

    Ref<BannerAdsShownSignal> bannerAdsShownSignal() const override { return m_shown; }
    Ref<BannerAdsHiddenSignal> bannerAdsHiddenSignal() const override { return m_hidden; }
    Ref<BannerAdsWillDisplaySignal> bannerAdsWillDisplaySignal() const override {
        return m_willDisplay;
    }
    Ref<BannerAdsClosedSignal> bannerAdsClosedSignal() const override { return m_closed; }
    bool IsShowing() override { return _isShowingBanners; }
    Promise<> Show() override;
    Promise<> Hide() override;
    bool IsAlignedToTop() override;
    float GetAdHeight() override;
    float GetAdHeightInPercentage() override;
    bool IsActive() override;

private:
    void OnShown();
    void OnHidden();

    Ref<BannerAdsShownSignal> m_shown;
    Ref<BannerAdsHiddenSignal> m_hidden;
    Ref<BannerAdsWillDisplaySignal> m_willDisplay;
    Ref<BannerAdsClosedSignal> m_closed;
    Promise<> showBannersPromise, hideBannersPromise;
    // Changed by the reports in OnShown and OnHidden, not by the requests, so after Show() it can
    // stay false until the report comes.
    bool _isShowingBanners = false;
};

}  // namespace game
