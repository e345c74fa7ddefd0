/*
 * Retains the command until the promise of Init settles or LongestWait has passed, so that the
 * start-up doesn't hang on the SDK.
 */
#include "publishing/startup/SetupDravoCommand.h"

#include "engine/ioc/Injector.h"

namespace game {

void SetupDravoCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(dravoCoreInitializer);
    injector(routineRunner);
}

void SetupDravoCommand::Execute() {
    Log(Tag(), "Execute");
    const Promise<> started = dravoCoreInitializer->Init();
    // Comes before the handlers are added, so that a Release that follows at once finds the
    // command retained.
    Retain();
    started.Then(this, &SetupDravoCommand::Release);
    started.OnFail(this, [this](const std::string& reason) {
        Console::Error("The game goes on without the publishing SDK: " + reason);
        Release();
    });
    // A promise settled within Init needs no clock.
    if (!started.IsSettled()) routineRunner->StartCoroutine(GiveUp());
}

Routine SetupDravoCommand::GiveUp() {
    co_yield RealSeconds(LongestWait);
    Console::Error("The game goes on without the publishing SDK: it doesn't answer.");
    Release();
}

}  // namespace game
