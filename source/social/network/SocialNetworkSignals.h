#pragma once

#include <memory>
#include <string>

#include "engine/ioc/Signal.h"
#include "online/client/SocialConnectData.h"

namespace engine {
class Texture;
}

// What a social network has to tell. It comes when it comes, whoever asked.
namespace game {

class SocialNetworkInitSignal : public Signal<> {};
// Whether the player is logged in now, and a text of the network.
class SocialNetworkLoginCompletedSignal : public Signal<bool, std::string> {};
// A user's id there, and the picture.
class SocialNetworkPhotoSignal : public Signal<std::string, std::shared_ptr<Texture>> {};
// Whether a request to friends was sent, and a text of the network.
class SocialNetworkAppRequestSignal : public Signal<bool, std::string> {};
class SocialNetworkUserNameReadySignal : public Signal<std::string> {};
class SocialNetworkUserEmailReadySignal : public Signal<std::string> {};
// The game server knows already that this account is the player's.
class SocialNetworkServerVerificationCompleteSignal : public Signal<SocialNetwork> {};

}  // namespace game
