/*
 * Enters the publishing classes and prepares their bindings. AddPublishingTypes gives the SDK's
 * services to DravoMgr and the classes to the type registry, which makes them known by name but
 * chooses none of them. AddPublishingBindings attaches the Bind functions above it to stages of
 * the application's and the game's context. Most of these functions follow one pattern: they bind
 * a group of signals, then tie the request signal to the command that carries it out.
 */
#include "publishing/PublishingTypes.h"

#include "core/utilities/SettingsAsset.h"
#include "kernel/ioc/ContextBindings.h"
#include "kernel/signals/FrameworkSignals.h"
#include "publishing/NullPublishingServices.h"
#include "publishing/ShareService.h"
#include "publishing/ads/BannerViews.h"
#include "publishing/ads/DravoBannerAdsProvider.h"
#include "publishing/ads/DravoBannersService.h"
#include "publishing/ads/DravoNativeCampaignVideoPlayer.h"
#include "publishing/ads/DravoRewardedAds.h"
#include "publishing/ads/DravoRewardedAdsButtons.h"
#include "publishing/ads/DravoRewardedAdsProvider.h"
#include "publishing/ads/RewardedAdsCommands.h"
#include "publishing/ads/RewardedAdsViews.h"
#include "publishing/ads/ShowBannersCommand.h"
#include "publishing/analytics/AnalyticsEvents.h"
#include "publishing/analytics/AnalyticsService.h"
#include "publishing/analytics/DravoAnalyticsService.h"
#include "publishing/analytics/DravoAppsFlyerService.h"
#include "publishing/crash/DravoCrashTools.h"
#include "publishing/demo/PublishingTestSuite.h"
#include "publishing/demo/SdkDemos.h"
#include "publishing/demo/VeskDemo.h"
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
#include "publishing/obb/DravoDownloadObbOnFirstScene.h"
#include "publishing/obb/DravoObbDownloader.h"
#include "publishing/parents/GameMoreAppsControllerView.h"
#include "publishing/parents/ParentButtons.h"
#include "publishing/permissions/DravoAndroidPermissionsWrapper.h"
#include "publishing/privacy/ConsentOptions.h"
#include "publishing/privacy/DravoAudience.h"
#include "publishing/privacy/DravoAudienceProvider.h"
#include "publishing/privacy/DravoConsent.h"
#include "publishing/rateus/DravoRateUsService.h"
#include "publishing/rateus/RateUsService.h"
#include "publishing/rateus/RateUsView.h"
#include "publishing/sdk/Dravo.h"
#include "publishing/sdk/DravoAppLifeCycleManager.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoExternalConfiguration.h"
#include "publishing/sdk/DravoInternalSettingsData.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/shelf/FenuAppShelfFadeDisplay.h"
#include "publishing/shelf/MoreAppsButtonView.h"
#include "publishing/shelf/ShowAppShelfCommand.h"
#include "publishing/social/DravoSocialService.h"
#include "publishing/startup/DravoCoreInitializer.h"
#include "publishing/startup/DravoCoreServices.h"
#include "publishing/startup/ShowSessionStartCommand.h"

