/*
 * Picks the platform's variant when built, and shapes the calls that need work before they reach
 * it. Tutorial steps and the main screen become ordinary events with a fixed name and target,
 * which pass through the facade's own LogEvent. Events with texts get the SDK's internal targets
 * as their mask.
 */
#include "publishing/analytics/DravoAnalyticsService.h"

#include "publishing/analytics/AnalyticsVariants.h"

namespace game {

DravoAnalyticsService::DravoAnalyticsService(const Ref<IDravoServiceManager>& manager)
    : DravoFacade(
          MakeVariant<AndroidDravoAnalytics, IphoneDravoAnalytics, EngineEditorDravoAnalytics>(
              manager, "Analytics")) {}

void DravoAnalyticsService::TutorialStep(bool isMandatory, int tutorialStepID,
                                         const std::string& tutorialName,
                                         const std::string& tutorialStepName,
                                         const AnalyticsParams& additionalParams) {
    // The flag is sent as a word: true gives stepType = mandatory, false gives optional.
    AnalyticsParams params = {{"stepType", isMandatory ? "mandatory" : "optional"},
                              {"tutorialStepID", tutorialStepID},
                              {"tutorialName", tutorialName},
                              {"tutorialStepName", tutorialStepName}};
    // Appended after the four fixed entries, so one extra makes five; equal names aren't merged.
    params.insert(params.end(), additionalParams.begin(), additionalParams.end());
    LogEvent(AnalyticsTargets::ANALYTICS_TARGET_DELTA_DNA, "tutorialStep", params, false, false);
}

void DravoAnalyticsService::ReachedMainScreen(const AnalyticsParams& additionalParams) {
    LogEvent(AnalyticsTargets::ANALYTICS_TARGET_DELTA_DNA, "mainScreen", additionalParams, false,
             false);
}

void DravoAnalyticsService::LogEvent(const std::string& eventName, const DravoTexts& eventParams,
                                     bool timed) {
    // The texts are copied pair by pair into the general parameter type, since the overload with a
    // mask takes no other.
    _impl->LogEvent(AnalyticsTargets::ANALYTICS_DRAVO_INTERNAL_TARGETS, eventName,
                    AnalyticsParams(eventParams.begin(), eventParams.end()), timed);
}

}  // namespace game
