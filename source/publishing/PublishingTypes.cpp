#include "publishing/PublishingTypes.h"

#include "core/utilities/SettingsAsset.h"
#include "kernel/ioc/ContextBindings.h"
#include "kernel/signals/FrameworkSignals.h"
#include "publishing/NullPublishingServices.h"
#include "publishing/ShareService.h"
#include "publishing/ads/ShowBannersCommand.h"
#include "publishing/analytics/AnalyticsService.h"
#include "publishing/crash/DravoCrashTools.h"
#include "publishing/device/AppInfoService.h"
#include "publishing/device/FenuStringHolder.h"
#include "publishing/device/GamePluginManager.h"
#include "publishing/device/GameUIAlertViewContentAdjuster.h"
#include "publishing/locations/DravoLocationComponent.h"
#include "publishing/locations/DravoLocationDebugButtons.h"
#include "publishing/locations/DravoLocationManagerProvider.h"
#include "publishing/locations/DravoLocationManagerService.h"
#include "publishing/locations/PopupHandle.h"
#include "publishing/locations/ShowInterstitialCommand.h"
#include "publishing/permissions/DravoAndroidPermissionsWrapper.h"
#include "publishing/sdk/DravoAppLifeCycleManager.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/startup/DravoCoreInitializer.h"
#include "publishing/startup/DravoCoreServices.h"
#include "publishing/social/DravoSocialService.h"
#include "publishing/startup/ShowSessionStartCommand.h"

namespace game {
namespace {

void BindBanners(BaseContext& context, IGameApplication&) {
    BindShared<BannerAdsShownSignal, BannerAdsHiddenSignal, BannerAdsClosedSignal,
               BannerAdsWillDisplaySignal, RequestBannersSignal>(context.Injections());
    context.Commands().Bind<RequestBannersSignal>().To<ShowBannersCommand>();
}

void BindLocations(BaseContext& context, IGameApplication&) {
    BindShared<RequestInterstitialSignal, InterstitialShownSignal, InterstitialDoneSignal>(
        context.Injections());
    context.Commands().Bind<RequestInterstitialSignal>().To<ShowInterstitialCommand>();
}

void BindPopupHandle(BaseContext& context, IGameApplication&) {
    context.Injections().Bind<IPopupHandle>().To<PopupHandle>();
}

void BindPermissions(BaseContext& context, IGameApplication&) {
    context.Injections()
        .Bind<IAndroidPermissionWrapper>()
        .To<DravoAndroidPermissionsWrapper>()
        .ToSingleton()
        .CrossContext();
}

void BindSessionStart(BaseContext& context, IGameApplication&) {
    context.Commands().Bind<DravoSessionStartSignal>().To<ShowSessionStartCommand>();
}

// An instance of its own, beside the one that the application's context gives for the class.
void BindAnalytics(BaseContext& context, IGameApplication&) {
    ReBind<IAnalyticsService>(context.Injections())
        .To<AnalyticsService>()
        .ToSingleton()
        .CrossContext();
}

}  // namespace

void AddPublishingTypes() {
    Types::Add<IDravoCoreInitializer>();
    Types::Add<NullDravoCoreInitializer, IDravoCoreInitializer>();
    Types::Add<NullDravoCoreServices, IDravoCoreServices>();
    Types::Add<IBannerAds>();
    Types::Add<NullBannerAds, IBannerAds>();
    Types::Add<IRewardedAds>();
    Types::Add<NullRewardedAds, IRewardedAds>();
    Types::Add<NullRateUsService, IRateUsService>();
    Types::Add<ShareService, IShareService>();
    Types::Add<AnalyticsService, IAnalyticsService, IVeskAnalyticsProvider>();
    Types::Add<NullAnalyticsProvider, IAnalyticsService, IVeskAnalyticsProvider>();
    Types::Add<NullDravoCrashTools, ICrashTools>();

    Types::Add<AppInfoService, IAppInfo>();
    Types::Add<DravoCoreInitializer, IDravoCoreInitializer>();
    Types::Add<DravoCoreServices, IDravoCoreServices>();
    Types::Add<DravoCrashTools, ICrashTools>();
    Types::Add<DravoLocationManagerProvider, ILocationManager>();

    Types::Add<DravoEventSystem>();
    Types::Add<DravoLocationComponent>();
    Types::Add<DravoLocationDebugButtons>();
    Types::Add<GamePluginManager>();
    Types::Add<GameUIAlertViewContentAdjuster>();
    AddSettingsAsset<FenuStringHolder>(".holder.json");

    DravoMgr::AddService<DravoAppLifeCycleManager>();
    DravoMgr::AddService<DravoLocationManagerService>();
    DravoMgr::AddService<DravoSocialService>();
}

void AddPublishingBindings() {
    ContextBindings::Add(MainBindings::PublishingInterface, BindBanners);
    ContextBindings::Add(MainBindings::PublishingInterface, BindSessionStart);
    ContextBindings::Add(MainBindings::PublishingInterface, BindLocations);
    ContextBindings::Add(MainBindings::Services, BindPermissions);
    ContextBindings::Add(MainBindings::Closing, BindPopupHandle);
    AddShared<AnalyticsService>(MainBindings::Analytics);
    ContextBindings::Add(GameBindings::Services, BindAnalytics);
}

}  // namespace game
