#include "data/DataTypes.h"

#include "data/database/PlayerInfoService.h"
#include "data/models/GameStateModel.h"
#include "data/models/SyncSignals.h"
#include "data/models/VESKConfigModel.h"
#include "kernel/ioc/ContextBindings.h"

namespace game {

void AddDataBindings() {
    AddShared<PlayerInfoService>(MainBindings::Services);
    AddShared<SyncStatesSignal, SyncConfigsSignal, SyncSharedStateSignal>(
        MainBindings::ModelEvents);
    AddShared<VESKConfigModel>(MainBindings::ConfigsModels);
    AddShared<GameStateModel>(MainBindings::StateModels);
}

}  // namespace game
