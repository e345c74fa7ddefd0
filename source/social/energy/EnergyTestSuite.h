/*
 * Holds the energy service for two debug actions; Init runs after injection because the actions
 * copy that reference.
 */
#pragma once

#include "presentation/debug/TestSuite.h"
#include "social/energy/EnergySystemService.h"

namespace game {

// The checks of energy.
class EnergyTestSuite : public TestSuite {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

private:
    Ref<EnergySystemService> energySystemService;
};

}  // namespace game
