#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

// Which packages of the SDK the game was built with, by the version files that they ship.
class DravoVersionsMgr {
public:
    static bool IsAppsFlyerInstalled() { return IsPackageExist("DravoAppsFlyer"); }
    static bool IsGoogleAnalyticsInstalled() { return IsPackageExist("DravoGoogleAnalytics"); }
    static bool IsGLDInstalled() { return IsPackageExist("DravoGameLevelData"); }
    static bool IsMonetizationInstalled() { return IsPackageExist("DravoMonetization"); }
    static bool IsSplashInstalled() { return IsPackageExist("DravoSplash"); }
    static bool IsBannersInstalled() { return IsPackageExist("DravoBanners"); }
    static bool IsCrashMonitoringToolInstalled() { return IsPackageExist("DravoCrashTool"); }
    static bool IsRewardedAdsInstalled() { return IsPackageExist("DravoRewardedAds"); }
    static bool IsPackageExist(const std::string& name);
};

}  // namespace game
