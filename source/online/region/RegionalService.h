#pragma once

#include <string>

#include "core/tasks/IRoutineRunner.h"
#include "engine/ioc/Promise.h"
#include "online/client/ConnectionHandler.h"

namespace game {

// Knows in which country the player is. The game server tells it once in a run.
class RegionalService : public Object {
public:
    void Inject(Injector& injector) override;

    Promise<std::string> GetCountryCode();
    Promise<std::string> RefreshCountryCode();
    // For players; a long one is cut when the room for it is limited.
    Promise<std::string> GetCountryName(bool limitedLength);

private:
    Ref<ConnectionHandler> connectionHandler;
    Ref<IRoutineRunner> routineRunner;
    std::string _countryCode;
};

}  // namespace game
