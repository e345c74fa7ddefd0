#include "publishing/sdk/QuietDevice.h"

#include <sstream>

#include "engine/device/Application.h"
#include "engine/java/Java.h"
#include "publishing/device/FenuPlatformSpecialSettings.h"

namespace game {
namespace {

// What the Java side's own objects lead to.
constexpr std::pair<const char*, const char*> Things[] = {
    {"Player.currentActivity", "Activity"},
    {"Activity.getApplicationContext", "Context"},
    {"Context.getPackageManager", "Packages"},
    {"Packages.getPackageInfo", "Package"},
    {"FenuCommonPlugin.instance", "FenuCommonPlugin"},
    {"ServiceManager.engineStart", "Sdk"},
    {"Sdk.getAppLifeCycleMgr", "LifeCycle"},
    {"LifeCycle.onResume", "ResumeState"},
    {"Sdk.getLocationMgr", "Locations"},
    {"Sdk.getBanners", "Banners"},
    {"Sdk.getRewardedAdsService", "RewardedAds"},
    {"Sdk.getNativeCampaign", "NativeCampaign"},
    {"Sdk.getAnalytics", "Analytics"},
    {"Sdk.getAppsFlyer", "AppsFlyer"},
    {"Sdk.getAudience", "Audience"},
    {"Sdk.getConsentInstructor", "Consent"},
    {"Sdk.getExtConfiguration", "Configuration"},
};

using Fact = std::string ApplicationFacts::*;
constexpr std::pair<const char*, Fact> Facts[] = {
    {"Context.getPackageName", &ApplicationFacts::bundleId},
    {"Package.packageName", &ApplicationFacts::bundleId},
    {"Package.versionName", &ApplicationFacts::version},
    {"FenuCommonPlugin.getCurrentLanguage", &ApplicationFacts::language},
};

}  // namespace

std::shared_ptr<StandInSide> MakeQuietDevice() {
    auto device = std::make_shared<StandInSide>();
    for (const auto& [call, thing] : Things) device->Tell(call, StandInSide::Thing(thing));
    for (const auto& [call, fact] : Facts)
        device->Tell(call, [fact](const JavaValues&) { return Application::Facts().*fact; });
    device->Tell("AndroidPermissionsWrapper.checkSelfPermission", true);
    device->Tell("AppLauncher.OpenAppImpl", [](const JavaValues&) {
        Application::OpenUrl(
            FenuPlatformSpecialSettings::AppStoreUrl(Application::Facts().bundleId, 0));
        return JavaValue();
    });
    const auto hub = std::make_shared<std::string>();
    device->Tell("EngineUtils.registerListeningObject", [hub](const JavaValues& arguments) {
        *hub = std::get<std::string>(arguments.at(0));
        return JavaValue();
    });
    device->Tell("AndroidPermissionsWrapper.requestPermissions",
                 [hub](const JavaValues& arguments) {
                     std::istringstream names(std::get<std::string>(arguments.at(0)));
                     std::string answer;
                     for (std::string name; std::getline(names, name, ';');)
                         answer += name + ";true;";
                     Java::SendMessage(*hub, "OnPermissionsRequestResult", answer);
                     return JavaValue();
                 });
    device->Tell("LifeCycle.appIsReady", [hub](const JavaValues&) {
        Java::SendMessage(*hub, "OnDravoReady");
        return JavaValue();
    });
    return device;
}

}  // namespace game
