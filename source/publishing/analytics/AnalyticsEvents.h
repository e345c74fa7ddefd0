#pragma once

#include "engine/object/Object.h"
#include "engine/object/Ref.h"
#include "kernel/services/IAnalyticsService.h"

namespace game {

enum class GeneralAnalyticsEvents { AdShow = 2 };

class GeneralAnalyticsEventsExtensions {
public:
    // Empty for what has no name.
    static std::string ToName(GeneralAnalyticsEvents id) {
        return id == GeneralAnalyticsEvents::AdShow ? "ad_show" : "";
    }
};

// Events that tell how long the game has been played.
class AnalyticsEvents : public Object {
public:
    static constexpr int MAX_REPORT_MINUTES = 300;

    void Inject(Injector& injector) override;

    // Since the application's start; no more than the longest that is reported.
    int GamePlayMinutes() const;
    void SetDefaultEventParams();
    void ReportGenericEvent(GeneralAnalyticsEvents id) {
        ReportGenericEvent(GeneralAnalyticsEventsExtensions::ToName(id));
    }
    void ReportGenericEvent(const std::string& eventName);
    // Raises std::invalid_argument for a parameter that is there already.
    void ReportGenericEvent(const std::string& eventName,
                            const AnalyticsParams& additionalEventParams);

private:
    Ref<IAnalyticsService> analyticsService;
    AnalyticsParams eventParams;
};

}  // namespace game
