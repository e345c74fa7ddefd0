/*
 * Holds the three platform forms of the SDK's analytics, from which the facade gets the one it
 * forwards to. The Android form talks to a Java object and falls back to the log. The iPhone form
 * is a full set of empty answers, and the editor's form builds on it, replacing just the two
 * methods that take texts. A method added to the interface therefore needs a body in the first
 * two, while the editor inherits one.
 */
#pragma once

#include "publishing/analytics/IDravoAnalytics.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

// Hands events to the SDK's Java side. While that isn't there they are only written to the log.
class AndroidDravoAnalytics : public AndroidDravoService<IDravoAnalytics> {
public:
    // Beyond the base's work this registers the Java delegate for analytics with the manager, so
    // building the object already has an effect on the Java side.
    explicit AndroidDravoAnalytics(const Ref<IDravoServiceManager>& manager);

    void LogEvent(std::int64_t targets, const std::string& eventName,
                  const AnalyticsParams& eventParams, bool timed) override;
    // The form that LevelUp, MissionStarted and MissionComplete send their events through.
    void LogEvent(std::int64_t targets, const std::string& eventName,
                  const AnalyticsParams& eventParams, bool timed, bool dravoEvent) override;
    void EndLogEvent(const std::string& eventName, const AnalyticsParams& eventParams) override;
    // The facade makes plain events of these two.
    void TutorialStep(bool, int, const std::string&, const std::string&,
                      const AnalyticsParams&) override {}
    void ReachedMainScreen(const AnalyticsParams&) override {}
    // Sends the level as an extra and the names as an event; see the body for the order.
    void LevelUp(const std::string& skinName, const std::string& levelUpName, int level,
                 const AnalyticsParams& additionalParams) override;
    void LogEvent(const std::string& eventName, const DravoTexts& eventParams, bool timed) override;
    void EndLogEvent(const std::string& eventName, const DravoTexts& eventParams) override;
    void LogComplexEvent(const std::string& eventName, const AnalyticsParams& eventParams) override;
    bool RequestEngagement(const std::string& decisionPoint,
                           const AnalyticsParams& parameters) override;
    // Already the lowest layer on the C++ side, so it names itself.
    Ref<IDravoAnalytics> GetImplementation() override { return this; }
    // Adds extras that outlive the event, so each start should be paired with MissionComplete,
    // which removes them.
    void MissionStarted(int id, const std::string& name, const std::string& type,
                        const AnalyticsParams& additionalParams) override;
    void MissionComplete(const AnalyticsParams& additionalParams) override;

private:
    // False, with a warning, while there is no Java side.
    bool IsThere();
};

// Takes everything and sends nothing.
class IphoneDravoAnalytics : public Object, public IDravoAnalytics {
public:
    void dravoStartedEvent() override {}
    void LogEvent(std::int64_t, const std::string&, const AnalyticsParams&, bool) override {}
    void LogEvent(std::int64_t, const std::string&, const AnalyticsParams&, bool, bool) override {}
    void EndLogEvent(const std::string&, const AnalyticsParams&) override {}
    void TutorialStep(bool, int, const std::string&, const std::string&,
                      const AnalyticsParams&) override {}
    void ReachedMainScreen(const AnalyticsParams&) override {}
    void LevelUp(const std::string&, const std::string&, int, const AnalyticsParams&) override {}
    void LogEvent(const std::string&, const DravoTexts&, bool) override {}
    void EndLogEvent(const std::string&, const DravoTexts&) override {}
    void LogComplexEvent(const std::string&, const AnalyticsParams&) override {}
    // False tells the caller that no question went out, so there is no answer to wait for.
    bool RequestEngagement(const std::string&, const AnalyticsParams&) override { return false; }
    Ref<IDravoAnalytics> GetImplementation() override { return this; }
    void MissionStarted(int, const std::string&, const std::string&,
                        const AnalyticsParams&) override {}
    void MissionComplete(const AnalyticsParams&) override {}
};

// Writes events with texts to the developers' console.
class EngineEditorDravoAnalytics : public IphoneDravoAnalytics {
public:
    using IphoneDravoAnalytics::EndLogEvent;
    using IphoneDravoAnalytics::LogEvent;
    // The using lines above keep the inherited overloads in view; without them these two
    // declarations would hide the forms with a mask from calls made on this type.
    void LogEvent(const std::string& eventName, const DravoTexts& eventParams, bool timed) override;
    void EndLogEvent(const std::string& eventName, const DravoTexts& eventParams) override;
};

}  // namespace game
