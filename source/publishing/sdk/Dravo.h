#pragma once

#include <map>

#include "publishing/sdk/IDravo.h"
#include "publishing/sdk/IDravoAppLifeCycleManager.h"

namespace game {

// Offers the publishing SDK to a game that does nothing else about it: a level names this component
// once, and it starts the SDK by itself. This game starts it in its own way and doesn't need it.
class Dravo : public Component, public IDravo {
public:
    // None where no level has named it.
    static Ref<IDravo> Instance();

    void OnCreate() override;

    bool IsRewardedVideoAvailable() override;
    void ShowRewardedVideo(Handler<bool> resultDelegate) override;
    bool ShowInterstitial(InterstitialLocation interstitialLocation,
                          Handler<> completionDelegate) override;
    bool ShowAppShelf() override { return ShowLocation("moreApps", nullptr); }
    // The same for any location of the SDK.
    bool ShowLocation(const std::string& name, Handler<> completionDelegate);
    void LogEvent(const std::string& eventName, const AnalyticsParams& eventParameters,
                  std::int64_t analyticsAgents) override;
    void LogTimedEvent(const std::string& eventName,
                       const AnalyticsParams& eventParameters) override;
    void EndTimedEvent(const std::string& eventName,
                       const AnalyticsParams& eventParameters) override;
    void ShowRateUs() override;
    bool IsLoggedInGameServices() override;
    void LoginGameServices() override;
    void LogoutGameServices() override;
    void ShowLeaderboard() override;
    void ReportScore(const std::string& leaderboardId, std::int64_t score) override;
    void ShareScreenshot() override;
    void ShareImage(const std::string& pathToImage) override;
    void ShareVideo(const std::string& pathToVideo) override;
    void ShareAppLink() override;
    void ShowBanners() override;
    void HideBanners() override;
    // Empty: this game has none.
    std::string GetGLDData();

private:
    void Subscribe();
    void ShowSessionStart();
    void OnClosed(const std::string& name);
    void OnResumed(AppLifeCycleResumeState state);
    void OnRewardedVideoClosed(bool rewarded);

    static inline Ref<Dravo> instance;
    Handler<bool> mRewardedVideoResultDelegate;
    std::map<std::string, Handler<>> mLocationManagerCompletionDelegates;
};

}  // namespace game
