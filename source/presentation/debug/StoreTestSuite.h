#pragma once

#include "data/economy/IStoreManager.h"
#include "presentation/debug/TestSuite.h"

namespace game {

// The checks of the store.
class StoreTestSuite : public TestSuite {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }

    void Init();

private:
    Ref<IStoreManager> storeManager;
};

}  // namespace game
