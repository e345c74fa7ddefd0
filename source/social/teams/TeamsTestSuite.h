#pragma once

#include "presentation/debug/TestSuite.h"
#include "social/teams/TeamSyncService.h"

namespace game {

// The checks of teams.
class TeamsTestSuite : public TestSuite {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override;

    // These change or need a team, so the panel doesn't list them.
    void JoinTeam(const std::string& teamId);
    void GetTeam(const std::string& teamId);

private:
    Ref<RegionalService> regionalService;
    Ref<ITeamSyncService> teamSyncService;
};

}  // namespace game
