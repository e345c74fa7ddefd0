#pragma once

#include <vector>

#include "beauty/spa/SpaCategoryButton.h"
#include "game/lists/FNScrollControl.h"
#include "game/progress/SceneNextButton.h"

namespace game {

class GameSpaNozzleItemView;
class SpaCharacterControl;
class SpaPlantControl;

// The list of steps. Leads from one to the next, in any order that the player likes, and shows the
// way on when all are done.
class SpaCategoryControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    void InitCategory();
    void OnCategoryClick(SpaCategoryButton& button);
    void SetCategory(SpaCategory category);
    // A step is finished.
    void SetNext(SpaCategory category);
    void SetFinished(SpaCategory category);
    void CheckSelectStates();
    void CheckAllFinished();
    // Scrolls to the chosen step.
    void CheckScorll();
    // The share of the steps that are finished.
    float GetFinisehdScore() const;

protected:
    void AddListeners() override;

private:
    // As soon as the nozzle is out of the way.
    void Enter(SpaCategory category, Handler<> then);
    void PointOutOpenStep();
    // Lets that button pulse until the next step begins; none for no button.
    void PointOut(Ref<SpaCategoryButton> button);
    void ScrollTo(const SpaCategoryButton& button);
    void PrepareFace(SpaCategory category);

    SpaCategory m_Category = SpaCategory::Cleanser;
    Ref<SpaCategoryButton> m_SelectedButton, m_pointedOut;
    std::vector<Ref<SpaCategoryButton>> m_ButtonList;
    Ref<FNScrollControl> m_CategoryScroll;
    Ref<GameSpaNozzleItemView> m_NozzleView;
    Ref<SceneNextButton> m_NextSceneButton;
    Ref<SpaPlantControl> m_PlantControl;
    Ref<SpaCharacterControl> m_CharacterControl;
    Ref<SpaCategorySignal> m_CategorySignal;
    Ref<SpaNextSignal> m_NextSingal;
    Ref<SpaDoneSignal> m_DoneSignal;
    bool m_Finished = false;
    int m_turn = 0;  // counts what was to be entered: only the last one is
};

}  // namespace game
