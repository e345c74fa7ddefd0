#pragma once

#include <set>

#include "beauty/hairsalon/HairSalonToggleGroup.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui/RectTransform.h"

namespace game {

// The panel with the tools. It shows those of one step, and goes down to bring others.
class HairSalonAllItemView : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    // How often a tool has done its work.
    int StepCount() const { return stepCount; }

protected:
    void AddListeners() override;

private:
    void toNextStepHandler(HairSalonStepType stepType);
    void playCompletePSHandler();
    void toggleRect(int index);
    // The panel is down; and it is up again, with other tools.
    void exitComplete(HairSalonStepType next);
    void onShowEndHandler();
    // The guide's finger shows what tools are for that come for the first time.
    void ShowUse();
    // And again while the child does nothing, until the bride is ready.
    Routine HelpTheIdle();
    void StopHelp() { StopRoutine(m_help); }

    static constexpr float exitTime = 0.5f;  // for each way

    Ref<HairSalonToNextStepSignal> toNextStepSignal;
    Ref<HairSalonPlayCompletePSSignal> completePsSignal;
    Ref<HairSalonAllCompleteSignal> completeAllSignal;
    Ref<SceneObject> shampooRect, showerRect, direrRect, bacteria_combRect, dyeRect, combRect;
    Ref<SceneObject> midRightRect;
    Ref<HairSalonToggleGroup> toggleG;
    Ref<RectTransform> plateRect;
    Ref<ParticleSystem> ps;
    Ref<SceneObject> m_Mask;  // keeps fingers off a panel that moves
    int stepCount = 0;
    HairSalonStepType m_CurStep = HairSalonStepType::None;
    std::set<std::string> m_Known;  // tools whose use was shown
    RoutineHandle m_help;
};

}  // namespace game
