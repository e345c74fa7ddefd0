/*
 * Makes the social classes known to the program in two passes. AddSocialTypes enters services,
 * views and test suites in the type registry. AddSocialBindings hangs lists of shared types and
 * the Bind functions above it on named steps of MainBindings. The Bind functions are only handed
 * over there; they do their work when called with a context. A signal that starts a command has to
 * be the same object that its senders hold, so signals and commands are tied to matching steps.
 */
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
#include "social/events/EventViews.h"
#include "social/events/EventsTestSuite.h"
#include "social/friends/HandleRelationshipsUpdateCommand.h"
#include "social/matches/MatchStateModel.h"
#include "social/matches/MultiplayerViews.h"
#include "social/network/FacebookLoginButtonView.h"
#include "social/network/InviteFriendsButtonView.h"
#include "social/network/NullSocialNetworkProvider.h"
#include "social/network/SocialMapView.h"
#include "social/network/SocialNetworkCommands.h"
#include "social/network/SocialNetworkSignals.h"
#include "social/realtime/ReportCommands.h"
#include "social/requests/MessagesView.h"
#include "social/requests/OnRequestReceivedCommand.h"
#include "social/requests/RequestsTestSuite.h"
#include "social/requests/SendRequestView.h"
#include "social/rewards/CollectMysteryBoxCommand.h"
#include "social/rewards/RewardButtonView.h"
#include "social/teams/TeamsTestSuite.h"
#include "social/timers/TickerService.h"

