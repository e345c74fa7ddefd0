#include "publishing/sdk/DravoExternalConfiguration.h"

#include "engine/device/Console.h"

namespace game {

bool AndroidDravoExternalConfiguration::Setup() {
    if (!_sm) {
        Console::Error("AndroidDravoExternalConfiguration has no service manager.");
        return false;
    }
    if (RegisterDravoDelegate(*_sm, "com.morvane.dravosdk.engine.EngineConfigurationDelegate",
                              "setConfigurationDelegate"))
        return true;
    Console::Error("AndroidDravoExternalConfiguration:: Setup NULL configuration delegate ");
    return false;
}

}  // namespace game
