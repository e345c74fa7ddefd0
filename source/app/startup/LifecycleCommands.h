#pragma once

#include <string>

#include "data/models/GameStateModel.h"
#include "engine/ioc/Command.h"

// The small commands that follow the application's life-cycle signals.
namespace game {

// Tells the kernel that the contexts' services are ready.
class InitDoneCommand : public Command {
public:
    void Execute() override;
};

// Notes which scene is shown.
class StartSceneCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override { gameStateModel->StartScene(sceneName); }

private:
    std::string sceneName;
    Ref<GameStateModel> gameStateModel;
};

class OnApplicationPauseCommand : public Command {
public:
    void Execute() override;
};

}  // namespace game
