#pragma once

#include "online/ISocialService.h"
#include "online/NetworkCheck.h"
#include "presentation/debug/TestSuite.h"

namespace game {

// The checks of the platform's game services; whoever runs them sees how they went.
class SocialTestSuite : public TestSuite {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

private:
    Ref<ISocialService> socialService;
    Ref<NetworkCheck> networkCheck;
};

}  // namespace game
