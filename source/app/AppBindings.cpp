/*
 * Ties the start-up signals to their commands by way of two functions. AddAppBindings merely
 * registers these with ContextBindings, each under a binding stage; the commands are bound when a
 * function is called with a context.
 */
#include "app/AppBindings.h"

#include "app/startup/FirstSceneLoadedCommand.h"
#include "app/startup/InitCommand.h"
#include "app/startup/LifecycleCommands.h"
#include "app/startup/LoadBindingsCommand.h"
#include "app/startup/StartCommand.h"
#include "kernel/ioc/ContextBindings.h"
#include "publishing/startup/SetupDravoCommand.h"
#include "publishing/startup/ShowSessionStartCommand.h"

namespace game {
namespace {

// The order of the To calls matters, as they form a sequence: LoadBindingsCommand has its turn
// before the three others. The signals below are bound without Once.
void BindStartUp(BaseContext& context, IGameApplication&) {
    CommandBinder& commands = context.Commands();
    commands.Bind<StartSignal>()
        .To<LoadBindingsCommand>()
        .To<SetupDravoCommand>()
        .To<InitCommand>()
        .To<StartCommand>()
        .InSequence()
        .Once();
    commands.Bind<InitDoneSignal>().To<InitDoneCommand>();
    commands.Bind<OnApplicationPauseSignal>().To<OnApplicationPauseCommand>();
    commands.Bind<StartSceneSignal>().To<StartSceneCommand>();
}

void BindFirstScene(BaseContext& context, IGameApplication&) {
    context.Commands()
        .Bind<FirstSceneLoadedSignal>()
        .To<FirstSceneLoadedCommand>()
        .To<ShowSessionStartCommand>()
        .Once();
}

}  // namespace

void AddAppBindings() {
    ContextBindings::Add(MainBindings::BindLifeCycle, BindStartUp);
    ContextBindings::Add(MainBindings::BindSceneManager, BindFirstScene);
}

}  // namespace game
