#pragma once

#include <string>

#include "engine/object/Ref.h"
#include "publishing/sdk/IDravoService.h"

namespace game {

// The SDK's tool for crash reports. This game has none.
class IDravoCrashTool : public IDravoService {
public:
    virtual void AddBreadCrumb(const std::string& crumb) = 0;
    virtual void ClearAllBreradCrumbs() = 0;
    virtual Ref<IDravoCrashTool> GetImplementation() = 0;
};

}  // namespace game
