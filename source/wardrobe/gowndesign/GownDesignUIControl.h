#pragma once

#include <array>
#include <vector>

#include "engine/ui/Image.h"
#include "game/data/SceneProcessData.h"
#include "game/progress/SceneNextButton.h"
#include "game/progress/SceneStepControl.h"
#include "presentation/views/GameView.h"
#include "wardrobe/gowns/GownDesignSignals.h"

namespace game {

class GameRecordStateModel;
class GownDesignSceneManage;

// The studio's interface: brings the panel of each step, knows which steps are done, and shows the
// measures that were taken.
class GownDesignUIControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // Called by the scene before its first step.
    void Begin();
    // The share of the steps that are done.
    float GetFinishedScore() const { return m_ProcessData.GetFinishedScore(5); }

protected:
    void AddListeners() override;

private:
    void ControlStepUI(GownDesignStepType step);
    void EnterMeasurement();
    void EnterShape();
    void EnterFabric();
    void EnterCorsage();
    void EnterBelts();
    void EnterEnding();
    void LeadTo(GownDesignStepType next, GownDesignStepType previous);
    void EnableNext(bool enable);
    void RemoveMeasuring();
    Routine Changescene();

    void ControlStepFinishUI(GownDesignStepType step);
    void ControlMeasurePanelUI(GownDesignMeasureStep step);
    Routine Delaystep();

    Ref<GownDesignStepUIControlSignal> m_StepSignal;
    Ref<GownDesignStepFinishSignal> m_StepFinishSignal;
    Ref<GownDesignMeasureUIControlSignal> m_MeasureSignal;
    Ref<GownDesignMeasureStepFinishSignal> m_MeasureFinishSignal;
    Ref<SceneStepSingal> m_StepBarSignal;
    Ref<NextButtonStateSingal> m_NextStateSignal;
    Ref<GameRecordStateModel> m_Record;

    Ref<SceneObject> measureBackground;
    std::vector<Ref<SceneObject>> mMeasureGroup, mParticles;
    Ref<SceneObject> mRuler, AnimRuler;
    Ref<SceneObject> nextButton, backButton, homeButton;
    Ref<SceneNextButton> next;
    Ref<SceneObject> doublePanel, singlePanel;
    Ref<SceneStepControl> stepControl;
    Ref<SceneObject> seal;
    Ref<GownDesignSceneManage> sceneManage;

    SceneProcessDataOf<GownDesignStepType> m_ProcessData;
    std::array<int, 5> rulerRamdom{};
    // The studio was visited before.
    bool mStep_001_Finished = false;
    bool m_CountedFabric = false;
    RoutineHandle m_Sealing;
};

}  // namespace game
