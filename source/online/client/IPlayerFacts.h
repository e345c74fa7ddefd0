#pragma once

#include <string>

#include "core/Namespace.h"

// What requests to the game server say of the player beside her id. The models of these facts lie
// higher up.
namespace game {

class IPlayerName {
public:
    virtual ~IPlayerName() = default;
    virtual std::string GetPlayerName() const = 0;
};

// The player's place in the live events; 0 for an event in which she doesn't take part.
class IEventStanding {
public:
    virtual ~IEventStanding() = default;
    virtual int GetPlayerBucket(const std::string& eventId) const = 0;
    virtual int GetEventScore(const std::string& eventId) const = 0;
};

}  // namespace game
