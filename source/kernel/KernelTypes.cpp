/*
 * Tells the type registry and the context bindings what the kernel brings along. AddKernelTypes
 * adds classes and interfaces to Types; AddKernelBindings hands over functions and signal types
 * for the named binding steps of the main context and the game's. The Bind functions above it are
 * passed on, not called here: they get the context and the kernel as arguments when their step
 * runs.
 */
#include "kernel/KernelTypes.h"

#include "core/tasks/RoutineRunner.h"
#include "engine/device/Console.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/boot/GameInitializer.h"
#include "kernel/commands/RequestGeneralLocalNotificationCommand.h"
#include "kernel/ioc/ContextBindings.h"
#include "kernel/ioc/IocRoot.h"
#include "kernel/services/AppLauncherService.h"
#include "kernel/services/IAnalyticsService.h"
#include "kernel/services/ICrashTools.h"
#include "kernel/services/IDravoCoreServices.h"
#include "kernel/services/IRateUsService.h"
#include "kernel/services/NullServices.h"
#include "kernel/services/ServerLoggerProvider.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/signals/FrameworkSignals.h"
#include "kernel/signals/LifecycleSignals.h"

namespace game {
namespace {

// Reads the kernel's getters when the step runs, so what is bound is the service the kernel holds
// then, be it a default or a provider found during the start-up.
void BindKernelServices(BaseContext& context, IGameApplication& kernel) {
    InjectionBinder& binder = context.Injections();
    BindValue<ICoroutineFactory>(binder, kernel.CoroutineFactory());
    BindValue<ITaskFactory>(binder, kernel.TaskFactory());
    BindValue<IModalityManager>(binder, kernel.ModalityManager());
    BindValue<ISceneManager>(binder, kernel.SceneManager());
    BindValue<IAssetManager>(binder, kernel.AssetManager());
    BindValue<IGeneralDialogService>(binder, kernel.GeneralDialog());
}

void BindLogger(BaseContext& context, IGameApplication& kernel) {
    auto logger = MakeOwned<TaggedLogger>();
    // The binder is given the bare pointer, which has to be taken while logger still holds the
    // object. The kernel's object then becomes the owner, so that the logger lasts beyond this
    // function.
    BindValue<TaggedLogger>(context.Injections(), logger.get());
    kernel.KernelObject().Keep(std::move(logger));
}

void BindGameNotification(BaseContext& context, IGameApplication&) {
    // Both halves are needed: the binding makes the signal available in the context, the mapping
    // ties it to the command that answers it.
    BindLocal<RequestGeneralLocalNotificationSignal>(context.Injections());
    context.Commands()
        .Bind<RequestGeneralLocalNotificationSignal>()
        .To<RequestGeneralLocalNotificationCommand>();
}

}  // namespace

void AddKernelTypes() {
    Types::Add<GameInitializer>();
    Types::Add<GameApplication>();
    Types::Add<IocRoot>();
    Types::Add<GameRoot>();
    Types::Add<ServerLoggerProvider>();
    Types::Add<NullRealtimeService, IRealtimeMultiplayerService>();

    Types::Add<IDravoCoreServices>();
    Types::Add<ICrashTools>();
    Types::Add<IAnalyticsService>();
    Types::Add<IRateUsService>();
    Types::Add<ILocationManager>();
    Types::Add<NullLocations, ILocationManager>();
    Types::Add<IAppInfo>();
    Types::Add<NullAppInfoService, IAppInfo>();
    Types::Add<IShareService>();
    Types::Add<NullShareServiceProvider, IShareService>();
}

void AddKernelBindings() {
    using Main = MainBindings;
    AddShared<InitDoneSignal, OnApplicationPauseSignal, OnDestroySignal, StartSceneSignal>(
        Main::BindLifeCycle);
    AddShared<SceneLoadedSignal, FirstSceneLoadedSignal, GamePausedSignal, GameResumedSignal,
              GameQuitSignal, FocusLostSignal, FocusGainedSignal>(Main::BindSceneManager);
    ContextBindings::Add(Main::BindFramework, BindKernelServices);
    // Written out because the interface is bound to a class of another name: one RoutineRunner,
    // shared across the contexts.
    ContextBindings::Add(Main::BindServices, [](BaseContext& context, IGameApplication&) {
        context.Injections()
            .Bind<IRoutineRunner>()
            .To<RoutineRunner>()
            .ToSingleton()
            .CrossContext();
    });
    AddShared<ConfigurationService>(Main::BindServices);
    AddShared<DravoSessionStartSignal, DravoRestartAppSignal, RewardedAdReadySignal,
              PauseGameMusicSignal, LocationLoadedSignal, LocationShownSignal, LocationClosedSignal,
              AppLauncherService>(Main::BindPublishingInterface);
    AddShared<UpdateItemsSignal>(Main::BindModelEvents);
    AddShared<VibrationSignal>(Main::Closing);
    ContextBindings::Add(Main::Closing, BindLogger);

    // OnDestroySignal is added a second time, here as a local one for the game's bindings, beside
    // the shared one above.
    AddLocal<StartSignal, OnDestroySignal>(GameBindings::BindLifecycle);
    ContextBindings::Add(GameBindings::BindCustomClass, BindGameNotification);
}

}  // namespace game