namespace game {
namespace {

// The requests to the game server ask these two for facts about the player.
void BindPlayerFacts(BaseContext& context, IGameApplication&) {
    // Interface and class lead to one object. A name set through SocialStateModel is therefore the
    // name that requests read through IPlayerName; two separate singletons would let them drift
    // apart.
    context.Injections()
        .Bind<IPlayerName>()
        .And<SocialStateModel>()
        .To<SocialStateModel>()
        .ToSingleton()
        .CrossContext();
    // The same pairing for events: whoever asks for IEventStanding reads the model that others
    // change as EventStateModel.
    context.Injections()
        .Bind<IEventStanding>()
        .And<EventStateModel>()
        .To<EventStateModel>()
        .ToSingleton()
        .CrossContext();
}

void BindAccounts(BaseContext& context, IGameApplication&) {
    // Commands and the debug panel inject the class SocialSync, others may ask for ISocialSync.
    // Both must get the one object on which Init was called, because Init creates the connection
    // handler that its requests go through.
    context.Injections()
        .Bind<ISocialSync>()
        .And<SocialSync>()
        .To<SocialSync>()
        .ToSingleton()
        .CrossContext();
    context.Injections().Bind<IDebugServices>().To<DebugServices>().ToSingleton().CrossContext();
}

void BindSocialCommands(BaseContext& context, IGameApplication&) {
    // RelationshipsUpdateSignal and RequestReceivedSignal return below as triggers of commands.
    // They are shared here first, so that a dispatch from elsewhere reaches the command.
    BindShared<SocialSyncStartedSignal, SocialSyncCompletedSignal, RelationshipsScoresUpdateSignal,
               RelationshipsUpdateSignal, ReportSocialProgressSignal, RequestReceivedSignal,
               RequestsManager>(context.Injections());
    CommandBinder& commands = context.Commands();
    commands.Bind<SocialServiceAuthenticateSignal>().To<SocialServiceAuthenticateCommand>();
    commands.Bind<RelationshipsUpdateSignal>().To<HandleRelationshipsUpdateCommand>();
    commands.Bind<RequestReceivedSignal>().To<OnRequestReceivedCommand>();
}

void BindNetworkCommands(BaseContext& context, IGameApplication&) {
    // The only trigger here that is bound locally. The other four are shared by AddSocialBindings
    // at the same step, ahead of this function.
    BindLocal<SocialNetworkUserEmailReadySignal>(context.Injections());
    CommandBinder& commands = context.Commands();
    commands.Bind<SocialNetworkInitSignal>().To<OnSocialNetworkInitCommand>();
    commands.Bind<SocialNetworkLoginCompletedSignal>().To<SocialNetworkAuthenticateCommand>();
    commands.Bind<SocialNetworkAppRequestSignal>().To<SocialNetworkAppRequestResultCommand>();
    commands.Bind<SocialNetworkServerVerificationCompleteSignal>()
        .To<HandleSocialServerVerificationCompleteCommand>();
    commands.Bind<SocialNetworkUserEmailReadySignal>().To<SocialNetworkUserEmailReadyCommand>();
}

void BindMysteryBoxes(BaseContext& context, IGameApplication&) {
    context.Commands().Bind<OpenMysteryBoxSignal>().To<CollectMysteryBoxCommand>();
}

void BindTeams(BaseContext& context, IGameApplication&) {
    InjectionBinder& binder = context.Injections();
    binder.Bind<ITeamSyncService>().To<TeamSyncService>().ToSingleton().CrossContext();
    // Has neither To nor ToSingleton: the class stands for itself and, unlike the service above,
    // isn't declared as one shared object.
    binder.Bind<TeamSyncConnectionHandler>().CrossContext();
}

}  // namespace

void AddSocialTypes() {
    // The interface is entered ahead of the provider, which names it as its base.
    Types::Add<ISocialNetworkService>();
    Types::Add<NullSocialNetworkProvider, ISocialNetworkService>();

    // Views are entered without a base. A new view needs a line here before a level or a template
    // can name it.
    Types::Add<AndroidMultiplayerView>();
    Types::Add<EnergyCounterView>();
    Types::Add<EventAvailableView>();
    Types::Add<EventCurentView>();
    Types::Add<EventExtendedView>();
    Types::Add<EventPlayerNameView>();
    Types::Add<FacebookLoginButtonView>();
    Types::Add<InviteFriendsButtonView>();
    Types::Add<MessagesView>();
    Types::Add<MultiplayerButtonView>();
    Types::Add<RewardButtonView>();
    Types::Add<SendRequestView>();
    Types::Add<SocialMapView>();

    // Entered with TestSuite as their base, which lets them be looked up as suites and not just by
    // their own names.
    Types::Add<EnergyTestSuite, TestSuite>();
    Types::Add<EventsTestSuite, TestSuite>();
    Types::Add<RequestsTestSuite, TestSuite>();
    Types::Add<TeamsTestSuite, TestSuite>();
}

// A step can be given several additions, as BindMysteryBox is: a list of shared types and a
// function. A type belongs in one place only, either in a list or in a Bind function.
void AddSocialBindings() {
    using Main = MainBindings;
    AddShared<MatchEndSignal, MatchRestoreSignal, MatchStartSignal, MatchStateModel>(
        Main::BindMatch);
    ContextBindings::Add(Main::BindSocialService, BindSocialCommands);
    AddShared<RewardConfigModel, RewardItemConfigModel, RewardStateModel, RewardService>(
        Main::BindRewardService);
    AddShared<MysteryBoxOpenedSignal>(Main::BindMysteryBox);
    // The command hangs on OpenMysteryBoxSignal, the wish to open a box; MysteryBoxOpenedSignal,
    // shared above, is another signal and starts no command here.
    ContextBindings::Add(Main::BindMysteryBox, BindMysteryBoxes);
    AddShared<SocialNetworkInitSignal, SocialNetworkLoginCompletedSignal, SocialNetworkPhotoSignal,
              SocialNetworkAppRequestSignal, SocialNetworkUserNameReadySignal,
              SocialNetworkServerVerificationCompleteSignal, SocialImageReadySignal>(
        Main::BindSocialNetworkService);
    ContextBindings::Add(Main::BindSocialNetworkService, BindNetworkCommands);
    AddShared<MatchScoreUpdatedSignal>(Main::BindModelEvents);
    // Accounts go with the model sync and not with the social service, as SocialSync needs the
    // ModelSyncService for waiting, for errors and for switching players.
    ContextBindings::Add(Main::BindModelSync, BindAccounts);
    AddShared<EventConfigModel>(Main::BindConfigsModels);
    AddShared<RelationshipStateModel, RelationshipScoreStateModel, RequestStateModel>(
        Main::BindStateModels);
    // SocialStateModel and EventStateModel are state models too, but are left out of the list
    // above because BindPlayerFacts binds them together with their interfaces.
    ContextBindings::Add(Main::BindStateModels, BindPlayerFacts);
    AddShared<EnergyChargeCompleteSignal, EnergyConsumedCompleteSignal, EnergySystemService,
              EnergyStateModel>(Main::BindEnergySystem);
    AddShared<TimerLoopCompleteSignal, TickerService>(Main::BindTickerService);
    AddShared<EventEndedSignal, EventConcludedSignal, EventSystemService>(Main::BindEventSystem);
    AddShared<TeamScoreUpdatedSignal, TeamStateUpdatedSignal, TeamStateModel, RankChangedSignal>(
        Main::BindTeams);
    ContextBindings::Add(Main::BindTeams, BindTeams);
}

}  // namespace game
