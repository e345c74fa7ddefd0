#pragma once

#include <vector>

#include "beauty/spa/SpaNosestripButton.h"
#include "beauty/spa/SpaTrayView.h"

namespace game {

// The step of the nose: a strip is pressed on, and pulled off again when its tray has come.
class SpaNosestripControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;
    void OnDestroy() override;

    void OnDragEnd(SpaNosestripButton& strip, bool pressedOn);
    void StopsGuide();

private:
    Routine ShowGuide();

    std::string m_TrayTemplate;
    Ref<SceneObject> m_Guide;
    RoutineHandle m_guiding;
    std::vector<Ref<SpaNosestripButton>> buttons;
    Ref<SpaPlantControl> m_PlantControl;
    Ref<SpaTrayView> m_Tray;
    Ref<SpaNextSignal> m_NextSingal;
    Ref<SpaDoneSignal> m_DoneSignal;
};

}  // namespace game
