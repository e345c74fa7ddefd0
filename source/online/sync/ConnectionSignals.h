#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"
#include "online/client/SocialConnectData.h"

// What the sync with the game server tells of itself. What it has stored goes out in SyncSignals.h.
namespace game {

enum class FlowDisconnectReason {
    Undefined = 0,
    NoInternet = 1,
    CantReachServer = 2,
    ServerInternalError = 3,
    ExpiredToken = 4,
    SwitchUser = 5,
    ClientUpdateStarted = 6,
};

// The sync starts over.
class ModelSyncStartSignal : public Signal<> {};
// The server's data is here, or isn't waited for any longer.
class ModelSyncCompletedSignal : public Signal<> {};
// A request has failed.
class ConnectionDisconnectedSignal : public Signal<FlowDisconnectReason> {};

// Another player of the game server, found through a social network.
struct NewSocialPlayerData {
    std::string id;
    std::string name;
    int level = 0;
    SocialNetwork socialNetwork = SocialNetwork::NoNetwork;
};

// For games that ask the player before they go on as somebody else.
class ConnectionAllowUserToSwitchUserSignal : public Signal<NewSocialPlayerData> {};
class ConnectionAllowUserToStartNewGameSignal : public Signal<NewSocialPlayerData> {};
class ServerResponseSignal : public Signal<std::string> {};

}  // namespace game
