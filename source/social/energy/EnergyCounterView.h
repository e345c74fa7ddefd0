#pragma once

#include <vector>

#include "presentation/views/GameView.h"
#include "social/energy/EnergySystemService.h"

namespace engine {
class Text;
}

namespace game {

// Shows how much energy the player has, and when the next one comes.
class EnergyCounterView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnEnable() override;

protected:
    void AddListeners() override;

private:
    void GetEnergyAndHandleUI();
    Routine Count();

    Ref<EnergySystemService> energySystemService;
    Ref<EnergyChargeCompleteSignal> energyChargeCompleteSignal;
    Ref<EnergyConsumedCompleteSignal> energyConsumedCompleteSignal;
    Ref<UpdateCurrencySignal> updateCurrencySignal;
    // What is seen at each level.
    std::vector<Ref<SceneObject>> partialEnergyList, fullEnergyList, emptyEnergyList;
    Ref<Text> energyCounter;
    Ref<Text> timerCounter;
};

}  // namespace game
