/*
 * Does the local part of the start-up at once and the rest after the server connection. Execute
 * counts the launch, adds the debug canvas if it is wanted, sets up the back button and
 * notifications, and then waits on a promise. Its continuations start the social network and call
 * Finish, which dispatches the signal that later steps can wait for.
 */
#include "app/startup/InitCommand.h"

#include "data/database/MVPlayerPrefs.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/ioc/IocRoot.h"
#include "presentation/debug/DebugCanvas.h"
#include "presentation/modals/BackButtonService.h"

namespace game {

void InitCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(initDoneSignal);
    injector(modelSync);
    injector(socialServiceEvents);
    injector(sceneManagerEvents);
    injector(socialSync);
    injector(socialNetworkService);
    injector(notificationService);
    injector(configurationService);
}

void InitCommand::Execute() {
    Log(Tag(), "Execute");
    // A missing value counts as 0, so the first launch stores 1.
    MVPlayerPrefs::SetValue("TimesLaunched", MVPlayerPrefs::GetValue("TimesLaunched", 0) + 1);
    if (DebugCanvas::IsWanted(*configurationService)) InstantiateDebug();
    AddBackButtonService();
    notificationService->Initialize();
    // Execute returns before the connection is settled, and the continuations use this command's
    // members. Retain keeps it until Finish calls Release, so the two must stay paired.
    Retain();
    const Promise<> connected = modelSync->TryConnectToServer();
    connected.Then(this, [this] { socialNetworkService->Init(); });
    connected.Then(this, &InitCommand::Finish);
}

void InitCommand::InstantiateDebug() {
    if (const auto canvas = Resources::Load<Template>("Debug/DebugCanvas"))
        World::Instantiate(*canvas).Persist();
    else
        Console::Warning("There is no Debug/DebugCanvas: the game goes on without it.");
}

// The kernel has one of its own since it was created; from here on both are the same.
void InitCommand::AddBackButtonService() {
    // The component sits on the game root's object, and the same instance goes to the root
    // context's injections and to the kernel.
    const Ref<IGameApplication> kernel = GameApplication::Instance();
    const Ref<IocRoot> root = kernel->ModuleContainer()->Get<IocRoot>();
    const Ref<IBackButtonService> service =
        &root->GameRoot()->GetObject().AddComponent<BackButtonService>();
    BindValue(root->context->Injections(), service);
    kernel.As<GameApplication>()->SetBackButtonService(service);
}

void InitCommand::Finish() {
    Console::Log("InitCommand: VESK Initialisation is done");
    initDoneSignal->Dispatch();
    Release();
}

}  // namespace game
