/*
 * Stands between the SDK's wrapper and the code for one platform. Requests for services, apart
 * from AppsFlyer's, go back to the wrapper given to the constructor, and what a platform may lack
 * gets a neutral answer such as null, false or an empty text. A platform's class overrides what it
 * can answer itself, as the iOS one does with Setup, the store and the app id. The resume event
 * belongs to this object and not to the wrapper.
 */
#pragma once

#include <utility>

#include "publishing/sdk/DravoMgr.h"

namespace game {

// What the wrapper's parts for the platforms have in common: for services they ask the wrapper
// back.
class PlatformDravoServiceMgr : public Object, public IDravoServiceManager {
public:
    // The wrapper must not be null: the methods that forward to it do so without a check.
    explicit PlatformDravoServiceMgr(Ref<DravoMgr> root) : _rootDravoServiceMgr(std::move(root)) {}

    Event<AppLifeCycleResumeState>& onResumeEvent() override { return m_onResumeEvent; }
    Ref<IDravoAppLifeCycleManager> GetAppLifecycleManager() override {
        return _rootDravoServiceMgr->GetAppLifecycleManager();
    }
    Ref<IDravoLocationManagerService> GetLocationManagerService() override {
        return _rootDravoServiceMgr->GetLocationManagerService();
    }
    Ref<IDravoGameLevelData> GetGameLevelDataService() override {
        return _rootDravoServiceMgr->GetGameLevelDataService();
    }
    Ref<IDravoRewardedAds> GetRewardedAdsService() override {
        return _rootDravoServiceMgr->GetRewardedAdsService();
    }
    Ref<IDravoSplash> GetSplashService() override {
        return _rootDravoServiceMgr->GetSplashService();
    }
    Ref<IDravoBanners> GetBannersService() override {
        return _rootDravoServiceMgr->GetBannersService();
    }
    Ref<IDravoAnalytics> GetAnalyticsService() override {
        return _rootDravoServiceMgr->GetAnalyticsService();
    }
    // Null stands for a platform without this service, so callers have to test for it.
    Ref<IDravoAppsFlyer> GetAppsFlyerService() override { return nullptr; }
    // Ends the chain: who asks for the implementation gets this object, not the wrapper.
    Ref<IDravoServiceManager> GetImplementation() override { return this; }
    std::string GetAppID() override { return {}; }
    std::string ConfigJson() override { return _rootDravoServiceMgr->ConfigJson(); }
    void SetLanguage(const std::string&) override {}
    void ReportLevel(int) override {}
    void AppIsReady() override {}
    bool OnBackPressed() override { return false; }
    void SetSceneName(const std::string&) override {}
    bool NativeDravoStarted() override { return _rootDravoServiceMgr->NativeDravoStarted(); }
    JavaObject JavaClass() override { return {}; }

protected:
    Ref<DravoMgr> _rootDravoServiceMgr;

private:
    Event<AppLifeCycleResumeState> m_onResumeEvent;
};

}  // namespace game
