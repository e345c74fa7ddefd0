/*
 * Declares how the game starts a match, by a matchmaker or as a quick match, sends raw bytes to
 * the peers reliably or not, leaves the match and asks whether it is the master.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "kernel/services/IService.h"

namespace game {

// Matches against other players at the same time.
class IRealtimeMultiplayerService : public virtual IService {
public:
    virtual void Init() = 0;
    virtual void ShowMatchmakerWithMinMaxPlayers(int minPlayers, int maxPlayers) = 0;
    virtual void StartQuickMatch(int minPlayers, int maxPlayers) = 0;
    virtual std::string SendRawMessageToAllPeers(const std::vector<std::uint8_t>& bytes,
                                                 bool reliably) = 0;
    virtual void DisconnectFromMatch() = 0;
    virtual bool IsMaster() const = 0;
};

}  // namespace game
