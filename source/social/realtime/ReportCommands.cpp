/*
 * Two commands that hand a player's results to services. One sends the score of the match to the
 * team service and logs the outcome when it arrives; the other passes on the level that was
 * injected with the signal.
 */
#include "social/realtime/ReportCommands.h"

#include "engine/ioc/Injector.h"

namespace game {

void RefreshTeamStateCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(teamSyncService);
    injector(teamStateModel);
    injector(matchStateModel);
}

void RefreshTeamStateCommand::Execute() {
    Log("RefreshTeamScoreCommand.Execute");
    const int score = matchStateModel->GetScore();
    if (!teamStateModel->PlayerHasATeam() || score <= 0) return;
    // The answer comes after the end of this command.
    const auto log = [logger = logger, tag = Tag()](const std::string& line) {
        // Works on its own copies of the logger and the tag, not on the command's members, which
        // may be gone by then.
        if (logger) logger->Log(tag, line);
    };
    const Promise<int> updated = teamSyncService->UpdateTeamScore(score);
    updated.Then([log](int teamScore) {
        log("Team state score updated successfully :" + std::to_string(teamScore));
    });
    updated.OnFail([log](const std::string&) { log("Team state score update failed"); });
}

void ReportMaxProgressCommand::Inject(Injector& injector) {
    injector(levelReached);
    injector(syncService);
}

void ReportMaxProgressCommand::Execute() {
    Console::Log(fmt::format(
        "ReportMaxProgressCommand.Execute : reporting max progress for new level reached - {}",
        levelReached));
    syncService->ReportMaxProgress(levelReached);
}

}  // namespace game
