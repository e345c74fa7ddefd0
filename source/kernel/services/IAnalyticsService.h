#pragma once

#include <cstdint>
#include <string>

#include "core/document/DataElement.h"

namespace game {

// The back ends that an event is meant for; they combine.
class AnalyticsTargets {
public:
    static constexpr std::int64_t ANALYTICS_TARGET_FLURRY = 1;
    static constexpr std::int64_t ANALYTICS_TARGET_MV_ANALYTICS = 2;
    static constexpr std::int64_t ANALYTICS_TARGET_DELTA_DNA = 4;
    static constexpr std::int64_t ANALYTICS_DRAVO_INTERNAL_TARGETS = 3;
};

// Names with texts, numbers and booleans, in order.
using AnalyticsParams = DataElement::Pairs;

// Reports to the game server.
class IVeskAnalyticsProvider {
public:
    virtual ~IVeskAnalyticsProvider() = default;
    virtual void ReviveReport(const std::string& levelConfigId, bool rvAvailable,
                              bool lifeAvailable, bool videoUsed, bool lifeUsed, int reviveCounter,
                              int popupType) = 0;
    virtual void LevelReport(const std::string& levelConfigId, bool won, bool firstTime,
                             bool firstWin, int score) = 0;
    virtual void CinemaReport(const std::string& seriesId, const std::string& episodeId,
                              const std::string& actionType, int duration,
                              const std::string& completedStatus) = 0;
    virtual void CustomReport(const std::string& endPoint, const std::string& data) = 0;
};

// Counts what happens in the game.
class IAnalyticsService : public virtual IVeskAnalyticsProvider {
public:
    // Where events without targets of their own go.
    virtual std::int64_t Targets() const = 0;
    virtual void SetTargets(std::int64_t targets) = 0;
    // A timed event lasts until the one of the same name is ended.
    virtual void LogEvent(const std::string& eventName, const AnalyticsParams& eventParams,
                          bool timed) = 0;
    virtual void LogEvent(std::int64_t targets, const std::string& eventName,
                          const AnalyticsParams& eventParams, bool timed) = 0;
    virtual void EndLogEvent(const std::string& eventName, const AnalyticsParams& eventParams) = 0;
};

}  // namespace game
