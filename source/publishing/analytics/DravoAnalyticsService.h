/*
 * Gives callers one analytics object whatever the platform, by forwarding to the variant held in
 * _impl. Most calls pass straight through with their arguments unchanged. Those with a body in the
 * source file are built or converted first, then take the same way down.
 */
#pragma once

#include "publishing/analytics/IDravoAnalytics.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

// The SDK's analytics on the platform that the game runs on.
class DravoAnalyticsService : public DravoFacade<IDravoAnalytics> {
public:
    // The variant is chosen here, before the first call can be forwarded.
    explicit DravoAnalyticsService(const Ref<IDravoServiceManager>& manager);

    void LogEvent(std::int64_t targets, const std::string& eventName,
                  const AnalyticsParams& eventParams, bool timed) override {
        _impl->LogEvent(targets, eventName, eventParams, timed);
    }
    void LogEvent(std::int64_t targets, const std::string& eventName,
                  const AnalyticsParams& eventParams, bool timed, bool dravoEvent) override {
        _impl->LogEvent(targets, eventName, eventParams, timed, dravoEvent);
    }
    void EndLogEvent(const std::string& eventName, const AnalyticsParams& eventParams) override {
        _impl->EndLogEvent(eventName, eventParams);
    }
    // Composed in the facade because the variants leave their own version empty; forwarding it
    // would lose the step.
    void TutorialStep(bool isMandatory, int tutorialStepID, const std::string& tutorialName,
                      const std::string& tutorialStepName,
                      const AnalyticsParams& additionalParams) override;
    // Built here for the same reason as the tutorial step.
    void ReachedMainScreen(const AnalyticsParams& additionalParams) override;
    void LevelUp(const std::string& skinName, const std::string& levelUpName, int level,
                 const AnalyticsParams& additionalParams) override {
        _impl->LevelUp(skinName, levelUpName, level, additionalParams);
    }
    // Doesn't reach the variant's method of the same signature: it goes to the one with a mask,
    // after a conversion.
    void LogEvent(const std::string& eventName, const DravoTexts& eventParams, bool timed) override;
    // Unlike the LogEvent above it, this passes the texts on as they are.
    void EndLogEvent(const std::string& eventName, const DravoTexts& eventParams) override {
        _impl->EndLogEvent(eventName, eventParams);
    }
    void LogComplexEvent(const std::string& eventName,
                         const AnalyticsParams& eventParams) override {
        _impl->LogComplexEvent(eventName, eventParams);
    }
    // The answer is the variant's own, so it is false where there is nothing to ask.
    bool RequestEngagement(const std::string& decisionPoint,
                           const AnalyticsParams& parameters) override {
        return _impl->RequestEngagement(decisionPoint, parameters);
    }
    // Gives out the variant beneath the facade. Calls made on it skip the work done here, so
    // TutorialStep and ReachedMainScreen do nothing there.
    Ref<IDravoAnalytics> GetImplementation() override { return _impl; }
    void MissionStarted(int id, const std::string& name, const std::string& type,
                        const AnalyticsParams& additionalParams) override {
        _impl->MissionStarted(id, name, type, additionalParams);
    }
    void MissionComplete(const AnalyticsParams& additionalParams) override {
        _impl->MissionComplete(additionalParams);
    }
};

}  // namespace game
