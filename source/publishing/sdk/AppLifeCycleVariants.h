#pragma once

#include <string>

#include "engine/routine/Routine.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

// The part of the application's life that only one platform has, or none.
class QuietAppLifeCycle : public IDravoAppLifeCycleManager {
public:
    void OnStop() override {}
    void OnStart() override {}
    void OnDestroy() override {}
    void DidFinishLaunchingWithOptions() override {}
    void ApplicationDidEnterBackground() override {}
    void ApplicationWillEnterForeground() override {}
    void ApplicationDidFinishLaunching() override {}
    void WillFinishLaunchingWithOptions() override {}
    void ApplicationDidBecomeActive() override {}
    void ApplicationWillResignActive() override {}
};

// Hands everything to the SDK's Java side.
class AndroidDravoAppLifeCycleManager : public AndroidDravoService<QuietAppLifeCycle> {
public:
    explicit AndroidDravoAppLifeCycleManager(const Ref<IDravoServiceManager>& manager)
        : AndroidDravoService(manager, "getAppLifeCycleMgr") {}

    bool Setup() override { return true; }
    // The SDK's own object needs nothing.
    void SetupAppLifecycleManager() {}
    // What can't be found out counts as a plain resume.
    AppLifeCycleResumeState OnResume() override;
    void OnPaused() override { Ask("onPaused"); }
    void SetConfigParams(std::int64_t sessionTime, std::int64_t restartTime,
                         std::int64_t dravoReadyTimeout) override {
        Ask("setConfigParams", sessionTime, restartTime, dravoReadyTimeout);
    }
    Ref<IDravoAppLifeCycleManager> GetImplementation() override { return this; }
    bool OnBackPressed() override { return Ask<bool>("onBackPressed"); }
    void AppIsReady() override;
    void OnStop() override { Ask("onStop"); }
    void OnStart() override { Ask("onStart"); }
    void OnDestroy() override { Ask("onDestroy"); }

    static AppLifeCycleResumeState GetResumeStateFromString(const std::string& text);
};

class IphoneDravoAppLifeCycleManager : public Object, public QuietAppLifeCycle {
public:
    void dravoStartedEvent() override {}
    bool Setup() override { return true; }
    AppLifeCycleResumeState OnResume() override { return AppLifeCycleResumeState::ALCRS_NONE; }
    void OnPaused() override {}
    void SetConfigParams(std::int64_t, std::int64_t, std::int64_t) override {}
    Ref<IDravoAppLifeCycleManager> GetImplementation() override { return this; }
    bool OnBackPressed() override { return false; }
    void AppIsReady() override {}
};

// Does in the developers' tools what the SDK does on a device.
class EngineEditorDravoAppLifeCycleManager : public Object, public QuietAppLifeCycle {
public:
    explicit EngineEditorDravoAppLifeCycleManager(Ref<IDravoServiceManager> sm)
        : _sm(std::move(sm)) {}

    void dravoStartedEvent() override {}
    bool Setup() override { return true; }
    // A long pause makes a new session, a longer one a new start.
    AppLifeCycleResumeState OnResume() override;
    void OnPaused() override;
    // The game counts as ready after that many seconds, whatever it says.
    void SetConfigParams(std::int64_t sessionTime, std::int64_t restartTime,
                         std::int64_t dravoReadyTimeout) override;
    Ref<IDravoAppLifeCycleManager> GetImplementation() override { return this; }
    bool OnBackPressed() override { return false; }
    void AppIsReady() override;
    void SplashIsDone();

private:
    void SendReady();
    Routine CallAppIsReady(double seconds);

    Ref<IDravoServiceManager> _sm;
    AppLifeCycleResumeState _nextState = AppLifeCycleResumeState::ALCRS_NONE;
    double _pausedTime = 0;
    bool _appIsReady = false;
    bool _splashIsDone = false;
    bool _callAppIsReadyForTimeOut = false;
};

}  // namespace game
