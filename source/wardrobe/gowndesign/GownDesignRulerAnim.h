#pragma once

#include "engine/ui/Image.h"
#include "presentation/views/GameView.h"
#include "wardrobe/gowns/GownDesignSignals.h"

namespace game {

// The ruler at a point of the bride: rolls out when it is shown for the first time, tells that the
// measure has been taken, and goes.
class GownDesignRulerAnim : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

private:
    Routine RollOut();

    Ref<GownDesignMeasureStepFinishSignal> m_FinishSignal;
    Ref<SceneObject> rulerHead;
    Ref<Image> rulerBody;
    GownDesignMeasureStep measureStep = GownDesignMeasureStep::None;
    // Where the head jumps at the end.
    Ref<Transform> target;
    // How far it comes along its way.
    float targetPos = 0;
    float duration = 1;
};

}  // namespace game
