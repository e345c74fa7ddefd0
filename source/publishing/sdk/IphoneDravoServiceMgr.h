#pragma once

#include "publishing/sdk/PlatformDravoServiceMgr.h"

namespace game {

// The wrapper on iOS, where the game has no SDK.
class IphoneDravoServiceMgr : public PlatformDravoServiceMgr {
public:
    using PlatformDravoServiceMgr::PlatformDravoServiceMgr;

    bool Setup(const std::string&, const std::optional<std::string>&) override { return false; }
    std::string GetStore() override { return "apple"; }
    std::string GetAppID() override { return "What"; }
};

}  // namespace game
