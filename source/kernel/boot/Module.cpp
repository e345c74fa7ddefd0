#include "kernel/boot/Module.h"

namespace game {

void Module::Describe(Fields& fields) {
    TaskFactory::Describe(fields);
    fields("loadingStage", loadingStage);
}

TaskPtr Module::GetInitializer(IModuleContainer& moduleContainer) {
    m_moduleContainer = &moduleContainer;
    m_serviceResolver = moduleContainer.ServiceResolver();
    const RoutineFactory init = [this] { return ModuleInitializer(); };
    return FromEnumerableAction(init);
}

}  // namespace game
