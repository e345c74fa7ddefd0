#include "data/DataTypes.h"

#include "data/database/GameDbInitializer.h"
#include "data/database/PlayerInfoService.h"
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
    if (module) {
        BindValue<IGameDB>(context.Injections(), module->GameDB());
        return;
    }
    // Every model would fail, and with them the start-up.
    Console::Error("The game can't start: its kernel has no game database.");
    Application::Quit(1);
}

}  // namespace

void AddDataTypes() {
    Types::Add<GameDbInitializer>();
}

void AddDataBindings() {
    AddShared<PlayerInfoService>(MainBindings::Services);
    AddShared<SyncStatesSignal, SyncConfigsSignal, SyncSharedStateSignal>(
        MainBindings::ModelEvents);
    ContextBindings::Add(MainBindings::ModelSync, BindGameDB);
    AddShared<GeneralParameterConfigModel, VESKConfigModel, TextConfigModel>(
        MainBindings::ConfigsModels);
    AddShared<GameStateModel, SettingsStateModel>(MainBindings::StateModels);
}

}  // namespace game
