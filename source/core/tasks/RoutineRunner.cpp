/*
 * Passes routines on to a component that OnInjected adds to the injected scene object, so
 * injection has to be complete before a routine can be started.
 */
#include "core/tasks/RoutineRunner.h"

#include "engine/ioc/Injector.h"

namespace game {

void RoutineRunner::Inject(Injector& injector) {
    injector(contextView);
}

void RoutineRunner::OnInjected() {
    m_behaviour = &contextView->AddComponent<RoutineRunnerBehaviour>();
}

RoutineHandle RoutineRunner::StartCoroutine(Routine method) {
    return m_behaviour->StartRoutine(std::move(method));
}

void RoutineRunner::StopCoroutine(RoutineHandle routine) {
    if (m_behaviour) m_behaviour->StopRoutine(routine);
}

}  // namespace game
