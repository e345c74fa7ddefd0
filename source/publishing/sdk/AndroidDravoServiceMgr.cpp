/*
 * Starts the SDK's Java side and keeps the manager object that engineStart gives back. Setup has
 * to succeed first: until then that object is empty, and the setters drop their values without
 * keeping them for later. Pauses and resumes go on to the life-cycle service where there is one.
 */
#include "publishing/sdk/AndroidDravoServiceMgr.h"

#include <memory>

#include "publishing/sdk/DravoUtils.h"
#include "publishing/sdk/EngineSyncDelegate.h"

namespace game {

bool AndroidDravoServiceMgr::Setup(const std::string& configJson,
                                   const std::optional<std::string>& language) {
    const JavaObject services = JavaClass();
    // In place before engineStart, so that it is there for whatever the SDK reports during its
    // start.
    services.Call("setEngineSyncDelegate", std::make_shared<EngineSyncDelegate>());
    const JavaObject startup = JavaObject::New("com.morvane.dravosdk.engine.EngineStartupDelegate");
    if (!startup) {
        Console::Error("AndroidDravoServiceManager::Setup NULL Startup delegate ");
        return false;
    }
    _serviceManagerJavaObject = services.Call<JavaObject>(
        "engineStart", configJson, DravoUtils::CurrentActivity(), language, startup);
    if (!_serviceManagerJavaObject)
        Console::Error("AndroidDravoServiceManager::Setup NULL Dravo Service Manager ");
    return !!_serviceManagerJavaObject;
}

void AndroidDravoServiceMgr::SetLanguage(const std::string& language) {
    if (_serviceManagerJavaObject) _serviceManagerJavaObject.Call("setLanguage", language);
}

void AndroidDravoServiceMgr::ReportLevel(int level) {
    if (_serviceManagerJavaObject) _serviceManagerJavaObject.Call("reportLevel", level);
}

void AndroidDravoServiceMgr::SetSceneName(const std::string& sceneName) {
    if (_serviceManagerJavaObject) _serviceManagerJavaObject.Call("setSceneName", sceneName);
}

JavaObject AndroidDravoServiceMgr::JavaClass() {
    // Looked up at the first use and then kept. A lookup that gives an empty object is tried again
    // at the next call.
    if (!_serviceManagerJavaClass)
        _serviceManagerJavaClass = JavaObject::Class("com.morvane.dravosdk.core.ServiceManager");
    return _serviceManagerJavaClass;
}

AppLifeCycleResumeState AndroidDravoServiceMgr::OnResume() {
    const auto lifeCycle = GetAppLifecycleManager();
    return lifeCycle ? lifeCycle->OnResume() : AppLifeCycleResumeState::ALCRS_NONE;
}

void AndroidDravoServiceMgr::OnPaused() {
    if (const auto lifeCycle = GetAppLifecycleManager()) lifeCycle->OnPaused();
}

}  // namespace game
