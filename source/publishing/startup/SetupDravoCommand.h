#pragma once

#include "core/tasks/IRoutineRunner.h"
#include "kernel/ioc/GameCommand.h"
#include "publishing/startup/IDravoCoreInitializer.h"

namespace game {

// Holds the start-up until the publishing SDK has started. The game needs nothing of it, so it goes
// on without it when it can't start, and when it doesn't answer.
class SetupDravoCommand : public GameCommand {
public:
    static constexpr double LongestWait = 10;  // seconds

    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Routine GiveUp();

    Ref<IDravoCoreInitializer> dravoCoreInitializer;
    Ref<IRoutineRunner> routineRunner;
};

}  // namespace game
