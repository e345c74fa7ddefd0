/*
 * Registers the data layer: its component type, and the bindings of its signals, commands, models
 * and services. The functions at the top each fill a context with one group of bindings.
 * AddDataBindings hands them to ContextBindings under the keys of Main, and enters the plain
 * shared types directly.
 */
#include "data/DataTypes.h"

#include "data/database/GameDbInitializer.h"
#include "data/database/PlayerInfoService.h"
#include "data/economy/CategoryConfigModel.h"
#include "data/economy/CollectGameElementsCommand.h"
#include "data/economy/CollectibleConfigModel.h"
#include "data/economy/CurrencyCommands.h"
#include "data/economy/DoubleUpMysteryBoxCommand.h"
#include "data/economy/LevelStateModel.h"
#include "data/economy/StoreManager.h"
#include "data/models/GameStateModel.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "data/models/SettingsStateModel.h"
#include "data/models/SyncSignals.h"
#include "data/models/TextConfigModel.h"
#include "data/models/VESKConfigModel.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "kernel/boot/IGameApplication.h"
#include "kernel/ioc/BaseContext.h"
#include "kernel/ioc/ContextBindings.h"

namespace game {
namespace {

void BindGameDB(BaseContext& context, IGameApplication& kernel) {
    const Ref<GameDbInitializer> module = kernel.ModuleContainer()->Get<GameDbInitializer>();
    // The database comes from a module of the kernel. The injector is only given what that module
    // holds and doesn't build one of its own.
    if (module) {
        BindValue<IGameDB>(context.Injections(), module->GameDB());
        return;
    }
    // Every model would fail, and with them the start-up.
    Console::Error("The game can't start: its kernel has no game database.");
    // Reached only without the module, since the branch above returns. IGameDB stays unbound in
    // that case.
    Application::Quit(1);
}

void BindMysteryBoxes(BaseContext& context, IGameApplication&) {
    BindShared<OpenMysteryBoxSignal, DoubleUpMysteryBoxSignal>(context.Injections());
    // Of the two signals only this one gets a command here.
    context.Commands().Bind<DoubleUpMysteryBoxSignal>().To<DoubleUpMysteryBoxCommand>();
}

void BindStore(BaseContext& context, IGameApplication&) {
    InjectionBinder& binder = context.Injections();
    BindShared<RewardItemBoughtSignal>(binder);
    // One binding with two keys: a request for the interface and one for the class lead to the
    // same store instead of one each.
    binder.Bind<IStoreManager>()
        .And<StoreManager>()
        .To<StoreManager>()
        .ToSingleton()
        .CrossContext();
}

// Adds the commands only. The two signals themselves are entered with the model events in
// AddDataBindings.
void BindCurrencyCommands(BaseContext& context, IGameApplication&) {
    context.Commands().Bind<CurrencyIncreasingSignal>().To<CurrencyIncreasingCommand>();
    context.Commands().Bind<CurrencyDecreasingSignal>().To<CurrencyDecreasingCommand>();
}

void BindCollecting(BaseContext& context, IGameApplication&) {
    // Signal and command are bound together here, unlike those for currency, so this group needs
    // no other entry for its signal.
    BindShared<CollectGameElementsSignal>(context.Injections());
    context.Commands().Bind<CollectGameElementsSignal>().To<CollectGameElementsCommand>();
}

}  // namespace

void AddDataTypes() {
    // BindGameDB asks the kernel's container for this same type.
    Types::Add<GameDbInitializer>();
}

void AddDataBindings() {
    using Main = MainBindings;
    ContextBindings::Add(Main::BindMysteryBox, BindMysteryBoxes);
    AddShared<SocialProgressUpdatedSignal>(Main::BindSocialNetworkService);
    AddShared<PlayerInfoService>(Main::BindServices);
    ContextBindings::Add(Main::BindStore, BindStore);
    AddShared<SyncStatesSignal, SyncConfigsSignal, SyncSharedStateSignal, UpdateCurrencySignal,
              InsufficientCurrencySignal, CurrencyIncreasingSignal, CurrencyDecreasingSignal,
              RankUpSignal, TopScoreSignal, RestrictionsNotMetSignal, FirstWinInLevelSignal>(
        Main::BindModelEvents);
    // Despite the key's name, this is where the contexts get IGameDB, which the models entered
    // below can't do without.
    ContextBindings::Add(Main::BindModelSync, BindGameDB);
    AddShared<GeneralParameterConfigModel, VESKConfigModel, ItemConfigModel, CategoryConfigModel,
              ItemGroupConfigModel, TextConfigModel, RankConfigModel, CollectibleConfigModel>(
        Main::BindConfigsModels);
    AddShared<GameStateModel, CurrencyStateModel, SettingsStateModel, InventoryStateModel,
              ProgressStateModel, LevelStateModel>(Main::BindStateModels);
    AddShared<RestrictionVerifier>(Main::BindRestrictions);
    // The currency commands hang on the analytics key, so a change to that step also affects
    // whether currency signals have any effect through them.
    ContextBindings::Add(Main::BindAnalytics, BindCurrencyCommands);
    ContextBindings::Add(Main::Closing, BindCollecting);
}

}  // namespace game
