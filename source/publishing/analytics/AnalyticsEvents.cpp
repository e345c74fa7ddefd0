/*
 * Builds the parameters of an event in eventParams, beginning with the minutes played, and logs it
 * to the Flurry target.
 */
#include "publishing/analytics/AnalyticsEvents.h"

#include <algorithm>
#include <stdexcept>

#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"

namespace game {

void AnalyticsEvents::Inject(Injector& injector) {
    injector(analyticsService);
}

int AnalyticsEvents::GamePlayMinutes() const {
    // The limit is applied before the cast, which drops the fraction: 150 seconds give 2, and
    // 20000 give 300 instead of 333.
    return static_cast<int>(std::min(Clock::RealTime() / 60, double{MAX_REPORT_MINUTES}));
}

void AnalyticsEvents::SetDefaultEventParams() {
    // Replaces the whole list, so nothing from the previous event is sent again.
    eventParams = {{"game_time", GamePlayMinutes()}};
}

void AnalyticsEvents::ReportGenericEvent(const std::string& eventName) {
    SetDefaultEventParams();
    analyticsService->LogEvent(AnalyticsTargets::ANALYTICS_TARGET_FLURRY, eventName, eventParams,
                               false);
}

void AnalyticsEvents::ReportGenericEvent(const std::string& eventName,
                                         const AnalyticsParams& additionalEventParams) {
    SetDefaultEventParams();
    for (const auto& param : additionalEventParams) {
        const bool isKnown = std::ranges::any_of(
            eventParams, [&](const auto& one) { return one.first == param.first; });
        // Thrown before anything is logged. It also catches "game_time" and a name given twice,
        // since each accepted parameter joins the list that the next is checked against.
        if (isKnown) throw std::invalid_argument(param.first + " is a parameter already.");
        eventParams.push_back(param);
    }
    analyticsService->LogEvent(AnalyticsTargets::ANALYTICS_TARGET_FLURRY, eventName, eventParams,
                               false);
    for (const auto& [key, value] : eventParams)
        Console::Log("<color=green>" + key + " :: " + value.ToString() + "</color>");
}

}  // namespace game
