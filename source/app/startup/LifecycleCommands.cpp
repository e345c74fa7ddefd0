/*
 * These commands take one small step each: one sets the kernel's flag, one receives its scene name
 * and model, and one writes to the console.
 */
#include "app/startup/LifecycleCommands.h"

#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"
#include "kernel/boot/GameApplication.h"

namespace game {

void InitDoneCommand::Execute() {
    GameApplication::Instance()->SetIocServicesInitDone(true);
}

void StartSceneCommand::Inject(Injector& injector) {
    injector(sceneName);
    injector(gameStateModel);
}

void OnApplicationPauseCommand::Execute() {
    Console::Log("OnApplicationPauseCommand -------------------->");
}

}  // namespace game
