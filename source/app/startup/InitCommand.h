#pragma once

#include "kernel/ioc/GameCommand.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/signals/LifecycleSignals.h"
#include "online/INotificationService.h"
#include "online/SocialServiceEvents.h"
#include "online/sync/ModelSyncService.h"
#include "presentation/scenes/SceneManagerEvents.h"
#include "social/accounts/SocialSync.h"
#include "social/network/ISocialNetworkService.h"

namespace game {

// The heart of the start-up: counts the launch, brings the framework's services to life, waits for
// the game server and reports that the initialisation is done.
class InitCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;
    // For a start that has the publishing SDK report to it.
    static void OnDravoReady() { Console::Log("DravoCore: Ready"); }

private:
    void InstantiateDebug();
    void AddBackButtonService();
    void Finish();

    Ref<InitDoneSignal> initDoneSignal;
    Ref<ModelSyncService> modelSync;
    Ref<ISocialNetworkService> socialNetworkService;
    Ref<INotificationService> notificationService;
    Ref<ConfigurationService> configurationService;
    // These work by themselves once somebody asked for them.
    Ref<SocialServiceEvents> socialServiceEvents;
    Ref<SceneManagerEvents> sceneManagerEvents;
    Ref<SocialSync> socialSync;
};

}  // namespace game
