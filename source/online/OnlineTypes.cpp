/*
 * Makes the online classes known to the rest of the game in two steps. AddOnlineTypes enters
 * classes under their own type and the interface they serve; AddOnlineBindings hangs the bindings
 * on named stages of the main context. The small functions in between are the bindings that need
 * more than a plain shared object, such as an interface and a class that lead to one instance.
 */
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
#include "online/handshake/GameConnector.h"
#include "online/images/RemoteImageService.h"
#include "online/region/RegionalService.h"
#include "online/reports/VeskAnalyticsProvider.h"
#include "online/services/NotificationSignals.h"
#include "online/services/ServiceButtonViews.h"
#include "online/services/SocialService.h"
#include "online/services/SocialTestSuite.h"
#include "online/sync/ModelSyncService.h"
#include "online/sync/UploadConfig.h"

namespace game {
namespace {

// Interface and class are bound together as one singleton. With two objects there would be two
// polling routines, and their connection flags could differ.
void BindNetworkCheck(BaseContext& context, IGameApplication&) {
    context.Injections()
        .Bind<INetworkCheck>()
        .And<NetworkCheck>()
        .To<NetworkCheck>()
        .ToSingleton()
        .CrossContext();
}

// Those who ask for ISyncService and those who ask for ModelSyncService must meet the same object,
// because the promise that the game waits for is a member of it.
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

// Only the interface is bound, so users can't ask for the class itself here.
void BindReports(BaseContext& context, IGameApplication&) {
    context.Injections()
        .Bind<IVeskAnalyticsProvider>()
        .To<VeskAnalyticsProvider>()
        .ToSingleton()
        .CrossContext();
}

// The signals are shared so that a button and the command binding use the same object; a signal of
// one's own would reach no command. Each request has one command that answers it.
void BindServiceScreens(BaseContext& context, IGameApplication&) {
    BindShared<RequestShowAchievementsSignal, RequestShowLeaderboardSignal>(context.Injections());
    context.Commands().Bind<RequestShowAchievementsSignal>().To<ShowAchievementsCommand>();
    context.Commands().Bind<RequestShowLeaderboardSignal>().To<ShowLeaderboardButtonCommand>();
}

}  // namespace

// The second type is the interface under which a class can be found. Two classes stand under
// ISocialService, the null provider and SocialService, so the choice between them is made
// elsewhere.
void AddOnlineTypes() {
    Types::Add<NetworkCheck, INetworkCheck>();
    Types::Add<EngineNotifications, ILocalNotificationServices>();
    Types::Add<INotificationService>();
    Types::Add<NullNotificationService, INotificationService>();
    Types::Add<ISocialService>();
    Types::Add<NullSocialProvider, ISocialService>();
    Types::Add<SocialService, ISocialService>();
    Types::Add<GameConnector>();
    Types::Add<LeaderboardButtonView>();
    Types::Add<AchievementsButtonView>();
    Types::Add<SocialTestSuite, TestSuite>();
    Types::Add<UploadConfig>();
}

// The stage decides when a binding is made, not the order of the lines here. A new binding belongs
// in the stage where its users expect it.
void AddOnlineBindings() {
    AddShared<SocialServiceAuthenticateSignal, SocialServiceEvents>(
        MainBindings::BindSocialService);
    ContextBindings::Add(MainBindings::BindSocialService, BindServiceScreens);
    ContextBindings::Add(MainBindings::BindFramework, BindClient);
    AddShared<NotificationClickedSignal, NotificationsReceivedSignal, RemoteImageService,
              RegionalService>(MainBindings::BindServices);
    AddShared<ModelSyncStartSignal, ConnectionDisconnectedSignal, ModelSyncCompletedSignal,
              ConnectionAllowUserToSwitchUserSignal, ConnectionAllowUserToStartNewGameSignal>(
        MainBindings::BindModelEvents);
    AddShared<ServerTime, ServerResponseSignal>(MainBindings::BindModelSync);
    ContextBindings::Add(MainBindings::BindModelSync, BindModelSync);
    AddShared<AchievementsConfigModel, LeaderboardConfigModel>(MainBindings::BindConfigsModels);
    ContextBindings::Add(MainBindings::BindAnalytics, BindReports);
    // NetworkCheck needs this signal injected, so both are added in the same stage.
    AddShared<NetworkConnectionChangedSignal>(MainBindings::Closing);
    ContextBindings::Add(MainBindings::Closing, BindNetworkCheck);
}

}  // namespace game
