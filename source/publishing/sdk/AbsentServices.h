#pragma once

#include "publishing/sdk/IDravoService.h"

// Services that the SDK's wrapper knows and this game doesn't have: their getters give none.
namespace game {

// Who changed the store that the player's devices share.
enum class CDPReason { SERVER_CHANGE = 0, ACCOUNT_CHANGE = 1 };
enum class CDPStoreChangeResponse { INTERNAL_DRAVO = 0 };

class IDravoCrossDevicePersistency : public IDravoService {
public:
    virtual void OnStoreChangeResponse(CDPStoreChangeResponse response) = 0;
};

class IDravoShare : public IDravoService {};

class IDravoGameLevelData : public IDravoService {
public:
    virtual bool SetupGameLevelData() = 0;
};

class IDravoSplash : public IDravoService {
public:
    virtual bool SetupSplash() = 0;
};

class IDravoSingular : public IDravoService {};

}  // namespace game
