/*
 * Enters dispatchers, factories and routine runners together with the interfaces listed for them,
 * and ties lists of strings to assets ending in .strings.json.
 */
#include "core/CoreTypes.h"

#include "core/tasks/RoutineRunner.h"
#include "core/tasks/TaskQueue.h"
#include "core/utilities/SettingsAsset.h"
#include "core/utilities/StringListAsset.h"

namespace game {

void AddCoreTypes() {
    Types::Add<ComponentDispatcher, IDispatcher>();
    Types::Add<CoroutineFactory, ICoroutineFactory, IDispatcher>();
    Types::Add<TaskQueue, ITaskQueue, ITaskFactory, ICoroutineFactory, IDispatcher>();
    Types::Add<RoutineRunnerBehaviour>();
    Types::Add<RoutineRunner, IRoutineRunner>();
    AddSettingsAsset<StringListAsset>(".strings.json");
}

}  // namespace game
