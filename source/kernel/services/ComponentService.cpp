/*
 * Wraps a service's initialisation in a task from the resolver's factory.
 */
#include "kernel/services/ComponentService.h"

#include "core/tasks/EnumerableAction.h"

namespace game {

TaskPtr ComponentService::GetInitializer(IServiceResolver& resolver) {
    _taskFactory = resolver.TaskFactory();
    // The resolver is captured by reference, so it must outlive the routine.
    const RoutineFactory init = [this, &resolver] { return InitService(resolver); };
    return _taskFactory->FromEnumerableAction(init);
}

Routine ComponentService::InitService(IServiceResolver&) {
    // Makes this a coroutine that ends at once, for subclasses with nothing to initialise.
    co_return;
}

TaskPtr NullService::GetInitializer(IServiceResolver& resolver) {
    const RoutineFactory nothing = [] { return EnumerableAction::NullAction(); };
    return resolver.TaskFactory()->FromEnumerableAction(nothing);
}

}  // namespace game
