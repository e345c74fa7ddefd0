#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Promise.h"

namespace game {

// Starts the publishing SDK.
class IDravoCoreInitializer {
public:
    virtual ~IDravoCoreInitializer() = default;
    // Resolved when the SDK has started, failed when it can't.
    virtual Promise<> Init() = 0;
};

}  // namespace game
