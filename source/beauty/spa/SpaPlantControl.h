#pragma once

#include "beauty/spa/SpaCategory.h"
#include "engine/routine/Routine.h"
#include "presentation/views/GameView.h"

namespace game {

class GameSpaNozzleItemView;

// The stand with the tools of the current step. It goes down between the steps, and comes up with
// new tools. What it should hold and whether it should be up can change at any time; one routine
// brings it there from wherever it is.
class SpaPlantControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    void OnCategoryClick(SpaCategory category);
    // That step needs its tools no more: the stand stays down until the next one begins. Nothing
    // happens when another one has begun already.
    void Hide(SpaCategory category);
    const Ref<GameSpaNozzleItemView>& Nozzle() const { return nozzle; }

protected:
    void OnRegister() override;
    void AddListeners() override;

private:
    void SetUp(bool up);
    Routine SwitchPlant(std::string name);
    Routine MoveTo(glm::vec3 position);

    SpaCategory m_CurCategory = SpaCategory::None;
    bool m_isUp = false;   // or on its way there
    bool m_isOld = false;  // what it holds is from before this step
    Ref<SceneObject> m_Plant;
    Ref<SpaCategorySignal> m_CategorySignal;
    glm::vec3 m_ShowOffset{0, 224, 0}, m_HidePos{0}, m_ShowPos{0};
    float m_ShowDistance = 224;
    bool m_hasShownUse = false;  // of the first tool
    RoutineHandle m_switch;
    Ref<GameSpaNozzleItemView> nozzle;
    // Covers the stand while it is away.
    Ref<SceneObject> m_mask;
};

}  // namespace game
