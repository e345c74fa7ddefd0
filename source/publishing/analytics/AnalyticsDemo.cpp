/*
 * Sets up the publishing SDK on the first frame and sends fixed test events to its analytics
 * service when the offered operations are called.
 */
#include "publishing/analytics/AnalyticsDemo.h"

#include "engine/device/Console.h"
#include "engine/object/Operations.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

const DravoTexts Parameters = {{"paramKey", "paramVal"}};

// AskDravo wants an answer, while the events have none to give, so the lambda returns true and the
// result is dropped.
template <class F>
void Tell(F&& tell) {
    AskDravo(&DravoMgr::GetAnalyticsService, false, [&](IDravoAnalytics& analytics) {
        tell(analytics);
        return true;
    });
}

}  // namespace

void AnalyticsDemo::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("LogEvent", this, &AnalyticsDemo::LogEvent);
    operations("LogTimedEvent", this, &AnalyticsDemo::LogTimedEvent);
    operations("EndTimedEvent", this, &AnalyticsDemo::EndTimedEvent);
}

void AnalyticsDemo::OnFirstFrame() {
    // The order matters: support is checked before the instance is touched, and AppIsReady follows
    // only a successful Setup.
    if (!DravoMgr::IsSupported() || !DravoMgr::Instance()->Setup()) return;
    Console::Log("AnalyticsDemo - Dravo Setup success!");
    DravoMgr::Instance()->AppIsReady();
}

void AnalyticsDemo::LogEvent() {
    Tell([](IDravoAnalytics& it) { it.LogEvent("testEventName", Parameters, false); });
}

void AnalyticsDemo::LogTimedEvent() {
    Tell([](IDravoAnalytics& it) { it.LogEvent("testTimedEventName", Parameters, true); });
}

// Uses the same event name as LogTimedEvent, since the name is what ties the end to its start.
void AnalyticsDemo::EndTimedEvent() {
    Tell([](IDravoAnalytics& it) {
        it.EndLogEvent("testTimedEventName", DravoTexts{{"paramKey2", "paramVal2"}});
    });
}

}  // namespace game
