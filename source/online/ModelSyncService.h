#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Promise.h"

namespace game {

// Keeps the game's data in step with the game server.
class ModelSyncService : public Object {
public:
    enum class SyncType { Continuous = 0, OnDemand = 1, Off = 2 };

    // Resolved when the game may go on: the server's data has come, or won't. The configuration
    // document "connection" says in "syncType" whether a server is asked at all.
    Promise<> TryConnectToServer();

private:
    static SyncType ReadSyncType();

    Promise<> m_connected;
};

}  // namespace game
