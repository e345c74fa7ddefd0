#pragma once

#include "core/Namespace.h"

namespace game {

// The sync with the game server, as other services see it.
class ISyncService {
public:
    virtual ~ISyncService() = default;
    // The highest progress of the player that is known, and a new one.
    virtual int GetMaxProgress() = 0;
    virtual void ReportMaxProgress(int maxProgress) = 0;
    // Sends what changed here, where that isn't done all the time anyway.
    virtual void SyncData() = 0;
    // Asks for the server's time; the answer sets the server clock.
    virtual void GetServerTime() = 0;
};

}  // namespace game
