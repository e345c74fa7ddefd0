#pragma once

#include <string>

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

class IDravoShare : public IDravoService {
public:
    virtual void ShareScreenshot() = 0;
    virtual void ShareImage(const std::string& pathToImage) = 0;
    virtual void ShareVideo(const std::string& pathToVideo) = 0;
    virtual void ShareAppLink() = 0;
    virtual void ShareWithImage(const std::string& subject, const std::string& body,
                                const std::string& appStoreUrl, const std::string& headline) = 0;
};

class IDravoGameLevelData : public IDravoService {
public:
    virtual bool SetupGameLevelData() = 0;
    virtual std::string GetGLDData() = 0;
};

class IDravoSplash : public IDravoService {
public:
    virtual bool SetupSplash() = 0;
};

class IDravoSingular : public IDravoService {};

}  // namespace game
