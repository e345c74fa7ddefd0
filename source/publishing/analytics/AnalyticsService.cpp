/*
 * Passes the game's events to the publishing SDK's analytics and its four kinds of report to the
 * injected provider. An event without a mask of its own takes the stored one, then goes through
 * the lookup of the SDK's object, which is kept once found. Reports take neither the mask nor that
 * lookup, so they need only the injection to have run.
 */
#include "publishing/analytics/AnalyticsService.h"

#include "engine/device/Guard.h"
#include "engine/ioc/Injector.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

void AnalyticsService::Inject(Injector& injector) {
    injector(veskAnalytics);
}

Ref<IDravoAnalytics> AnalyticsService::DravoAnalytics() {
    // Asked for once: a kept object, also one set through SetDravoAnalytics, ends the search.
    // While the SDK is unsupported the result stays empty and the next event looks again.
    if (!_dravoAnalytics && DravoMgr::IsSupported())
        _dravoAnalytics = DravoMgr::Instance()->GetAnalyticsService();
    return _dravoAnalytics;
}

void AnalyticsService::LogEvent(const std::string& eventName, const AnalyticsParams& eventParams,
                                bool timed) {
    // The mask is read at the moment of the call, so SetTargets changes later events only.
    LogEvent(_targets, eventName, eventParams, timed);
}

void AnalyticsService::LogEvent(std::int64_t targets, const std::string& eventName,
                                const AnalyticsParams& eventParams, bool timed) {
    Guarded("logging an event", [&] {
        // An empty result drops the event here without a queue or a second try.
        if (const Ref<IDravoAnalytics> sdk = DravoAnalytics())
            sdk->LogEvent(targets, eventName, eventParams, timed);
    });
}

void AnalyticsService::EndLogEvent(const std::string& eventName,
                                   const AnalyticsParams& eventParams) {
    Guarded("ending an event", [&] {
        if (const Ref<IDravoAnalytics> sdk = DravoAnalytics())
            sdk->EndLogEvent(eventName, eventParams);
    });
}

void AnalyticsService::ReviveReport(const std::string& levelConfigId, bool rvAvailable,
                                    bool lifeAvailable, bool videoUsed, bool lifeUsed,
                                    int reviveCounter, int popupType) {
    // Reached without a null check, so Inject must come before the first report.
    veskAnalytics->ReviveReport(levelConfigId, rvAvailable, lifeAvailable, videoUsed, lifeUsed,
                                reviveCounter, popupType);
}

void AnalyticsService::LevelReport(const std::string& levelConfigId, bool won, bool firstTime,
                                   bool firstWin, int score) {
    veskAnalytics->LevelReport(levelConfigId, won, firstTime, firstWin, score);
}

void AnalyticsService::CinemaReport(const std::string& seriesId, const std::string& episodeId,
                                    const std::string& actionType, int duration,
                                    const std::string& completedStatus) {
    veskAnalytics->CinemaReport(seriesId, episodeId, actionType, duration, completedStatus);
}

void AnalyticsService::CustomReport(const std::string& endPoint, const std::string& data) {
    veskAnalytics->CustomReport(endPoint, data);
}

}  // namespace game