namespace game {
namespace {

void BindBanners(BaseContext& context, IGameApplication&) {
    // The banner provider that dispatches these signals and the views that listen to them ask for
    // them separately by type, so both sides must be given the same instances.
    BindShared<BannerAdsShownSignal, BannerAdsHiddenSignal, BannerAdsClosedSignal,
               BannerAdsWillDisplaySignal, RequestBannersSignal>(context.Injections());
    // Only the request runs a command. The other four report what the banners do and are heard by
    // listeners, such as AdjustToBannersHeightView for shown and hidden.
    context.Commands().Bind<RequestBannersSignal>().To<ShowBannersCommand>();
}

void BindLocations(BaseContext& context, IGameApplication&) {
    // One request and two reports, as with the banners; whoever wants an interstitial dispatches
    // the request and needn't know the command.
    BindShared<RequestInterstitialSignal, InterstitialShownSignal, InterstitialDoneSignal>(
        context.Injections());
    context.Commands().Bind<RequestInterstitialSignal>().To<ShowInterstitialCommand>();
}

void BindRewardedAds(BaseContext& context, IGameApplication&) {
    BindShared<RewardedAdWillShowSignal, RewardedAdClosedSignal, RequestRewardedAdsSignal,
               RewardedAdResultSignal>(context.Injections());
    context.Commands().Bind<RequestRewardedAdsSignal>().To<ShowRewardedAdsCommand>();
    // Unlike the other groups, this one has a command for the outcome too, so a result is handled
    // centrally, whether or not a view listens for it.
    context.Commands().Bind<RewardedAdResultSignal>().To<RewardedAdResultHandlerCommand>();
}

void BindAppShelf(BaseContext& context, IGameApplication&) {
    BindShared<RequestAppShelfSignal>(context.Injections());
    // Lets a button ask for the shelf by signal alone, without a reference to the service that
    // shows it.
    context.Commands().Bind<RequestAppShelfSignal>().To<ShowAppShelfCommand>();
}

void BindPrivacy(BaseContext& context, IGameApplication&) {
    // Bound without ToSingleton and CrossContext, unlike the consent options below, so don't count
    // on a single provider shared by both contexts.
    context.Injections().Bind<IAudience>().To<DravoAudienceProvider>();
    context.Injections().Bind<IConsentOptions>().To<ConsentOptions>().ToSingleton().CrossContext();
}

void BindPopupHandle(BaseContext& context, IGameApplication&) {
    // No singleton either: code that needs the same handle again has to keep the one it was given.
    context.Injections().Bind<IPopupHandle>().To<PopupHandle>();
}

void BindPermissions(BaseContext& context, IGameApplication&) {
    // One wrapper serves both contexts, which CrossContext makes visible beyond the one it is
    // bound in.
    context.Injections()
        .Bind<IAndroidPermissionWrapper>()
        .To<DravoAndroidPermissionsWrapper>()
        .ToSingleton()
        .CrossContext();
}

void BindSessionStart(BaseContext& context, IGameApplication&) {
    // Adds just the command; the signal itself gets no injection binding in this function.
    context.Commands().Bind<DravoSessionStartSignal>().To<ShowSessionStartCommand>();
}

// An instance of its own, beside the one that the application's context gives for the class.
void BindAnalytics(BaseContext& context, IGameApplication&) {
    // ReBind rather than Bind, so that this takes the place of a service already bound to the
    // interface, such as the null provider.
    ReBind<IAnalyticsService>(context.Injections())
        .To<AnalyticsService>()
        .ToSingleton()
        .CrossContext();
}

void BindRateUs(BaseContext& context, IGameApplication&) {
    // Replaces an earlier choice for the interface in the same way, so in the game's context
    // RateUsService takes precedence over NullRateUsService.
    ReBind<IRateUsService>(context.Injections()).To<RateUsService>().ToSingleton().CrossContext();
}

}  // namespace

void AddPublishingTypes() {
    // These are services of the SDK's manager, reached through DravoMgr rather than by injection.
    // Three more follow at the end of this function.
    DravoMgr::AddService<DravoAnalyticsService>();
    DravoMgr::AddService<DravoAppsFlyerService>();
    DravoMgr::AddService<DravoAudience>();
    DravoMgr::AddService<DravoBannersService>();
    DravoMgr::AddService<DravoConsent>();
    DravoMgr::AddService<DravoExternalConfiguration>();
    DravoMgr::AddService<DravoNativeCampaign>();
    DravoMgr::AddService<DravoRateUsService>();
    DravoMgr::AddService<DravoRewardedAds>();
    DravoObbDownloader::Reset();
    // The manager gets a function to call when it needs the download. The downloader is reset
    // first, so that it doesn't carry over an earlier state.
    DravoMgr::SetObbDownloader([] { DravoObbDownloader::Download(); });

    // The first argument is the class entered, and the ones after it are the interfaces or bases
    // it goes in under. Views and components without such an interface are named by their class
    // alone.
    Types::Add<AdjustToBannersHeightView>();
    Types::Add<DravoBannersComponent>();
    Types::Add<DravoBannersDebug>();
    Types::Add<DravoBannerAdsProvider, IBannerAds>();
    Types::Add<DravoDownloadObbOnFirstScene>();
    Types::Add<DravoNativeCampaignVideoPlayer>();
    Types::Add<DravoRewardedAdsButtons>();
    Types::Add<DravoRewardedAdsComponent>();
    Types::Add<DravoRewardedAdsProvider, IRewardedAds>();
    Types::Add<RewardedAdsButtonView>();
    Types::Add<AnalyticsEvents>();
    Types::Add<RateUsService, IRateUsService>();
    Types::Add<RateUsView>();
    Types::Add<GameForParentButtonView>();
    Types::Add<GameTermsOfUseButtonView>();
    Types::Add<GamePrivacySettingsButtonView>();
    Types::Add<GameMoreAppsControllerView>();
    Types::Add<MoreAppsButtonView>();
    Types::Add<FenuAppShelfIconController>();
    Types::Add<FenuAppShelfFadeDisplay>();

    // This interface, IBannerAds and IRewardedAds are also entered by themselves; the other
    // interfaces appear here only behind a class.
    Types::Add<IDravoCoreInitializer>();
    // Several interfaces have both a null class and a real one, for instance NullBannerAds and
    // DravoBannerAdsProvider for IBannerAds. Entering both leaves the choice to the bindings and
    // the game's configuration.
    Types::Add<NullDravoCoreInitializer, IDravoCoreInitializer>();
    Types::Add<NullDravoCoreServices, IDravoCoreServices>();
    Types::Add<IBannerAds>();
    Types::Add<NullBannerAds, IBannerAds>();
    Types::Add<IRewardedAds>();
    Types::Add<NullRewardedAds, IRewardedAds>();
    Types::Add<NullRateUsService, IRateUsService>();
    Types::Add<ShareService, IShareService>();
    // Goes in under two interfaces, as does the null provider below, so either class can be chosen
    // under either interface.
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
    // The suffix ties resource files to the class: a file "X.holder.json" holds a
    // FenuStringHolder.
    AddSettingsAsset<FenuStringHolder>(".holder.json");

    Types::Add<Dravo>();
    // The test suite and the demos are entered in every build, with no condition, so that their
    // levels can name these classes.
    Types::Add<PublishingTestSuite, TestSuite>();
    Types::Add<VeskDemo>();
    Types::Add<DravoSDKCoreDemo>();
    Types::Add<BannersDemo>();
    Types::Add<DemoRewardedAds>();
    Types::Add<LocationMgrDemo>();
    Types::Add<RateUsDemo>();
    Types::Add<NativeCampaignDemoScene>();
    Types::Add<NativeCampaignDemoSceneCubeRotator>();
    Types::Add<AnalyticsDemo>();
    AddSettingsAsset<DravoInternalSettingsData>(".sdk.json");

    DravoMgr::AddService<DravoAppLifeCycleManager>();
    DravoMgr::AddService<DravoLocationManagerService>();
    DravoMgr::AddService<DravoSocialService>();
}

void AddPublishingBindings() {
    // Each call pairs a stage with a function that takes the context. No context is at hand here,
    // so the functions do their work when that stage is reached. MainBindings are stages of the
    // application's context, GameBindings those of the game's.
    ContextBindings::Add(MainBindings::BindPublishingInterface, BindBanners);
    ContextBindings::Add(MainBindings::BindPublishingInterface, BindSessionStart);
    ContextBindings::Add(MainBindings::BindPublishingInterface, BindLocations);
    ContextBindings::Add(MainBindings::BindPublishingInterface, BindRewardedAds);
    ContextBindings::Add(MainBindings::BindPublishingInterface, BindAppShelf);
    ContextBindings::Add(MainBindings::BindPublishingInterface, BindPrivacy);
    ContextBindings::Add(MainBindings::BindServices, BindPermissions);
    // The model belongs to the application's context although RateUsService is bound in the
    // game's, so its state isn't tied to the game's context.
    AddShared<RateUsStateModel>(MainBindings::BindServices);
    ContextBindings::Add(MainBindings::Closing, BindPopupHandle);
    // Bound by its class here and by its interface in BindAnalytics below. Code that asks for
    // AnalyticsService and code that asks for IAnalyticsService may thus hold different objects,
    // so don't rely on state set through one being seen through the other.
    AddShared<AnalyticsService>(MainBindings::BindAnalytics);
    ContextBindings::Add(GameBindings::BindServices, BindAnalytics);
    ContextBindings::Add(GameBindings::BindServices, BindRateUs);
    // Local, not shared: a signal meant for use within the game's context only.
    AddLocal<ShowOrHideMoreAppsSignal>(GameBindings::BindCustomDatas);
}

}  // namespace game
