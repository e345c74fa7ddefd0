#pragma once

#include "kernel/services/IAnalyticsService.h"
#include "publishing/sdk/IDravoService.h"

namespace game {

// Tells which advert brought the player to the game.
class IDravoAppsFlyer : public IDravoService {
public:
    virtual Ref<IDravoAppsFlyer> GetImplementation() = 0;
    // True when the native side took the event.
    virtual bool LogEvent(const std::string& eventName, const AnalyticsParams& eventParams) = 0;
};

}  // namespace game
