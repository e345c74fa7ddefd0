#pragma once

#include "kernel/services/IAnalyticsService.h"

namespace game {

// The publishing SDK's own analytics service.
class IDravoAnalytics {
public:
    virtual ~IDravoAnalytics() = default;
    virtual void LogEvent(std::int64_t targets, const std::string& eventName,
                          const AnalyticsParams& eventParams, bool timed) = 0;
    virtual void EndLogEvent(const std::string& eventName, const AnalyticsParams& eventParams) = 0;
};

}  // namespace game
