/*
 * Builds reports as documents and sends them as text through a connection of its own. The level,
 * revive and film reports start from the same base document, add their own members and go out
 * through one sending method, while custom reports skip the base and pass their text on. Init has
 * to run before the first report, since it creates the connection.
 */
#include "online/reports/VeskAnalyticsProvider.h"

#include "core/document/NumberText.h"
#include "data/database/MVPlayerPrefs.h"
#include "engine/ioc/Injector.h"

namespace game {

void VeskAnalyticsProvider::Inject(Injector& injector) {
    injector(gameDB);
    injector(routineRunner);
}

// Needs the injected gameDB, which the new connection is set up with.
void VeskAnalyticsProvider::Init() {
    _connectionHandler = MakeOwned<ConnectionHandler>();
    _connectionHandler->Init(gameDB);
}

// Builds a new document for every report, so members of one never turn up in the next. The values
// are read at that moment, and a player without a stored id is reported as "0".
DataElement VeskAnalyticsProvider::NewReport() const {
    DataElement report = DataElement::Object();
    report.Set("playerId", MVPlayerPrefs::GetValue("playerId", "0"));
    report.Set("createdDate", gameDB->LoadSyncInfo("createdDate"));
    report.Set("configVersion", gameDB->LoadSyncInfo("configVersion"));
    report.Set("platform", "Android");
    return report;
}

// Starts the request as a coroutine and returns without its result, so callers learn nothing of a
// failure. The end point is empty for all but custom reports.
void VeskAnalyticsProvider::LogVeskEvent(VeskAnalyticsEventType eventType, const std::string& data,
                                         const std::string& customEndPoint) {
    routineRunner->StartCoroutine(
        _connectionHandler->SendAnalyticsReport(eventType, data, customEndPoint));
}

void VeskAnalyticsProvider::LevelReport(const std::string& levelConfigId, bool won, bool firstTime,
                                        bool firstWin, int score) {
    const auto level = ParseInt(levelConfigId);
    // An id that can't be read as a number drops the whole report silently. With "12" the report
    // carries the number 12, not the text.
    if (!level) return;
    DataElement report = NewReport();
    // The braces widen the int to 64 bits and would not compile if the conversion could lose
    // digits.
    report.Set("level", std::int64_t{*level});
    report.Set("win", won);
    report.Set("firstTime", firstTime);
    report.Set("firstWin", firstWin);
    report.Set("score", std::int64_t{score});
    LogVeskEvent(VeskAnalyticsEventType::LevelReport, report.ToString());
}

void VeskAnalyticsProvider::ReviveReport(const std::string& levelConfigId, bool rvAvailable,
                                         bool lifeAvailable, bool videoUsed, bool lifeUsed,
                                         int reviveCounter, int popupType) {
    const auto level = ParseInt(levelConfigId);
    if (!level) return;
    DataElement report = NewReport();
    report.Set("level", std::int64_t{*level});
    report.Set("videoAvailable", rvAvailable);
    report.Set("lifeAvailable", lifeAvailable);
    report.Set("videoUsed", videoUsed);
    report.Set("lifeUsed", lifeUsed);
    // Derived from the two flags before it: true only when both are false, so a revive by video
    // alone gives false.
    report.Set("nothingUsed", !videoUsed && !lifeUsed);
    report.Set("ReviveCounter", std::int64_t{reviveCounter});
    report.Set("popupType", std::int64_t{popupType});
    LogVeskEvent(VeskAnalyticsEventType::ReviveReport, report.ToString());
}

void VeskAnalyticsProvider::CinemaReport(const std::string& seriesId, const std::string& episodeId,
                                         const std::string& actionType, int duration,
                                         const std::string& completedStatus) {
    DataElement report = NewReport();
    report.Set("seriesId", seriesId);
    report.Set("episodeId", episodeId);
    report.Set("actionType", actionType);
    report.Set("duration", std::int64_t{duration});
    report.Set("completedStatus", completedStatus);
    LogVeskEvent(VeskAnalyticsEventType::CinemaReport, report.ToString());
}

// The data is sent as it is, without the player, version and platform members, so the caller has
// to put in whatever the receiver needs.
void VeskAnalyticsProvider::CustomReport(const std::string& endPoint, const std::string& data) {
    LogVeskEvent(VeskAnalyticsEventType::CustomReport, data, endPoint);
}

}  // namespace game
