#pragma once

#include <string>

#include "engine/ioc/Signal.h"
#include "kernel/ioc/GameCommand.h"

namespace game {

// Hands a picture's file over to the user's own pictures; then the file is gone. Tells whether it
// was saved.
class SaveImageSignal : public Signal<std::string, Handler<bool>> {};

class SaveImageCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    std::string ImagePath;
    Handler<bool> endAction;
};

}  // namespace game
