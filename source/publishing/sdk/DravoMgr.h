#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/object/Types.h"
#include "publishing/ads/IDravoBanners.h"
#include "publishing/ads/IDravoNativeCampaign.h"
#include "publishing/ads/IDravoRewardedAds.h"
#include "publishing/analytics/IDravoAnalytics.h"
#include "publishing/analytics/IDravoAppsFlyer.h"
#include "publishing/crash/IDravoCrashTool.h"
#include "publishing/locations/IDravoLocationManagerService.h"
#include "publishing/privacy/IDravoAudience.h"
#include "publishing/privacy/IDravoConsent.h"
#include "publishing/rateus/IDravoRateUs.h"
#include "publishing/sdk/AbsentServices.h"
#include "publishing/sdk/DravoLocalConfig.h"
#include "publishing/sdk/IDravoExternalConfiguration.h"
#include "publishing/sdk/IDravoServiceManager.h"
#include "publishing/social/IDravoSocial.h"

namespace game {

// The root of the wrapper around the publishing SDK: starts it once, and gives its services. A
// service that the game doesn't have, or that can't be made, is none.
class DravoMgr : public Object, public IDravoServiceManager {
public:
    // Raises an error on a platform without the SDK.
    static Ref<DravoMgr> Instance();
    static bool IsSupported();
    // For a new run within one program.
    static void Reset();

    // Enters a service's class, which is made with the wrapper as its manager. What is asked for by
    // a name that nobody entered is none.
    template <class Service>
    static void AddService() {
        AddService(NameOf<Service>(), [](const Ref<IDravoServiceManager>& manager) {
            return Owned<Object>(MakeOwned<Service>(manager));
        });
    }
    // Begins to fetch the application's expansion files, before the SDK starts.
    static void SetObbDownloader(std::function<void()> download);

    // Starts the SDK; only the first call does anything. Without a configuration the shipped one
    // serves.
    bool Setup(const std::string& configJson = {},
               const std::optional<std::string>& language = {}) override;

    Ref<IDravoAppLifeCycleManager> GetAppLifecycleManager() override;
    Ref<IDravoCrossDevicePersistency> GetCrossDevicePersistency();
    Ref<IDravoRateUs> GetRateUs();
    Ref<IDravoShare> GetShare();
    Ref<IDravoSocial> GetSocial();
    Ref<IDravoAudience> GetAudience();
    Ref<IDravoExternalConfiguration> GetExternalConfiguration();
    Ref<IDravoAnalytics> GetAnalyticsService() override;
    Ref<IDravoLocationManagerService> GetLocationManagerService() override;
    Ref<IDravoRewardedAds> GetRewardedAdsService() override;
    Ref<IDravoGameLevelData> GetGameLevelDataService() override;
    Ref<IDravoSplash> GetSplashService() override;
    Ref<IDravoBanners> GetBannersService() override;
    Ref<IDravoCrashTool> GetCrashMonitoringToolService();
    // Each vain request for it is logged.
    static bool HasCrashMonitoringTool();
    Ref<IDravoNativeCampaign> GetNativeCampaign();
    Ref<IDravoSingular> GetSingular();
    // These two are made when they are first asked for, and don't hear of the SDK's start.
    Ref<IDravoAppsFlyer> GetAppsFlyerService() override;
    Ref<IDravoConsent> GetConsentService();

    Event<AppLifeCycleResumeState>& onResumeEvent() override { return m_onResumeEvent; }
    Ref<IDravoServiceManager> GetImplementation() override { return _impl; }
    std::string GetStore() override { return _impl->GetStore(); }
    // Empty before the SDK's start.
    std::string GetAppID() override { return _nativeDravoStarted ? _impl->GetAppID() : ""; }
    std::string ConfigJson() override { return _configJson; }
    void SetLanguage(const std::string& language) override { _impl->SetLanguage(language); }
    void ReportLevel(int level) override { _impl->ReportLevel(level); }
    void AppIsReady() override;
    bool OnBackPressed() override;
    void SetSceneName(const std::string& sceneName) override { _impl->SetSceneName(sceneName); }
    // Whether the start has been tried, with or without success.
    bool NativeDravoStarted() override { return _nativeDravoStarted; }
    JavaObject JavaClass() override { return {}; }

    const DravoLocalConfig& LocalConfig() const { return _dravoLocalConfig; }
    void SetLocalConfig(DravoLocalConfig config) { _dravoLocalConfig = std::move(config); }
    bool DebugMode() const { return _debugMode; }
    void SetDebugMode(bool debug) { _debugMode = debug; }
    static std::string BundleIdentifier();
    // The configuration with the sections of packages switched off that the game was built without.
    static std::string preProcessConfigJsonAccordingToInstalledPkgs(const std::string& configJson);

private:
    // In the order in which they are set up.
    enum class Slot {
        AppLifeCycle,
        CrossDevicePersistency,
        RateUs,
        Share,
        Social,
        Audience,
        ExternalConfiguration,
        Analytics,
        LocationManager,
        RewardedAds,
        GameLevelData,
        Splash,
        Banners,
        CrashTool,
        NativeCampaign,
        Singular,
        AppsFlyer,
        Consent,
        Count
    };
    struct Row;
    static const std::array<Row, static_cast<std::size_t>(Slot::Count)> rows;
    using Maker = std::function<Owned<Object>(const Ref<IDravoServiceManager>& manager)>;

    DravoMgr();
    static std::map<std::string, Maker>& Makers();
    static void AddService(const std::string& name, Maker make);

    // Says so when it is too early to ask for a service.
    bool isDravoValid() const;
    Ref<Object> GetService(Slot slot);
    Owned<Object> GettingServiceByReflection(const std::string& name);
    // None before the set-up, without a message.
    Ref<IDravoAppLifeCycleManager> HeldLifeCycle();
    static void LogDravoVersions();
    // False when there is none.
    bool ReadConfiguration(const std::string& given);
    void RunObbDownloaderIfNeeded();
    void SetUpService(Slot slot);
    bool StartNativeSide(const std::optional<std::string>& language);
    void TellServicesOfStart();

    Event<AppLifeCycleResumeState> m_onResumeEvent;
    Owned<Object> m_implOwned;
    Ref<IDravoServiceManager> _impl;
    std::array<Owned<Object>, static_cast<std::size_t>(Slot::Count)> m_services;
    std::vector<Ref<IDravoService>> _registeredServices;
    std::string _configJson;
    DravoLocalConfig _dravoLocalConfig;
    bool _debugMode = false;
    bool _dravoSetup = false;
    bool _nativeDravoStarted = false;
    bool _silent = true;  // about services that are missing
};

// What a service of the SDK answers; the fallback where there is no SDK, no such service, or only
// an error, which is logged:
//   AskDravo(&DravoMgr::GetBannersService, false, [](IDravoBanners& it) { return it.IsActive(); });
template <class Service, class R, class F>
R AskDravo(Ref<Service> (DravoMgr::*getter)(), R fallback, F&& ask) {
    if (!DravoMgr::IsSupported()) return fallback;
    Guarded("asking the publishing SDK", [&] {
        if (const Ref<Service> service = ((*DravoMgr::Instance()).*getter)())
            fallback = ask(*service);
    });
    return fallback;
}

// The same for what has no answer; false where there is nobody to tell it to.
template <class Service, class F>
bool TellDravo(Ref<Service> (DravoMgr::*getter)(), F&& tell) {
    return AskDravo(getter, false, [&](Service& service) {
        tell(service);
        return true;
    });
}

}  // namespace game
