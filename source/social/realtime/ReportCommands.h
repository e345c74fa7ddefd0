#pragma once

#include "engine/ioc/Command.h"
#include "kernel/ioc/GameCommand.h"
#include "online/sync/ISyncService.h"
#include "social/matches/MatchStateModel.h"
#include "social/teams/TeamSyncService.h"

// For games to bind to signals of theirs; here none is.
namespace game {

class ReportSocialProgressSignal : public Signal<> {};
// With the name of what is fetched.
class DownloadStartedSignal : public Signal<std::string> {};
class DownloadFinishedSignal : public Signal<std::string> {};
class DownloadAbortedSignal : public Signal<std::string> {};

// Adds the score of the match to that of the player's team.
class RefreshTeamStateCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<ITeamSyncService> teamSyncService;
    Ref<TeamStateModel> teamStateModel;
    Ref<MatchStateModel> matchStateModel;
};

// For a signal with the level that the player has reached.
class ReportMaxProgressCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    int levelReached = 0;
    Ref<ISyncService> syncService;
};

class OnTimerLoopCompleteCommand : public Command {
public:
    void Execute() override {}
};

}  // namespace game
