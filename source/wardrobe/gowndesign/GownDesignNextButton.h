#pragma once

#include "game/ui/FNButton.h"
#include "wardrobe/gowns/GownDesignSignals.h"

namespace game {

// Leads to one step of the studio. It pulses while it can be clicked.
class GownDesignNextButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    bool CanClick() const { return m_CanClick; }
    void SetCanClick(bool canClick);

    inline static float PulseSeconds = 1;

protected:
    void OnButtonClick() override;

private:
    Ref<GownDesignStepUIControlSignal> m_StepSignal;
    GownDesignStepType step = GownDesignStepType::Shape;
    bool m_CanClick = false;
};

}  // namespace game
