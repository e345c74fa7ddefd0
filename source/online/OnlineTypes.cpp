#include "online/OnlineTypes.h"

#include "kernel/ioc/ContextBindings.h"
#include "online/AchievementsConfigModel.h"
#include "online/EngineNotifications.h"
#include "online/LeaderboardConfigModel.h"
#include "online/ModelSyncService.h"
#include "online/NetworkCheck.h"
#include "online/NullNotificationService.h"
#include "online/NullSocialProvider.h"
#include "online/SocialServiceEvents.h"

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
    AddShared<ModelSyncService>(MainBindings::ModelSync);
    AddShared<AchievementsConfigModel, LeaderboardConfigModel>(MainBindings::ConfigsModels);
    AddShared<NetworkConnectionChangedSignal>(MainBindings::Closing);
    ContextBindings::Add(MainBindings::Closing, BindNetworkCheck);
}

}  // namespace game
