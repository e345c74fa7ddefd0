#pragma once

#include <cstdint>

#include "engine/object/Ref.h"
#include "publishing/sdk/IDravoService.h"

namespace game {

// How the application came back, numbered as the SDK does it.
enum class AppLifeCycleResumeState {
    ALCRS_NONE = 0,
    ALCRS_RESUME = 1,
    ALCRS_NEW_SESSION = 2,
    ALCRS_RESTART_APP = 3,
};

// Tells the SDK what happens to the application, and asks how it came back.
class IDravoAppLifeCycleManager : public IDravoService {
public:
    virtual bool Setup() = 0;
    virtual AppLifeCycleResumeState OnResume() = 0;
    virtual void OnPaused() = 0;
    // All in seconds.
    virtual void SetConfigParams(std::int64_t sessionTime, std::int64_t restartTime,
                                 std::int64_t dravoReadyTimeout) = 0;
    virtual Ref<IDravoAppLifeCycleManager> GetImplementation() = 0;
    // True when the SDK took the press of the back key.
    virtual bool OnBackPressed() = 0;
    // The game can show the SDK's content from here on.
    virtual void AppIsReady() = 0;
    virtual void OnStop() = 0;
    virtual void OnStart() = 0;
    virtual void OnDestroy() = 0;
    // These happen on iOS only.
    virtual void DidFinishLaunchingWithOptions() = 0;
    virtual void ApplicationDidEnterBackground() = 0;
    virtual void ApplicationWillEnterForeground() = 0;
    virtual void ApplicationDidFinishLaunching() = 0;
    virtual void WillFinishLaunchingWithOptions() = 0;
    virtual void ApplicationDidBecomeActive() = 0;
    virtual void ApplicationWillResignActive() = 0;
};

}  // namespace game
