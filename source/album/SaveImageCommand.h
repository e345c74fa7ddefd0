#pragma once

#include <string>

#include "engine/ioc/Signal.h"
#include "kernel/ioc/GameCommand.h"
#include "publishing/device/GamePluginManager.h"

namespace game {

// Hands a picture's file over to the user's own pictures, if the player allows it; then the file is
// gone. The player is told whether it was saved, and so is the sender.
class SaveImageSignal : public Signal<std::string, Handler<bool>> {};

class SaveImageCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Routine SaveImage();

    Ref<GamePluginManager> pluginManager;
    std::string ImagePath;
    Handler<bool> endAction;
};

}  // namespace game
