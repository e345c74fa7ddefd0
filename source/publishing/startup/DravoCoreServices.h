#pragma once

#include "kernel/services/IDravoCoreServices.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

// Gives the publishing SDK its say in the back key.
class DravoCoreServices : public Object, public IDravoCoreServices {
public:
    bool OnBackPressed() override {
        return DravoMgr::IsSupported() && DravoMgr::Instance()->OnBackPressed();
    }
};

}  // namespace game
