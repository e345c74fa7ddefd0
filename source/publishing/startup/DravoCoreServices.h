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
        const auto hub = DravoEventSystem::Instance();
        return DravoMgr::Instance()->OnBackPressed() || (hub && hub->AreTouchesBlocked());
    }
};

}  // namespace game
