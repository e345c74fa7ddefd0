#include "online/OnlineTypes.h"

#include "kernel/ioc/ContextBindings.h"
#include "online/AchievementsConfigModel.h"
#include "online/EngineNotifications.h"
#include "online/LeaderboardConfigModel.h"
#include "online/NetworkCheck.h"
#include "online/NullNotificationService.h"
#include "online/NullSocialProvider.h"
#include "online/SocialServiceEvents.h"
#include "online/client/ConnectionHandler.h"
#include "online/clock/ServerTime.h"
#include "online/sync/ModelSyncService.h"

namespace game {
namespace {

void BindNetworkCheck(BaseContext& context, IGameApplication&) {
    context.Injections()
        .Bind<INetworkCheck>()
        .And<NetworkCheck>()
        .To<NetworkCheck>()
        .ToSingleton()
        .CrossContext();
}

void BindModelSync(BaseContext& context, IGameApplication&) {
    context.Injections()
        .Bind<ISyncService>()
        .And<ModelSyncService>()
        .To<ModelSyncService>()
        .ToSingleton()
        .CrossContext();
}

// Each who asks gets a client of its own.
void BindClient(BaseContext& context, IGameApplication&) {
    context.Injections().Bind<ConnectionHandler>().CrossContext();
}

}  // namespace

void AddOnlineTypes() {
    Types::Add<NetworkCheck, INetworkCheck>();
    Types::Add<EngineNotifications, ILocalNotificationServices>();
    Types::Add<INotificationService>();
    Types::Add<NullNotificationService, INotificationService>();
    Types::Add<ISocialService>();
    Types::Add<NullSocialProvider, ISocialService>();
}

void AddOnlineBindings() {
    AddShared<SocialServiceAuthenticateSignal, SocialServiceEvents>(MainBindings::SocialService);
    ContextBindings::Add(MainBindings::Framework, BindClient);
    AddShared<ModelSyncStartSignal, ConnectionDisconnectedSignal, ModelSyncCompletedSignal,
              ConnectionAllowUserToSwitchUserSignal, ConnectionAllowUserToStartNewGameSignal>(
        MainBindings::ModelEvents);
    AddShared<ServerTime, ServerResponseSignal>(MainBindings::ModelSync);
    ContextBindings::Add(MainBindings::ModelSync, BindModelSync);
    AddShared<AchievementsConfigModel, LeaderboardConfigModel>(MainBindings::ConfigsModels);
    AddShared<NetworkConnectionChangedSignal>(MainBindings::Closing);
    ContextBindings::Add(MainBindings::Closing, BindNetworkCheck);
}

}  // namespace game
