#pragma once

#include "kernel/services/IDravoCoreServices.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

// Gives the publishing SDK its say in the back key. While its content covers the game, the key
// isn't the game's either way.
class DravoCoreServices : public Object, public IDravoCoreServices {
public:
    bool OnBackPressed() override {
        if (!DravoMgr::IsSupported()) return false;
        bool isTaken = false;
        Guarded("asking the publishing SDK for the back key",
                [&] { isTaken = DravoMgr::Instance()->OnBackPressed(); });
        const auto hub = DravoEventSystem::Instance();
        return isTaken || (hub && hub->AreTouchesBlocked());
    }
};

}  // namespace game
