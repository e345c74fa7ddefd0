#pragma once

#include "core/Namespace.h"
#include "kernel/services/ICrashTools.h"
#include "presentation/views/GameView.h"

namespace game {

// Lies in every level and notes for crash reports when that ends.
class OnSceneUnloadCrashTools : public GameView {
public:
    void Inject(Injector& injector) override;
    void OnDestroy() override;

private:
    Ref<ICrashTools> crashTools;
};

}  // namespace game
