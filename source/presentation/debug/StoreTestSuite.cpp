#include "presentation/debug/StoreTestSuite.h"

#include "core/utilities/TextOf.h"
#include "engine/ioc/Injector.h"

namespace game {

void StoreTestSuite::Inject(Injector& injector) {
    TestSuite::Inject(injector);
    injector(storeManager);
}

void StoreTestSuite::Init() {
    // The answer depends on the player: there is no right one.
    const auto askStore = [store = storeManager](const Handler<const TestCaseResult&>& result) {
        const bool isAny = store->AnyItemAvailableToBuy(CurrencyType::AutoDetect);
        result(TestCaseResult::Create(TestCaseResultCode::Inconclusive, TextOf(isAny)));
    };
    AddTest(askStore, "Any Item Available To Buy", "Returns True/False", true, "");
}

}  // namespace game
