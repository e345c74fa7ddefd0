#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Object.h"

namespace game {

// Other applications are never started from this game.
class AppLauncherService : public Object {
public:
    void OpenAppLauncher(const std::string& /*appUrl*/, const std::string& /*appId*/,
                         const std::string& /*storeID*/) {}
};

}  // namespace game
