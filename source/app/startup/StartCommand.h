#pragma once

#include "data/models/GameStateModel.h"
#include "engine/ioc/Command.h"

namespace game {

// The last command of the start-up: makes the game's controller, which stays for the whole run, and
// binds its parts.
class StartCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<GameStateModel> gameStateModel;
};

}  // namespace game
