#include "publishing/sdk/DravoMgr.h"

#include <map>
#include <utility>

#include "engine/device/Application.h"
#include "publishing/permissions/AndroidPermissionsWrapper.h"
#include "publishing/sdk/AndroidDravoServiceMgr.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoSerializedData.h"
#include "publishing/sdk/DravoUtils.h"
#include "publishing/sdk/DravoVariants.h"
#include "publishing/sdk/DravoVersionsMgr.h"
#include "publishing/sdk/EngineEditorDravoServiceMgr.h"
#include "publishing/sdk/IphoneDravoServiceMgr.h"
#include "publishing/sdk/SdkJson.h"

namespace game {
namespace {

struct State {
    Owned<DravoMgr> instance;
    std::function<void()> downloadObb;
};

State& The() {
    static State state;
    return state;
}

bool isDebugMode(const DravoLocalConfig& config) {
    return config.GetString({"global", "debug"}) == "yes";
}

template <class Service>
bool SetUp(Object& service) {
    return dynamic_cast<Service&>(service).Setup();
}

}  // namespace

// How a service is made and set up, and what is said when it is missing: by who asks for it later,
// and by the set-up.
struct DravoMgr::Row {
    const char* className;
    const char* missing;
    const char* notInitialized = nullptr;
    bool (*setUp)(Object& service) = nullptr;
    // Said by a getter that is asked too early.
    bool warnsBeforeSetup = true;
};

const std::array<DravoMgr::Row, static_cast<std::size_t>(DravoMgr::Slot::Count)> DravoMgr::rows = {{
    {"DravoAppLifeCycleManager", "Please install DravoAppLifeCycleManager !", nullptr,
     SetUp<IDravoAppLifeCycleManager>},
    {"DravoCrossDevicePersistencyService", "Could not initiate DravoCrossDevicePersistency !",
     "CrossDevicePersistency not initialized !"},
    {"DravoRateUsService", "Could not initiate DravoRateUs !", "RateUs not initialized !"},
    {"DravoShareService", "Could not initiate DravoShare !", "Share not initialized !"},
    {"DravoSocialService", "Could not initiate DravoSocialService !", "Social not initialized !"},
    {"DravoAudience", "Could not initiate DravoAudience !", "Dravo Audience not initialized!",
     SetUp<IDravoAudience>},
    {"DravoExternalConfiguration", "Please install DravoExternalConfiguration !",
     "Dravo External Configuration not initialized!", SetUp<IDravoExternalConfiguration>},
    {"DravoAnalyticsService",
     "Please import DravoAnalytics.enginepackage to use Analytics services !",
     "Dravo Analytics not inititalized  !", nullptr, false},
    {"DravoLocationManagerService", "Please import Monetization.enginepackage !",
     "location manager not inititalized  !",
     [](Object& service) {
         if (const auto hub = DravoEventSystem::Instance())
             hub->SetAnalyticsDelegate(Instance()->GetAnalyticsService());
         return SetUp<IDravoLocationManagerService>(service);
     }},
    {"DravoRewardedAds", "Please import DravoRewardedAds.enginepackage !",
     "RewardedAds not initialized !", SetUp<IDravoRewardedAds>},
    {"DravoGameLevelDataService", "Please import GameLevelData.enginepackage !",
     "GLD not initialized !",
     [](Object& service) {
         return dynamic_cast<IDravoGameLevelData&>(service).SetupGameLevelData();
     }},
    {"DravoSplashService", "Please import Splash.enginepackage before SetupSplash !",
     "Splash not initialized !",
     [](Object& service) { return dynamic_cast<IDravoSplash&>(service).SetupSplash(); }},
    {"DravoBannersService", "Please import DravoBanners.enginepackage before Banners setup !",
     "Banners not initialized !", SetUp<IDravoBanners>},
    {"DravoCrashToolService",
     "Please import DravoCrashTool.enginepackage to use CrashMonitoringTool services !",
     "CrashMonitoringTool not initialized !", nullptr, false},
    {"DravoNativeCampaign", "Could not initiate DravoNativeCampaign !",
     "NativeCampaign not initialized !"},
    {"DravoSingular", "Could not initiate DravoSingular !", "Singular not initialized !"},
    {"DravoAppsFlyerService",
     "Please import DravoAppsFlyer.enginepackage to use AppsFlyer services !", nullptr, nullptr,
     false},
    {"DravoConsent", ""},
}};

Ref<DravoMgr> DravoMgr::Instance() {
    Owned<DravoMgr>& instance = The().instance;
    if (!instance) instance.reset(new DravoMgr());
    return instance.get();
}

bool DravoMgr::IsSupported() {
    return RunningDravoPlatform() != DravoPlatform::None;
}

void DravoMgr::Reset() {
    The() = State();
    DravoRun::Begin();
    DravoEventSystem::Reset();
    DravoSerializedData::Reset();
    DravoUtils::Reset();
    AndroidPermissionsWrapper::Reset();
}

DravoMgr::DravoMgr() {
    switch (RunningDravoPlatform()) {
        case DravoPlatform::Android:
            m_implOwned = MakeOwned<AndroidDravoServiceMgr>(this);
            break;
        case DravoPlatform::Iphone:
            m_implOwned = MakeOwned<IphoneDravoServiceMgr>(this);
            break;
        case DravoPlatform::Editor:
            m_implOwned = MakeOwned<EngineEditorDravoServiceMgr>(this);
            break;
        case DravoPlatform::None:
            ThrowUnsupported("DravoMgr");
    }
    _impl = dynamic_cast<IDravoServiceManager*>(m_implOwned.get());
}

void DravoMgr::SetObbDownloader(std::function<void()> download) {
    The().downloadObb = std::move(download);
}

// ---- Services

std::map<std::string, DravoMgr::Maker>& DravoMgr::Makers() {
    static std::map<std::string, Maker> makers;
    return makers;
}

void DravoMgr::AddService(const std::string& name, Maker make) {
    Makers()[name] = std::move(make);
}

Owned<Object> DravoMgr::GettingServiceByReflection(const std::string& name) {
    const auto found = Makers().find(name);
    if (found == Makers().end()) {
        Console::Log(fmt::format("DravoMgr::GettingServiceByReflection: {} type NULL ! assembly:{}",
                                 name, Application::Facts().name));
        return nullptr;
    }
    Owned<Object> made;
    Guarded("making " + name, [&] { made = found->second(this); });
    return made;
}

bool DravoMgr::isDravoValid() const {
    if (!_dravoSetup)
        Console::Error("dravo setup was not finished yet, dravo services are not registered !");
    return _dravoSetup;
}

Ref<Object> DravoMgr::GetService(Slot slot) {
    const Row& row = rows[static_cast<std::size_t>(slot)];
    if (row.warnsBeforeSetup ? !isDravoValid() : !_dravoSetup) return nullptr;
    Owned<Object>& service = m_services[static_cast<std::size_t>(slot)];
    if (!service) service = GettingServiceByReflection(row.className);
    if (!service && !_silent && *row.missing != 0)
        Console::Write(slot == Slot::GameLevelData ? LineKind::Error : LineKind::Log, row.missing);
    return service.get();
}

Ref<IDravoAppLifeCycleManager> DravoMgr::GetAppLifecycleManager() {
    return GetService(Slot::AppLifeCycle).As<IDravoAppLifeCycleManager>();
}
Ref<IDravoCrossDevicePersistency> DravoMgr::GetCrossDevicePersistency() {
    return GetService(Slot::CrossDevicePersistency).As<IDravoCrossDevicePersistency>();
}
Ref<IDravoRateUs> DravoMgr::GetRateUs() {
    return GetService(Slot::RateUs).As<IDravoRateUs>();
}
Ref<IDravoShare> DravoMgr::GetShare() {
    return GetService(Slot::Share).As<IDravoShare>();
}
Ref<IDravoSocial> DravoMgr::GetSocial() {
    return GetService(Slot::Social).As<IDravoSocial>();
}
Ref<IDravoAudience> DravoMgr::GetAudience() {
    return GetService(Slot::Audience).As<IDravoAudience>();
}
Ref<IDravoExternalConfiguration> DravoMgr::GetExternalConfiguration() {
    return GetService(Slot::ExternalConfiguration).As<IDravoExternalConfiguration>();
}
Ref<IDravoAnalytics> DravoMgr::GetAnalyticsService() {
    return GetService(Slot::Analytics).As<IDravoAnalytics>();
}
Ref<IDravoLocationManagerService> DravoMgr::GetLocationManagerService() {
    return GetService(Slot::LocationManager).As<IDravoLocationManagerService>();
}
Ref<IDravoRewardedAds> DravoMgr::GetRewardedAdsService() {
    return GetService(Slot::RewardedAds).As<IDravoRewardedAds>();
}
Ref<IDravoGameLevelData> DravoMgr::GetGameLevelDataService() {
    return GetService(Slot::GameLevelData).As<IDravoGameLevelData>();
}
Ref<IDravoSplash> DravoMgr::GetSplashService() {
    return GetService(Slot::Splash).As<IDravoSplash>();
}
Ref<IDravoBanners> DravoMgr::GetBannersService() {
    return GetService(Slot::Banners).As<IDravoBanners>();
}
Ref<IDravoCrashTool> DravoMgr::GetCrashMonitoringToolService() {
    return GetService(Slot::CrashTool).As<IDravoCrashTool>();
}
bool DravoMgr::HasCrashMonitoringTool() {
    return Makers().contains(rows[static_cast<std::size_t>(Slot::CrashTool)].className);
}
Ref<IDravoNativeCampaign> DravoMgr::GetNativeCampaign() {
    return GetService(Slot::NativeCampaign).As<IDravoNativeCampaign>();
}
Ref<IDravoSingular> DravoMgr::GetSingular() {
    return GetService(Slot::Singular).As<IDravoSingular>();
}
Ref<IDravoAppsFlyer> DravoMgr::GetAppsFlyerService() {
    return GetService(Slot::AppsFlyer).As<IDravoAppsFlyer>();
}
Ref<IDravoConsent> DravoMgr::GetConsentService() {
    return GetService(Slot::Consent).As<IDravoConsent>();
}

void DravoMgr::AppIsReady() {
    if (const auto lifeCycle = HeldLifeCycle()) lifeCycle->AppIsReady();
}

bool DravoMgr::OnBackPressed() {
    const auto lifeCycle = HeldLifeCycle();
    return lifeCycle && lifeCycle->OnBackPressed();
}

Ref<IDravoAppLifeCycleManager> DravoMgr::HeldLifeCycle() {
    return _dravoSetup ? GetAppLifecycleManager() : nullptr;
}

std::string DravoMgr::BundleIdentifier() {
    return DravoUtils::BundleIdentifier();
}

// ---- The start

bool DravoMgr::Setup(const std::string& configJson, const std::optional<std::string>& language) {
    if (_dravoSetup) return true;
    _dravoSetup = true;
    if (const auto hub = DravoEventSystem::Instance()) hub->Init();
    LogDravoVersions();
    if (!ReadConfiguration(configJson)) return false;
    RunObbDownloaderIfNeeded();
    for (std::size_t slot = 0; slot <= static_cast<std::size_t>(Slot::Singular); ++slot)
        SetUpService(static_cast<Slot>(slot));
    if (!StartNativeSide(language)) return false;
    TellServicesOfStart();
    return true;
}

void DravoMgr::LogDravoVersions() {
    const auto facts = DravoSerializedData::Instance();
    DravoUtils::NativeLog(facts ? facts->ToString() : "LogDravoVersions:: null");
}

bool DravoMgr::ReadConfiguration(const std::string& given) {
    _configJson = given;
    if (_configJson.empty()) {
        Console::Log("The publishing SDK's configuration is read from the shipped files.");
        _configJson = DravoUtils::ReadDravoConfigFromFile();
    }
    if (_configJson.empty()) {
        Console::Error("The publishing SDK's configuration is missing.");
        return false;
    }
    DravoUtils::NativeLog("dravo config: " + MaskSecrets(_configJson));
    _dravoLocalConfig = DravoLocalConfig(_configJson);
    if (_dravoLocalConfig.GetBool({"appsFlyer", "included"}, false) &&
        _dravoLocalConfig.GetBool({"singular", "included"}, false))
        Console::Error(
            "appsFlyer and singluar are both included. this is not allowed. build will fail.");
    _debugMode = isDebugMode(_dravoLocalConfig);
    if (_debugMode) Console::Log("Dravo in debug mode !!");
    return true;
}

std::string DravoMgr::preProcessConfigJsonAccordingToInstalledPkgs(const std::string& configJson) {
    using Versions = DravoVersionsMgr;
    constexpr std::pair<const char*, bool (*)()> Sections[] = {
        {"appsFlyer", &Versions::IsAppsFlyerInstalled},
        {"referrals", &Versions::IsGoogleAnalyticsInstalled},
        {"runtimeConfig", &Versions::IsGLDInstalled},
        {"locationMgr", &Versions::IsMonetizationInstalled},
        {"splash", &Versions::IsSplashInstalled},
        {"gameLevelData", &Versions::IsGLDInstalled},
        {"banners", &Versions::IsBannersInstalled},
        {"crashMonitoringTool", &Versions::IsCrashMonitoringToolInstalled},
    };
    auto json = ReadSdkObject(configJson);
    if (!json) return configJson;
    for (const auto& [key, isInstalled] : Sections) {
        const auto section = json->find(key);
        if (section == json->end() || !section->is_object() || !section->contains("enabled") ||
            (*section)["enabled"] != "yes" || isInstalled())
            continue;
        (*section)["enabled"] = "no";
        Console::Warning(fmt::format("Changed {} to no in json, cause its not installed !", key));
    }
    return json->dump();
}

void DravoMgr::RunObbDownloaderIfNeeded() {
    if (GetStore() != "google" || !The().downloadObb) return;
    Console::Log("invoking Morvane.Plugins.Dravo.DravoObbDownloader.Downloawd()");
    Guarded("fetching the expansion files", [] { The().downloadObb(); });
}

void DravoMgr::SetUpService(Slot slot) {
    const Row& row = rows[static_cast<std::size_t>(slot)];
    const Ref<Object> service = GetService(slot);
    bool isSetUp = false;
    Guarded(std::string("setting up ") + row.className, [&] {
        if (const auto registered = service.As<IDravoService>())
            _registeredServices.push_back(registered);
        isSetUp = service && (!row.setUp || row.setUp(*service));
    });
    if (!isSetUp && row.notInitialized) Console::Log(row.notInitialized);
}

bool DravoMgr::StartNativeSide(const std::optional<std::string>& language) {
    bool isStarted = false;
    Guarded("starting the publishing SDK",
            [&] { isStarted = _impl->Setup(_configJson, language); });
    // Also when it has failed: its services then answer for themselves.
    _nativeDravoStarted = true;
    _silent = false;
    DravoEventSystem::RegisterNativeCallbacksAfterDravoInitialization();
    return isStarted;
}

void DravoMgr::TellServicesOfStart() {
    using enum AppLifeCycleResumeState;
    const auto lifeCycle = GetAppLifecycleManager();
    const AppLifeCycleResumeState state = lifeCycle ? lifeCycle->OnResume() : ALCRS_NONE;
    Console::Log("DravoMgr::Start resume state: " + EnumText(state));
    for (const auto& service : _registeredServices)
        Guarded("telling a service that the publishing SDK has started",
                [&] { service->dravoStartedEvent(); });
    const auto hub = DravoEventSystem::Instance();
    if (state != ALCRS_NONE && hub) hub->GetObject().Call("OnResumeEvent", EnumText(state));
}

}  // namespace game
