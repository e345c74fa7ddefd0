/*
 * Lets the player move on to one step. While it may be clicked it pulses towards 1.1 times its
 * size; a click sends the step and locks the button until SetCanClick(true) opens it again.
 */
#include "wardrobe/gowndesign/GownDesignNextButton.h"

#include "engine/ioc/Injector.h"
#include "game/utilities/FNAction.h"

namespace game {

void GownDesignNextButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("step", step);
}

void GownDesignNextButton::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(m_StepSignal);
}

void GownDesignNextButton::SetCanClick(bool canClick) {
    m_CanClick = canClick;
    if (!canClick) return;
    FNAction::Stop(GetObject());
    FNAction::ScalePingPongTo(GetObject(), GetTransform().GetLocalScale() * 1.1f, PulseSeconds,
                              Ease::Linear);
}

void GownDesignNextButton::OnButtonClick() {
    if (!m_CanClick) return;
    FNButton::OnButtonClick();
    FNAction::Stop(GetObject());
    m_StepSignal->Dispatch(step);
    m_CanClick = false;
    // The stopped pulse may have left any size in between.
    GetTransform().SetLocalScale(glm::vec3(1));
}

}  // namespace game
