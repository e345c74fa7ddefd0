/*
 * Fills the root context's injection binder in two passes. The rows of the configuration are bound
 * first, one at a time, and then a fixed list of interfaces is gone through to give a null
 * implementation to those still without a binding. Code that injects one of these interfaces thus
 * needs no case for a missing provider.
 */
#include "app/startup/LoadBindingsCommand.h"

#include "core/document/JsonText.h"
#include "core/logging/CoreLogger.h"
#include "engine/device/Console.h"
#include "engine/ioc/Context.h"
#include "engine/ioc/Injector.h"
#include "online/NullNotificationService.h"
#include "online/NullSocialProvider.h"
#include "publishing/NullPublishingServices.h"
#include "social/network/NullSocialNetworkProvider.h"

namespace game {
namespace {

template <class TInterface, class TNull>
void LoadNullProvider() {
    InjectionBinder& binder = Context::Root()->Injections();
    // An existing binding wins, which is why the null providers have to come after the configured
    // ones. Run first, they would take the places meant for the real services.
    if (binder.GetBinding<TInterface>()) return;
    Console::Log("LoadBindingsCommand - no provider for " + NameOf<TInterface>() +
                 " loaded from vesk_config json bindings, loading null provider " +
                 NameOf<TNull>());
    binder.Bind<TInterface>().template To<TNull>().ToSingleton().CrossContext();
}

}  // namespace

void LoadBindingsCommand::Inject(Injector& injector) {
    injector(veskConfigModel);
}

void LoadBindingsCommand::Execute() {
    CoreLogger::LogDebug("LoadBindingsCommand", "Execute");
    for (const BindingData& binding : veskConfigModel->GetBindings()) LoadBinding(binding);
    LoadNullBindings();
}

// The rows can come from a server: whatever is wrong with one costs only that one.
void LoadBindingsCommand::LoadBinding(const BindingData& binding) {
    // The brackets make an array of one row, so an exception ends the work on that row alone: if
    // the third of five fails, the fourth and fifth are still tried.
    try {
        Context::Root()->Injections().ConsumeBindings("[" + ToJson(binding) + "]");
        Console::Log("BindingLoading - Successfully binded: " + binding.ToString());
    } catch (const std::exception& error) {
        Console::Log("BindingLoading - did not load binding: " + binding.ToString());
        Console::Warning(error.what());
    }
}

// An interface from this list whose row failed gets its null provider here too. An interface that
// isn't listed has no such fallback, so a new optional service needs its own line.
void LoadBindingsCommand::LoadNullBindings() {
    LoadNullProvider<ILocationManager, NullLocations>();
    LoadNullProvider<IDravoCoreInitializer, NullDravoCoreInitializer>();
    LoadNullProvider<IDravoCoreServices, NullDravoCoreServices>();
    LoadNullProvider<ISocialNetworkService, NullSocialNetworkProvider>();
    LoadNullProvider<ISocialService, NullSocialProvider>();
    LoadNullProvider<IRewardedAds, NullRewardedAds>();
    LoadNullProvider<IBannerAds, NullBannerAds>();
    LoadNullProvider<IRateUsService, NullRateUsService>();
    LoadNullProvider<IAppInfo, NullAppInfoService>();
    LoadNullProvider<IShareService, NullShareServiceProvider>();
    LoadNullProvider<INotificationService, NullNotificationService>();
    LoadNullProvider<IAnalyticsService, NullAnalyticsProvider>();
    LoadNullProvider<ICrashTools, NullDravoCrashTools>();
}

}  // namespace game
