#include "social/SocialTypes.h"

#include "engine/object/Types.h"
#include "kernel/ioc/ContextBindings.h"
#include "online/SocialServiceEvents.h"
#include "social/accounts/DebugServices.h"
#include "social/accounts/SocialServiceAuthenticateCommand.h"
#include "social/energy/EnergyCounterView.h"
#include "social/energy/EnergyTestSuite.h"
#include "social/events/EventConfigModel.h"
#include "social/events/EventStateModel.h"
#include "social/events/EventSystemService.h"
#include "social/friends/HandleRelationshipsUpdateCommand.h"
#include "social/matches/MatchStateModel.h"
#include "social/matches/MultiplayerViews.h"
#include "social/network/FacebookLoginButtonView.h"
#include "social/network/InviteFriendsButtonView.h"
#include "social/network/NullSocialNetworkProvider.h"
#include "social/network/SocialNetworkSignals.h"
#include "social/realtime/ReportCommands.h"
#include "social/rewards/CollectMysteryBoxCommand.h"
#include "social/rewards/RewardButtonView.h"
#include "social/teams/TeamsTestSuite.h"
#include "social/timers/TickerService.h"

namespace game {
namespace {

// The requests to the game server ask these two for facts about the player.
void BindPlayerFacts(BaseContext& context, IGameApplication&) {
    context.Injections()
        .Bind<IPlayerName>()
        .And<SocialStateModel>()
        .To<SocialStateModel>()
        .ToSingleton()
        .CrossContext();
    context.Injections()
        .Bind<IEventStanding>()
        .And<EventStateModel>()
        .To<EventStateModel>()
        .ToSingleton()
        .CrossContext();
}

void BindAccounts(BaseContext& context, IGameApplication&) {
    context.Injections()
        .Bind<ISocialSync>()
        .And<SocialSync>()
        .To<SocialSync>()
        .ToSingleton()
        .CrossContext();
    context.Injections().Bind<IDebugServices>().To<DebugServices>().ToSingleton().CrossContext();
}

void BindAccountCommands(BaseContext& context, IGameApplication&) {
    BindShared<SocialSyncStartedSignal, SocialSyncCompletedSignal, RelationshipsScoresUpdateSignal,
               RelationshipsUpdateSignal>(context.Injections());
    CommandBinder& commands = context.Commands();
    commands.Bind<SocialServiceAuthenticateSignal>().To<SocialServiceAuthenticateCommand>();
    commands.Bind<RelationshipsUpdateSignal>().To<HandleRelationshipsUpdateCommand>();
}

void BindMysteryBoxes(BaseContext& context, IGameApplication&) {
    context.Commands().Bind<OpenMysteryBoxSignal>().To<CollectMysteryBoxCommand>();
}

void BindTeams(BaseContext& context, IGameApplication&) {
    InjectionBinder& binder = context.Injections();
    binder.Bind<ITeamSyncService>().To<TeamSyncService>().ToSingleton().CrossContext();
    binder.Bind<TeamSyncConnectionHandler>().CrossContext();
}

}  // namespace

void AddSocialTypes() {
    Types::Add<ISocialNetworkService>();
    Types::Add<NullSocialNetworkProvider, ISocialNetworkService>();

    Types::Add<AndroidMultiplayerView>();
    Types::Add<EnergyCounterView>();
    Types::Add<FacebookLoginButtonView>();
    Types::Add<InviteFriendsButtonView>();
    Types::Add<MultiplayerButtonView>();
    Types::Add<RewardButtonView>();

    Types::Add<EnergyTestSuite, TestSuite>();
    Types::Add<TeamsTestSuite, TestSuite>();
}

void AddSocialBindings() {
    using Main = MainBindings;
    AddShared<MatchEndSignal, MatchRestoreSignal, MatchStartSignal, MatchStateModel>(Main::Match);
    AddShared<ReportSocialProgressSignal>(Main::SocialService);
    ContextBindings::Add(Main::SocialService, BindAccountCommands);
    AddShared<RewardConfigModel, RewardItemConfigModel, RewardStateModel, RewardService>(
        Main::RewardService);
    AddShared<MysteryBoxOpenedSignal>(Main::MysteryBox);
    ContextBindings::Add(Main::MysteryBox, BindMysteryBoxes);
    AddShared<SocialNetworkInitSignal, SocialNetworkLoginCompletedSignal, SocialNetworkPhotoSignal,
              SocialNetworkAppRequestSignal, SocialNetworkUserNameReadySignal,
              SocialNetworkServerVerificationCompleteSignal, SocialImageReadySignal>(
        Main::SocialNetworkService);
    AddShared<MatchScoreUpdatedSignal>(Main::ModelEvents);
    ContextBindings::Add(Main::ModelSync, BindAccounts);
    AddShared<EventConfigModel>(Main::ConfigsModels);
    ContextBindings::Add(Main::StateModels, BindPlayerFacts);
    AddShared<RelationshipStateModel, RelationshipScoreStateModel>(Main::StateModels);
    AddShared<EnergyChargeCompleteSignal, EnergyConsumedCompleteSignal, EnergySystemService,
              EnergyStateModel>(Main::EnergySystem);
    AddShared<TimerLoopCompleteSignal, TickerService>(Main::TickerService);
    AddShared<EventEndedSignal, EventConcludedSignal, EventSystemService>(Main::EventSystem);
    AddShared<TeamScoreUpdatedSignal, TeamStateUpdatedSignal, TeamStateModel, RankChangedSignal>(
        Main::Teams);
    ContextBindings::Add(Main::Teams, BindTeams);
}

}  // namespace game
