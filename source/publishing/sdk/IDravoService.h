#pragma once

#include "core/Namespace.h"
#include "engine/java/JavaObject.h"

namespace game {

// A service of the publishing SDK.
class IDravoService {
public:
    virtual ~IDravoService() = default;
    // The native SDK has started.
    virtual void dravoStartedEvent() = 0;
};

// What works through an object of the SDK's Java side.
class IDravoAndroidService {
public:
    virtual ~IDravoAndroidService() = default;
    // None while that side has none.
    virtual JavaObject GetEngineJavaObject() = 0;
};

}  // namespace game
