#pragma once

#include "engine/ioc/View.h"
#include "kernel/signals/LifecycleSignals.h"

namespace game {

// Stands beside a scene's controller and announces the start of the scene in the contexts.
class SceneIocBridge : public View {
public:
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

private:
    Ref<StartSceneSignal> startSceneSignal;
};

}  // namespace game
