#pragma once

#include "engine/object/Ref.h"
#include "kernel/services/IAnalyticsService.h"
#include "publishing/analytics/IDravoAnalytics.h"

namespace game {

// Hands the game's events to the publishing SDK, and its reports to the provider of those. Events
// that come before the SDK is there are lost.
class AnalyticsService : public Object, public IAnalyticsService {
public:
    void Inject(Injector& injector) override;
    // In the place of the one that the SDK gives.
    void SetDravoAnalytics(Ref<IDravoAnalytics> analytics) {
        _dravoAnalytics = std::move(analytics);
    }

    std::int64_t Targets() const override { return _targets; }
    void SetTargets(std::int64_t targets) override { _targets = targets; }
    void LogEvent(const std::string& eventName, const AnalyticsParams& eventParams,
                  bool timed) override;
    void LogEvent(std::int64_t targets, const std::string& eventName,
                  const AnalyticsParams& eventParams, bool timed) override;
    void EndLogEvent(const std::string& eventName, const AnalyticsParams& eventParams) override;

    void ReviveReport(const std::string& levelConfigId, bool rvAvailable, bool lifeAvailable,
                      bool videoUsed, bool lifeUsed, int reviveCounter, int popupType) override;
    void LevelReport(const std::string& levelConfigId, bool won, bool firstTime, bool firstWin,
                     int score) override;
    void CinemaReport(const std::string& seriesId, const std::string& episodeId,
                      const std::string& actionType, int duration,
                      const std::string& completedStatus) override;
    void CustomReport(const std::string& endPoint, const std::string& data) override;

private:
    // None before the SDK's start: then it is asked for again at the next event.
    Ref<IDravoAnalytics> DravoAnalytics();

    Ref<IVeskAnalyticsProvider> veskAnalytics;
    Ref<IDravoAnalytics> _dravoAnalytics;
    std::int64_t _targets = AnalyticsTargets::ANALYTICS_TARGET_FLURRY;
};

}  // namespace game
