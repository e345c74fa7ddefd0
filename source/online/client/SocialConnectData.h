#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

enum class SocialNetwork { NoNetwork = 0, Facebook = 1, GameCenter = 2, PlayServices = 3 };

// An account of a network that is to be linked to the player on the game server.
struct SocialConnectData {
    SocialNetwork network = SocialNetwork::NoNetwork;
    std::string email;
    std::string photoUrl;
    std::string userName;
    std::string userId;
    std::string userToken;
    // The player had no account of this network before.
    bool firstTimeConnect = false;
    // By a button rather than by the device.
    bool initiatedByUser = false;
};

}  // namespace game
