/*
 * Answers the calls for rating, analytics and crash reports by logging them to the console and
 * doing nothing else. The rating questions are answered with false, and nothing is stored or sent.
 */
#include "publishing/NullPublishingServices.h"

#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"

namespace game {

// Fills the four signals that the getters hand out. Listeners can subscribe to them as with a real
// provider, though this class dispatches none.
void NullBannerAds::Inject(Injector& injector) {
    injector(m_shown);
    injector(m_hidden);
    injector(m_willDisplay);
    injector(m_closed);
}

bool NullRateUsService::SmallSatisfactionPointReached() {
    Console::Log("NullRateUsService : SmallSatisfactionPointReached");
    return false;
}

bool NullRateUsService::LargeSatisfactionPointReached() {
    Console::Log("NullRateUsService : LargeSatisfactionPointReached");
    return false;
}

// False at every call, as for the two satisfaction points above, so a caller that goes by the
// answer doesn't get as far as Show.
bool NullRateUsService::ShouldShowRateUs() {
    Console::Log("NullRateUsService : ShouldShowRateUs");
    return false;
}

void NullRateUsService::Show() {
    Console::Log("NullRateUsService : Show");
}

void NullRateUsService::DialogResultEvent(RateUsDialogResult, bool) {
    Console::Log("Obsolete function call");
}

void NullRateUsService::SetActive(bool) {
    Console::Log("NullRateUsService : SetActive");
}

// Only the name reaches the console; the parameters and the timed flag are dropped.
void NullAnalyticsProvider::LogEvent(const std::string& eventName, const AnalyticsParams&, bool) {
    Console::Log("NullAnalyticsProvider - LogEvent : " + eventName);
}

void NullAnalyticsProvider::LogEvent(std::int64_t, const std::string& eventName,
                                     const AnalyticsParams& eventParams, bool timed) {
    // The targets are left out, which selects the three-argument overload, so an event is logged
    // whatever targets it was meant for.
    LogEvent(eventName, eventParams, timed);
}

void NullAnalyticsProvider::EndLogEvent(const std::string& eventName, const AnalyticsParams&) {
    Console::Log("NullAnalyticsProvider - EndLogEvent : " + eventName);
}

void NullAnalyticsProvider::ReviveReport(const std::string& levelConfigId, bool, bool, bool, bool,
                                         int, int) {
    Console::Log("NullAnalyticsProvider - ReviveReport : " + levelConfigId);
}

void NullAnalyticsProvider::LevelReport(const std::string& levelConfigId, bool, bool, bool, int) {
    Console::Log("NullAnalyticsProvider - LevelReport : " + levelConfigId);
}

void NullAnalyticsProvider::CinemaReport(const std::string& seriesId, const std::string& episodeId,
                                         const std::string&, int, const std::string&) {
    // Series "s1" with episode "e2" is logged as "s1,e2"; the other arguments are dropped.
    Console::Log("NullAnalyticsProvider - CinemaReport : " + seriesId + "," + episodeId);
}

void NullAnalyticsProvider::CustomReport(const std::string& endPoint, const std::string& data) {
    Console::Log("NullAnalyticsProvider - CustomReport : " + endPoint + "," + data);
}

void NullDravoCrashTools::AddBreadCrumb(const std::string& crumb) {
    Console::Log("NullDravoCrashTools.AddBreadCrumb: " + crumb);
}

void NullDravoCrashTools::ClearAllBreadCrumbs() {
    Console::Log("NullDravoCrashTools.ClearAllBreadCrumbs");
}

}  // namespace game
