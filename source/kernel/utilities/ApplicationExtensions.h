#pragma once

#include "core/Namespace.h"
#include "engine/device/Application.h"

namespace game {

class ApplicationExtensions {
public:
    // Whether this is a desktop player, which has no publishing side.
    static bool IsStandalone() {
        const Platform platform = Application::Facts().platform;
        return platform == Platform::MacOS || platform == Platform::Windows;
    }
};

}  // namespace game
