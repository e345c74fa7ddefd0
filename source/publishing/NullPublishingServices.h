#pragma once

#include "kernel/services/IAnalyticsService.h"
#include "kernel/services/ICrashTools.h"
#include "kernel/services/IDravoCoreServices.h"
#include "kernel/services/IRateUsService.h"
#include "kernel/services/NullServices.h"
#include "publishing/ads/IBannerAds.h"
#include "publishing/ads/IRewardedAds.h"
#include "publishing/startup/IDravoCoreInitializer.h"

// The publishing services of a game that has no publishing SDK. The start-up binds them where the
// game's configuration names no others.
namespace game {

class NullDravoCoreInitializer : public NullService, public IDravoCoreInitializer {
public:
    Promise<> Init() override {
        // Resolved before it is handed out, so whoever waits for the start-up goes on without a
        // delay.
        promise.Resolve();
        return promise;
    }
    // True even before Init has been called, as there is nothing to wait for.
    bool Done() const { return true; }

private:
    Promise<> promise;
};

class NullDravoCoreServices : public Object, public IDravoCoreServices {
public:
    // Does nothing with the press and answers false.
    bool OnBackPressed() override { return false; }
};

class NullBannerAds : public Object, public IBannerAds {
public:
    void Inject(Injector& injector) override;

    // The signals come from Inject, so these getters have nothing to give before injection.
    Ref<BannerAdsShownSignal> bannerAdsShownSignal() const override { return m_shown; }
    Ref<BannerAdsHiddenSignal> bannerAdsHiddenSignal() const override { return m_hidden; }
    Ref<BannerAdsWillDisplaySignal> bannerAdsWillDisplaySignal() const override {
        return m_willDisplay;
    }
    Ref<BannerAdsClosedSignal> bannerAdsClosedSignal() const override { return m_closed; }
    bool IsShowing() override { return true; }
    // Nothing is ever shown or hidden, so nothing resolves these.
    Promise<> Show() override { return {}; }
    // A caller must not make its further steps depend on this promise or the one from Show.
    Promise<> Hide() override { return {}; }
    bool IsAlignedToTop() override { return false; }
    float GetAdHeight() override { return 0; }
    // A share of 0 leaves AdjustToBannersHeightView where it is whatever IsShowing answers: it
    // adds 0 * 10 = 0 to the original y.
    float GetAdHeightInPercentage() override { return 0; }
    bool IsActive() override { return false; }

private:
    Ref<BannerAdsShownSignal> m_shown;
    Ref<BannerAdsHiddenSignal> m_hidden;
    Ref<BannerAdsWillDisplaySignal> m_willDisplay;
    Ref<BannerAdsClosedSignal> m_closed;
};

// Every video ends at once, not watched.
class NullRewardedAds : public Object, public IRewardedAds {
public:
    Promise<bool> ShowAd() override {
        // False is the result of the video, not a failure: the promise is resolved, so code
        // waiting for the end of the ad still runs, but without a reward to give.
        m_promise.Resolve(false);
        return m_promise;
    }
    // Ready at any time, so a caller that asks first still goes on to ShowAd and learns the result
    // there.
    bool IsAdReady() override { return true; }
    bool IsAdPlaying() override { return false; }

private:
    Promise<bool> m_promise;
};

// The following say on the console what they were asked for.
class NullRateUsService : public Object, public IRateUsService {
public:
    bool SmallSatisfactionPointReached() override;
    bool LargeSatisfactionPointReached() override;
    bool ShouldShowRateUs() override;
    void Show() override;
    void DialogResultEvent(RateUsDialogResult result, bool never) override;
    void SetActive(bool active) override;
};

class NullAnalyticsProvider : public Object, public IAnalyticsService {
public:
    std::int64_t Targets() const override { return m_targets; }
    // The targets are kept only so that Targets can return them; LogEvent doesn't filter by them.
    void SetTargets(std::int64_t targets) override { m_targets = targets; }
    void LogEvent(const std::string& eventName, const AnalyticsParams&, bool timed) override;
    void LogEvent(std::int64_t targets, const std::string& eventName, const AnalyticsParams&,
                  bool timed) override;
    void EndLogEvent(const std::string& eventName, const AnalyticsParams&) override;
    void ReviveReport(const std::string& levelConfigId, bool, bool, bool, bool, int, int) override;
    void LevelReport(const std::string& levelConfigId, bool, bool, bool, int) override;
    void CinemaReport(const std::string& seriesId, const std::string& episodeId, const std::string&,
                      int, const std::string&) override;
    void CustomReport(const std::string& endPoint, const std::string& data) override;

private:
    std::int64_t m_targets = 0;
};

class NullDravoCrashTools : public Object, public ICrashTools {
public:
    void AddBreadCrumb(const std::string& crumb) override;
    void ClearAllBreadCrumbs() override;
};

}  // namespace game
