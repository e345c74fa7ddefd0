#include "online/OnlineTypes.h"

#include "kernel/ioc/ContextBindings.h"
#include "online/EngineNotifications.h"
#include "online/ModelSyncService.h"
#include "online/NetworkCheck.h"
#include "online/NullNotificationService.h"
#include "online/NullSocialProvider.h"
#include "online/SocialServiceEvents.h"

namespace game {

void AddOnlineTypes() {
    Types::Add<EngineNotifications, ILocalNotificationServices>();
    Types::Add<INotificationService>();
    Types::Add<NullNotificationService, INotificationService>();
    Types::Add<ISocialService>();
    Types::Add<NullSocialProvider, ISocialService>();
}

void AddOnlineBindings() {
    AddShared<SocialServiceAuthenticateSignal, SocialServiceEvents>(MainBindings::SocialService);
    AddShared<ModelSyncService>(MainBindings::ModelSync);
    AddShared<NetworkConnectionChangedSignal, NetworkCheck>(MainBindings::Closing);
}

}  // namespace game
