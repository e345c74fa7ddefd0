#include "social/SocialTypes.h"

#include "engine/object/Types.h"
#include "kernel/ioc/ContextBindings.h"
#include "social/NullSocialNetworkProvider.h"
#include "social/accounts/SocialStateModel.h"
#include "social/events/EventConfigModel.h"
#include "social/events/EventStateModel.h"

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

}  // namespace

void AddSocialTypes() {
    Types::Add<ISocialNetworkService>();
    Types::Add<NullSocialNetworkProvider, ISocialNetworkService>();
}

void AddSocialBindings() {
    AddShared<SocialImageReadySignal>(MainBindings::SocialNetworkService);
    AddShared<EventConfigModel>(MainBindings::ConfigsModels);
    ContextBindings::Add(MainBindings::StateModels, BindPlayerFacts);
    AddShared<EventConcludedSignal>(MainBindings::EventSystem);
}

}  // namespace game
