#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/java/JavaObject.h"
#include "engine/object/Event.h"
#include "publishing/sdk/IDravoAppLifeCycleManager.h"

namespace game {

class IDravoAnalytics;
class IDravoAppsFlyer;
class IDravoBanners;
class IDravoGameLevelData;
class IDravoLocationManagerService;
class IDravoRewardedAds;
class IDravoSplash;

// Starts the publishing SDK and gives its services: the wrapper as a whole, and below it the part
// for the platform that the game runs on.
class IDravoServiceManager {
public:
    virtual ~IDravoServiceManager() = default;

    // Nobody raises it: the hub's event of that name tells of resumes.
    virtual Event<AppLifeCycleResumeState>& onResumeEvent() = 0;
    // Without a language the SDK takes the device's.
    virtual bool Setup(const std::string& configJson,
                       const std::optional<std::string>& language) = 0;
    // None for a service that the game doesn't have.
    virtual Ref<IDravoAppLifeCycleManager> GetAppLifecycleManager() = 0;
    virtual Ref<IDravoLocationManagerService> GetLocationManagerService() = 0;
    virtual Ref<IDravoGameLevelData> GetGameLevelDataService() = 0;
    virtual Ref<IDravoRewardedAds> GetRewardedAdsService() = 0;
    virtual Ref<IDravoSplash> GetSplashService() = 0;
    virtual Ref<IDravoBanners> GetBannersService() = 0;
    virtual Ref<IDravoAnalytics> GetAnalyticsService() = 0;
    virtual Ref<IDravoAppsFlyer> GetAppsFlyerService() = 0;
    virtual Ref<IDravoServiceManager> GetImplementation() = 0;
    virtual std::string GetStore() = 0;
    virtual std::string GetAppID() = 0;
    virtual std::string ConfigJson() = 0;
    virtual void SetLanguage(const std::string& language) = 0;
    virtual void ReportLevel(int level) = 0;
    virtual void AppIsReady() = 0;
    virtual bool OnBackPressed() = 0;
    virtual void SetSceneName(const std::string& sceneName) = 0;
    virtual bool NativeDravoStarted() = 0;
    // The SDK's Java class with the operations that take delegates; none beside Android.
    virtual JavaObject JavaClass() = 0;
};

}  // namespace game
