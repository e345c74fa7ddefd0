/*
 * Carries out the requests for the leaderboard and the achievements by passing each on to the
 * social service, whose answer, if there is one, isn't looked at.
 */
#include "online/services/ShowServicesCommands.h"

#include "core/logging/CoreLogger.h"
#include "engine/ioc/Injector.h"

namespace game {

void ShowLeaderboardButtonCommand::Inject(Injector& injector) {
    injector(socialService);
}

void ShowLeaderboardButtonCommand::Execute() {
    CoreLogger::LogDebug("ShowLeaderboardCommand", "Execute");
    socialService->ShowLeaderboard();
}

void ShowAchievementsCommand::Inject(Injector& injector) {
    injector(socialService);
}

void ShowAchievementsCommand::Execute() {
    CoreLogger::LogDebug("AchievementsButtonCommand", "Execute");
    socialService->ShowAchievements();
}

}  // namespace game
