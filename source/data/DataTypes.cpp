#include "data/DataTypes.h"

#include "data/database/GameDbInitializer.h"
#include "data/database/PlayerInfoService.h"
#include "data/models/GameStateModel.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "data/models/SettingsStateModel.h"
#include "data/models/SyncSignals.h"
#include "data/models/TextConfigModel.h"
#include "data/models/VESKConfigModel.h"
#include "kernel/boot/IGameApplication.h"
#include "kernel/ioc/BaseContext.h"
#include "kernel/ioc/ContextBindings.h"

namespace game {

void AddDataTypes() {
    Types::Add<GameDbInitializer>();
}

void AddDataBindings() {
    AddShared<PlayerInfoService>(MainBindings::Services);
    AddShared<SyncStatesSignal, SyncConfigsSignal, SyncSharedStateSignal>(
        MainBindings::ModelEvents);
    ContextBindings::Add(MainBindings::ModelSync, [](BaseContext& context, auto& kernel) {
        const auto module = kernel.ModuleContainer()->template Get<GameDbInitializer>();
        if (module) BindValue<IGameDB>(context.Injections(), module->GameDB());
    });
    AddShared<GeneralParameterConfigModel, VESKConfigModel, TextConfigModel>(
        MainBindings::ConfigsModels);
    AddShared<GameStateModel, SettingsStateModel>(MainBindings::StateModels);
}

}  // namespace game
