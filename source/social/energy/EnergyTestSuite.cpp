/*
 * Registers two debug actions that spend and charge one energy through the real service, so they
 * change the player's stored amount.
 */
#include "social/energy/EnergyTestSuite.h"

#include "engine/ioc/Injector.h"

namespace game {

void EnergyTestSuite::Inject(Injector& injector) {
    TestSuite::Inject(injector);
    injector(energySystemService);
}

void EnergyTestSuite::Init() {
    const TestCaseResult done = TestCaseResult::Create(TestCaseResultCode::Success, "Success!");
    // Both actions hold their own copies of the result and the service reference, as they run
    // after Init has returned.
    const auto consume = [done, energy = energySystemService](const auto& result) {
        energy->ConsumeEnergy(1);
        result(done);
    };
    const auto charge = [done, energy = energySystemService](const auto& result) {
        energy->ChargeEnergy(1, false);
        result(done);
    };
    AddTest(consume, "Consume Energy", "");
    AddTest(charge, "Charge Energy", "");
}

}  // namespace game
