#pragma once

#include "core/logging/CoreLogger.h"

namespace game {

// The indexes of the framework's own modules.
class LoggerModules {
public:
    static inline const int SceneManager = CoreLogger::RegisterModule("SceneManager");
    static inline const int SocialServices = CoreLogger::RegisterModule("SocialServices");
    static inline const int AssetManager = CoreLogger::RegisterModule("AssetManager");
    static inline const int GameApplication = CoreLogger::RegisterModule("GameApplication");
    static inline const int Tasks = CoreLogger::RegisterModule("Tasks");
    static inline const int InputSystem = CoreLogger::RegisterModule("InputSystem");

    // The modules are registered before main runs; calling this makes sure they are linked in.
    static void Register() {}
};

}  // namespace game
