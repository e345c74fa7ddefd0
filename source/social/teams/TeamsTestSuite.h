#pragma once

#include "presentation/debug/TestSuite.h"
#include "social/teams/TeamSyncService.h"

namespace game {

// The checks of teams.
class TeamsTestSuite : public TestSuite {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override;

private:
    Ref<RegionalService> regionalService;
    Ref<ITeamSyncService> teamSyncService;
};

}  // namespace game
