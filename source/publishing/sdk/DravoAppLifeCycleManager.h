/*
 * Stands in front of the platform's life-cycle object and holds notifications back until the SDK's
 * native side has started. Those without arguments go through Tell; the operations with arguments
 * or an answer test the same condition themselves. What comes too early is dropped, not queued.
 */
#pragma once

#include "publishing/sdk/DravoVariants.h"

namespace game {

// The SDK's view of the application's life. It hears of nothing before the SDK's start.
class DravoAppLifeCycleManager : public DravoFacade<IDravoAppLifeCycleManager> {
public:
    explicit DravoAppLifeCycleManager(const Ref<IDravoServiceManager>& sm);

    bool Setup() override { return true; }
    AppLifeCycleResumeState OnResume() override;
    // Before the start the answer is false and the platform's object isn't asked.
    bool OnBackPressed() override { return HasStarted() && _impl->OnBackPressed(); }
    // Given out even before the start. Calls made on it directly pass by the check of HasStarted.
    Ref<IDravoAppLifeCycleManager> GetImplementation() override { return _impl; }
    void SetConfigParams(std::int64_t sessionTime, std::int64_t restartTime,
                         std::int64_t dravoReadyTimeout) override;
    void OnPaused() override { Tell(&Service::OnPaused); }
    void AppIsReady() override { Tell(&Service::AppIsReady); }
    void OnStop() override { Tell(&Service::OnStop); }
    void OnStart() override { Tell(&Service::OnStart); }
    void OnDestroy() override { Tell(&Service::OnDestroy); }
    void DidFinishLaunchingWithOptions() override { Tell(&Service::DidFinishLaunchingWithOptions); }
    void ApplicationDidEnterBackground() override { Tell(&Service::ApplicationDidEnterBackground); }
    void ApplicationWillEnterForeground() override {
        Tell(&Service::ApplicationWillEnterForeground);
    }
    void ApplicationDidFinishLaunching() override { Tell(&Service::ApplicationDidFinishLaunching); }
    void WillFinishLaunchingWithOptions() override {
        Tell(&Service::WillFinishLaunchingWithOptions);
    }
    void ApplicationDidBecomeActive() override { Tell(&Service::ApplicationDidBecomeActive); }
    void ApplicationWillResignActive() override { Tell(&Service::ApplicationWillResignActive); }

private:
    using Service = IDravoAppLifeCycleManager;

    // Asked anew at each call, so nothing has to switch this object on after the start.
    bool HasStarted() const { return _sm->NativeDravoStarted(); }
    void Tell(void (Service::*operation)()) {
        // The pointer names the interface's method, but the call is virtual and reaches the
        // platform's own version.
        if (HasStarted()) ((*_impl).*operation)();
    }

    Ref<IDravoServiceManager> _sm;
};

}  // namespace game
