#pragma once

#include "publishing/sdk/PlatformDravoServiceMgr.h"

namespace game {

// The wrapper on Android: starts the SDK's Java side and holds its object, from which the services
// fetch theirs.
class AndroidDravoServiceMgr : public PlatformDravoServiceMgr, public IDravoAndroidService {
public:
    using PlatformDravoServiceMgr::PlatformDravoServiceMgr;

    bool Setup(const std::string& configJson, const std::optional<std::string>& language) override;
    std::string GetStore() override { return "google"; }
    // These do nothing before the start.
    void SetLanguage(const std::string& language) override;
    void ReportLevel(int level) override;
    void SetSceneName(const std::string& sceneName) override;
    JavaObject JavaClass() override;
    JavaObject GetEngineJavaObject() override { return _serviceManagerJavaObject; }

    AppLifeCycleResumeState OnResume();
    void OnPaused();

private:
    JavaObject _serviceManagerJavaObject;
    JavaObject _serviceManagerJavaClass;
};

}  // namespace game
