/*
 * Sets out what the facade and each platform's variant must offer, so that one can stand in for
 * the other and calls can be passed down unchanged. Events come in two shapes, with general
 * parameters or with plain texts, and the overloads are told apart by these types and by the mask.
 */
#pragma once

#include "engine/object/Ref.h"
#include "kernel/services/IAnalyticsService.h"
#include "publishing/sdk/DravoTexts.h"
#include "publishing/sdk/IDravoService.h"

namespace game {

// The SDK's analytics, which pass events on to the back ends that a mask names.
class IDravoAnalytics : public IDravoService {
public:
    // A timed event is opened here and closed by EndLogEvent. No handle is returned, so the name
    // is what links the two.
    virtual void LogEvent(std::int64_t targets, const std::string& eventName,
                          const AnalyticsParams& eventParams, bool timed) = 0;
    // Takes one more flag than the form above, and is otherwise the same.
    virtual void LogEvent(std::int64_t targets, const std::string& eventName,
                          const AnalyticsParams& eventParams, bool timed, bool dravoEvent) = 0;
    virtual void EndLogEvent(const std::string& eventName, const AnalyticsParams& eventParams) = 0;
    virtual void TutorialStep(bool isMandatory, int tutorialStepID, const std::string& tutorialName,
                              const std::string& tutorialStepName,
                              const AnalyticsParams& additionalParams) = 0;
    virtual void ReachedMainScreen(const AnalyticsParams& additionalParams) = 0;
    virtual void LevelUp(const std::string& skinName, const std::string& levelUpName, int level,
                         const AnalyticsParams& additionalParams) = 0;
    // For the SDK's own two back ends.
    virtual void LogEvent(const std::string& eventName, const DravoTexts& eventParams,
                          bool timed) = 0;
    // Differs from the other EndLogEvent in the type of the parameters alone, so a bare braced
    // list may need its type spelled out.
    virtual void EndLogEvent(const std::string& eventName, const DravoTexts& eventParams) = 0;
    virtual void LogComplexEvent(const std::string& eventName,
                                 const AnalyticsParams& eventParams) = 0;
    // Whether the question was sent; the answer comes as an event of the hub.
    virtual bool RequestEngagement(const std::string& decisionPoint,
                                   const AnalyticsParams& parameters) = 0;
    // A facade answers with the variant it holds, a variant with itself.
    virtual Ref<IDravoAnalytics> GetImplementation() = 0;
    virtual void MissionStarted(int id, const std::string& name, const std::string& type,
                                const AnalyticsParams& additionalParams) = 0;
    // Takes no id: it closes whatever MissionStarted left open.
    virtual void MissionComplete(const AnalyticsParams& additionalParams) = 0;
};

}  // namespace game
