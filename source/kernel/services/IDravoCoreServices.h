#pragma once

#include "core/Namespace.h"

namespace game {

// What the publishing SDK has a say in while the game runs.
class IDravoCoreServices {
public:
    virtual ~IDravoCoreServices() = default;
    // True when the SDK took the press of the back key, for a view of its own.
    virtual bool OnBackPressed() = 0;
};

}  // namespace game
