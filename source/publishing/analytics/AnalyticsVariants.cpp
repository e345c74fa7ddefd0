/*
 * Turns analytics calls into calls on the SDK's Java object, and gives the editor's variant its
 * two console lines. On Android each event first asks IsThere; with a Java object the parameters
 * are converted and handed over, otherwise the same event is written to the log as text. Level and
 * mission events are built here from fixed parameters and the caller's own, then sent through the
 * common LogEvent. Missions also share state on the Java side: the extras added at the start stay
 * until the completion takes them off.
 */
#include "publishing/analytics/AnalyticsVariants.h"

#include "core/utilities/TextOf.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {
namespace {

// The one mask shared by the level and mission events below.
constexpr std::int64_t LevelTargets = AnalyticsTargets::ANALYTICS_TARGET_DELTA_DNA;

// Takes the first list by value, so the caller's list stays as it was. The second is appended in
// its order with no check for equal names: two entries and three more give five, even if a name
// comes twice.
AnalyticsParams With(AnalyticsParams params, const AnalyticsParams& more) {
    params.insert(params.end(), more.begin(), more.end());
    return params;
}

JavaObject Json(const AnalyticsParams& params) {
    return DravoUtils::CreateJavaJSONObjectFromDictionary(params);
}

void LogUnsent(const std::string& what, const std::string& eventName, const std::string& params) {
    Console::Log(what + " was not sent: " + eventName + " -> " + params);
}

}  // namespace

AndroidDravoAnalytics::AndroidDravoAnalytics(const Ref<IDravoServiceManager>& manager)
    : AndroidDravoService(manager, "getAnalytics") {
    // Needs the manager that the base was built with, as the delegate is registered there and not
    // on the analytics object.
    RegisterDravoDelegate(*manager, "com.morvane.dravosdk.engine.EngineAnalyticsDelegate",
                          "setAnalyticsDelegate");
}

bool AndroidDravoAnalytics::IsThere() {
    // Looked up anew at each call, so events begin to flow as soon as the object exists. Each call
    // without it gives one more warning.
    if (GetEngineJavaObject()) return true;
    Console::Warning("The publishing SDK's analytics object is missing.");
    return false;
}

void AndroidDravoAnalytics::LogEvent(std::int64_t targets, const std::string& eventName,
                                     const AnalyticsParams& eventParams, bool timed) {
    if (IsThere())
        Ask("logEvent", targets, eventName, Json(eventParams), timed);
    else
        LogUnsent("Event", eventName, DravoUtils::BuildJsonStringFromDict(eventParams));
}

// The extra flag at the end of the Ask call is all that sets this apart from the overload above;
// the level and mission events use it with false.
void AndroidDravoAnalytics::LogEvent(std::int64_t targets, const std::string& eventName,
                                     const AnalyticsParams& eventParams, bool timed,
                                     bool dravoEvent) {
    if (IsThere())
        Ask("logEvent", targets, eventName, Json(eventParams), timed, dravoEvent);
    else
        LogUnsent("Event", eventName, DravoUtils::BuildJsonStringFromDict(eventParams));
}

void AndroidDravoAnalytics::EndLogEvent(const std::string& eventName,
                                        const AnalyticsParams& eventParams) {
    if (IsThere())
        Ask("endLogEvent", eventName, Json(eventParams));
    else
        LogUnsent("End timed Event", eventName, DravoUtils::BuildJsonStringFromDict(eventParams));
}

// Carries no mask, and its texts travel as a Java hash map where the overloads above send a JSON
// object.
void AndroidDravoAnalytics::LogEvent(const std::string& eventName, const DravoTexts& eventParams,
                                     bool timed) {
    if (IsThere())
        Ask("logEvent", eventName, DravoUtils::CreateJavaHashMapFromDictionary(eventParams), timed);
    else
        LogUnsent("Event", eventName,
                  DravoUtils::BuildJsonStringFromDict(eventParams) + ", timed:" + TextOf(timed));
}

void AndroidDravoAnalytics::EndLogEvent(const std::string& eventName,
                                        const DravoTexts& eventParams) {
    if (IsThere())
        Ask("endLogEvent", eventName, DravoUtils::CreateJavaHashMapFromDictionary(eventParams));
    else
        LogUnsent("End timed Event", eventName, DravoUtils::BuildJsonStringFromDict(eventParams));
}

void AndroidDravoAnalytics::LogComplexEvent(const std::string& eventName,
                                            const AnalyticsParams& eventParams) {
    if (IsThere())
        Ask("logComplexEvent", eventName, Json(eventParams));
    else
        LogUnsent("Complex Event", eventName, DravoUtils::BuildJsonStringFromDict(eventParams));
}

bool AndroidDravoAnalytics::RequestEngagement(const std::string& decisionPoint,
                                              const AnalyticsParams& parameters) {
    // Without a Java object the second half isn't run, so false means either that or a refusal by
    // the Java side.
    return IsThere() && Ask<bool>("requestEngagement", decisionPoint, Json(parameters));
}

void AndroidDravoAnalytics::LevelUp(const std::string& skinName, const std::string& levelUpName,
                                    int level, const AnalyticsParams& additionalParams) {
    // The level goes into the extras alone: at level 7 they get userLevel = 7, while the event
    // below carries the two names and the caller's parameters but no level.
    if (IsThere()) Ask("addExtras", Json({{"userLevel", level}}));
    LogEvent(LevelTargets, "levelUp",
             With({{"levelUpName", levelUpName}, {"skinName", skinName}}, additionalParams), false,
             false);
}

void AndroidDravoAnalytics::MissionStarted(int id, const std::string& name, const std::string& type,
                                           const AnalyticsParams& additionalParams) {
    // Kept in a variable because the same three entries serve twice, as extras and as the head of
    // the event.
    const AnalyticsParams mission = {
        {"missionID", std::to_string(id)}, {"missionName", name}, {"missionType", type}};
    if (IsThere()) Ask("addExtras", Json(mission));
    // The order is the mission's three entries, the caller's, then isTutorial. With two from the
    // caller the event has six.
    LogEvent(LevelTargets, "missionStarted",
             With(With(mission, additionalParams), {{"isTutorial", false}}), false, false);
}

void AndroidDravoAnalytics::MissionComplete(const AnalyticsParams& additionalParams) {
    LogEvent(LevelTargets, "missionCompleted", With(additionalParams, {{"isTutorial", false}}),
             false, false);
    // Comes after the event, so the mission's extras are still set when that is handed over. The
    // names must match the keys that MissionStarted adds; a key renamed there alone would stay
    // behind after the mission.
    if (IsThere()) Ask("removeExtras", "missionID;missionName;missionType");
}

void EngineEditorDravoAnalytics::LogEvent(const std::string& eventName,
                                          const DravoTexts& eventParams, bool timed) {
    Console::Log("Dravo Analytic Event: " + eventName + " -> " +
                 DravoUtils::BuildJsonStringFromDict(eventParams) + ", timed:" + TextOf(timed));
}

void EngineEditorDravoAnalytics::EndLogEvent(const std::string& eventName,
                                             const DravoTexts& eventParams) {
    Console::Log("Dravo Analytic End Event: " + eventName + " -> " +
                 DravoUtils::BuildJsonStringFromDict(eventParams));
}

}  // namespace game
