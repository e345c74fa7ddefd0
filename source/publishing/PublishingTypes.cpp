#include "publishing/PublishingTypes.h"

#include "kernel/ioc/ContextBindings.h"
#include "kernel/signals/FrameworkSignals.h"
#include "publishing/NullPublishingServices.h"
#include "publishing/ShareService.h"
#include "publishing/ads/ShowBannersCommand.h"
#include "publishing/analytics/AnalyticsService.h"
#include "publishing/sdk/DravoAppLifeCycleManager.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/startup/ShowSessionStartCommand.h"

namespace game {
namespace {

void BindBanners(BaseContext& context, IGameApplication&) {
    BindShared<BannerAdsShownSignal, BannerAdsHiddenSignal, BannerAdsClosedSignal,
               BannerAdsWillDisplaySignal, RequestBannersSignal>(context.Injections());
    context.Commands().Bind<RequestBannersSignal>().To<ShowBannersCommand>();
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
    Types::Add<DravoEventSystem>();

    DravoMgr::AddService<DravoAppLifeCycleManager>();
}

void AddPublishingBindings() {
    ContextBindings::Add(MainBindings::PublishingInterface, BindBanners);
    ContextBindings::Add(MainBindings::PublishingInterface, BindSessionStart);
    AddShared<AnalyticsService>(MainBindings::Analytics);
    ContextBindings::Add(GameBindings::Services, BindAnalytics);
}

}  // namespace game
