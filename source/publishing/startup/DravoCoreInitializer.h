#pragma once

#include "kernel/signals/FrameworkSignals.h"
#include "kernel/signals/LifecycleSignals.h"
#include "publishing/sdk/IDravoAppLifeCycleManager.h"
#include "publishing/startup/IDravoCoreInitializer.h"

namespace game {

// Starts the publishing SDK, and tells the game when it is ready and when it wants the game to
// begin anew. The game goes on also when the SDK can't start.
class DravoCoreInitializer : public Object, public IDravoCoreInitializer {
public:
    void Inject(Injector& injector) override;
    Promise<> Init() override;

private:
    void InitDravoCore();
    void OnDravoReady();
    void OnDravoResumed(AppLifeCycleResumeState state);

    Ref<DravoSessionStartSignal> dravoSessionStartSignal;
    Ref<DravoRestartAppSignal> dravoRestartAppSignal;
    Ref<FirstSceneLoadedSignal> firstSceneLoadedSignal;
    Promise<> initializedPromise;
    bool _firstSceneLoaded = false;
};

}  // namespace game
