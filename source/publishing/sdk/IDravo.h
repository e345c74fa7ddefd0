#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Event.h"
#include "kernel/services/IAnalyticsService.h"
#include "publishing/locations/DravoLocationComponent.h"

namespace game {

// All that a simple game needs of the publishing SDK.
class IDravo {
public:
    virtual ~IDravo() = default;

    Event<> OnMuteSound;
    Event<> OnUnmuteSound;
    Event<> OnSessionStartShown;
    Event<> OnSessionStartHidden;
    Event<bool> OnRewardedVideoAvailabilityChanged;
    Event<> OnGameServicesLoginSucceeded;
    Event<> OnGameServicesLoginFailed;
    Event<> OnGameServicesLogout;
    Event<> OnNewSession;
    Event<> OnRestartGame;

    virtual bool IsRewardedVideoAvailable() = 0;
    // Calls back once, with whether the video was watched to its reward.
    virtual void ShowRewardedVideo(Handler<bool> resultDelegate) = 0;
    // Whether it will be shown. Calls back when it is over, at once if it isn't shown.
    virtual bool ShowInterstitial(InterstitialLocation interstitialLocation,
                                  Handler<> completionDelegate) = 0;
    virtual bool ShowAppShelf() = 0;
    virtual void LogEvent(const std::string& eventName, const AnalyticsParams& eventParameters,
                          std::int64_t analyticsAgents) = 0;
    virtual void LogTimedEvent(const std::string& eventName,
                               const AnalyticsParams& eventParameters) = 0;
    virtual void EndTimedEvent(const std::string& eventName,
                               const AnalyticsParams& eventParameters) = 0;
    virtual void ShowRateUs() = 0;
    virtual bool IsLoggedInGameServices() = 0;
    virtual void LoginGameServices() = 0;
    virtual void LogoutGameServices() = 0;
    virtual void ShowLeaderboard() = 0;
    virtual void ReportScore(const std::string& leaderboardId, std::int64_t score) = 0;
    virtual void ShareScreenshot() = 0;
    virtual void ShareImage(const std::string& pathToImage) = 0;
    virtual void ShareVideo(const std::string& pathToVideo) = 0;
    virtual void ShareAppLink() = 0;
    virtual void ShowBanners() = 0;
    virtual void HideBanners() = 0;
};

}  // namespace game
