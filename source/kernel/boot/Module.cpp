/*
 * Wraps a module's ModuleInitializer routine in a task, having first stored the container and its
 * service resolver for the routine to use.
 */
#include "kernel/boot/Module.h"

namespace game {

void Module::Describe(Fields& fields) {
    TaskFactory::Describe(fields);
    fields("loadingStage", loadingStage);
}

TaskPtr Module::GetInitializer(IModuleContainer& moduleContainer) {
    _moduleContainer = &moduleContainer;
    _serviceResolver = moduleContainer.ServiceResolver();
    const RoutineFactory init = [this] { return ModuleInitializer(); };
    return FromEnumerableAction(init);
}

}  // namespace game
