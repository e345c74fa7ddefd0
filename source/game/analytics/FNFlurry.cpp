/*
 * Sends events to the analytics service and writes them to the console, even when there is no
 * service. CountWithLuanchInfo and CountSceneEntry add figures from FNBehavior and go through
 * Count. TimeStart and TimeEnd enclose a timed event and have to be given the same name.
 */
#include "game/analytics/FNFlurry.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "game/analytics/FNBehavior.h"
#include "game/utilities/GameServices.h"
#include "kernel/services/IAnalyticsService.h"

namespace game {
namespace {

// Once found, the service is kept. Until then each call looks again, so earlier events reach the
// console alone.
Ref<IAnalyticsService> Service() {
    static Ref<IAnalyticsService> m_FlurryService;
    if (!m_FlurryService) m_FlurryService = FindGameService<IAnalyticsService>();
    return m_FlurryService;
}

}  // namespace

void FNFlurry::Count(const std::string& eventName, const Values& values) {
    // The loop reads two values at a time and would run past the end of an odd list, so such an
    // event is dropped whole.
    if (values.size() % 2 != 0) return;
    AnalyticsParams parameters;
    std::string line = fmt::format(" Flurry : {} ", eventName);
    for (std::size_t i = 0; i < values.size(); i += 2) {
        parameters.emplace_back(values[i].ToString(), values[i + 1]);
        line += fmt::format("[{} => {}]", values[i].ToString(), values[i + 1].ToString());
    }
    if (const auto service = Service()) service->LogEvent(eventName, parameters, false);
    Console::Warning(line);
}

// Takes the values as a copy to append two pairs: one pair from the caller becomes three.
void FNFlurry::CountWithLuanchInfo(const std::string& eventName, Values values) {
    if (values.size() % 2 != 0) return;
    values.insert(values.end(), {"Game_Duration", FNBehavior::GameDuration(), "Session_Number",
                                 FNBehavior::SessionNumber()});
    Count(eventName, values);
}

// Reports the count as it stands, so AddEntriesCount must come first if this entry is to be
// included.
void FNFlurry::CountSceneEntry(GameSceneID id) {
    Count(fmt::format("{}_entry_{}", SceneName(id), "unlocked"),
          {"Game_Duration", FNBehavior::GameDuration(), "Session_Number",
           FNBehavior::SessionNumber(), "Scene_Entries_Count", FNBehavior::EntriesCount()});
}

void FNFlurry::TimeStart(const std::string& eventName) {
    // GetSceneDurationKey gives an empty name for a scene without one, so its result can be passed
    // on unchecked.
    if (eventName.empty()) return;
    // The true marks the event as timed, which Count never does.
    if (const auto service = Service()) service->LogEvent(eventName, {}, true);
    Console::Warning("Flurry Time Start : " + eventName);
}

void FNFlurry::TimeEnd(const std::string& eventName) {
    if (eventName.empty()) return;
    if (const auto service = Service()) service->EndLogEvent(eventName, {});
    Console::Warning("Flurry Time End : " + eventName);
}

std::string FNFlurry::SceneName(GameSceneID id) {
    return GameSceneIDExtensions::GetFlurrySceneName(id);
}

std::string FNFlurry::GetSceneDurationKey(GameSceneID id) {
    const std::string name = SceneName(id);
    // A scene named "x" gives "x_duration_unlocked".
    return name.empty() ? "" : fmt::format("{}_duration_{}", name, "unlocked");
}

}  // namespace game
