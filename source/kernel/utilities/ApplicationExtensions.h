#pragma once

#include "core/Namespace.h"
#include "engine/device/Application.h"

namespace game {

class ApplicationExtensions {
public:
    // Whether this is a desktop player, which has no publishing side.
    static bool IsStandalone() {
        const ApplicationFacts& facts = Application::Facts();
        return !facts.isEditor &&
               (facts.platform == Platform::MacOS || facts.platform == Platform::Windows);
    }
};

}  // namespace game
