#pragma once

#include <chrono>
#include <string>

#include "core/Namespace.h"
#include "engine/routine/Clock.h"

namespace game {

// What the debug panel shows and changes of the connection to the server and of the player there.
class IDebugServices {
public:
    virtual ~IDebugServices() = default;
    // The server's time in the device's zone, as the game sees it.
    virtual Date GetLocalTime() = 0;
    // Lets the game believe that it is so much later.
    virtual void SkipTime(std::chrono::seconds time) = 0;
    virtual bool IsFakingNoConnection() = 0;
    virtual void SetFakeNoConnection(bool fake) = 0;
    // Goes on as another player.
    virtual void SwitchUser(const std::string& playerId) = 0;
    virtual void ResetAllAchievements() = 0;
};

}  // namespace game
