/*
 * Starts routines on a scene object and builds waits out of them. A wait for a task comes down to
 * a predicate polled once per frame, which reads either the task's state or a flag set by its
 * ending. One shared component is kept in instance and made on demand.
 */
#include "core/tasks/CoroutineFactory.h"

#include "core/logging/Debugger.h"
#include "engine/routine/Clock.h"

namespace game {
namespace {

Ref<CoroutineFactory> instance;

std::function<bool()> IsDone(TaskPtr task) {
    // The predicate shares ownership, so the task lives as long as the wait does.
    return [task = std::move(task)] { return task->State() == TaskState::Done; };
}

Routine WaitForBoth(RoutineHandle routine1, RoutineHandle routine2) {
    // Both already run, so waiting for them in turn takes no longer than the slower one.
    co_yield Ended(routine1);
    co_yield Ended(routine2);
}

}  // namespace

void CoroutineFactory::OnCreate() {
    if (!instance) instance = this;
}

Ref<CoroutineFactory> CoroutineFactory::Instance() {
    if (!instance) {
        SceneObject& object = SceneObject::Create(NameOf<CoroutineFactory>());
        object.Persist();
        instance = &object.AddComponent<CoroutineFactory>();
    }
    return instance;
}

RoutineHandle CoroutineFactory::StartCoroutine(const RoutineFactory& enumeratorFactory) {
    Debugger::Assert(enumeratorFactory != nullptr, "serialAction parameter cannot be null!");
    return StartRoutine(enumeratorFactory());
}

RoutineHandle CoroutineFactory::StartCoroutine(const ActionPtr& enumerableAction) {
    return StartRoutine(enumerableAction->Run());
}

RoutineHandle CoroutineFactory::Concat(RoutineHandle routine1, RoutineHandle routine2) {
    return StartRoutine(WaitForBoth(routine1, routine2));
}

RoutineHandle CoroutineFactory::StartWait(TaskPtr task, float timeout) {
    const auto ended = std::make_shared<bool>(false);
    // The wait starts first and finds the flag unset, so it lasts into a later frame even if the
    // task ends within Start.
    const RoutineHandle wait = StartWait([ended] { return *ended; });
    task->Start([ended](TaskEnding) { *ended = true; }, timeout);
    return wait;
}

RoutineHandle CoroutineFactory::Wait(TaskPtr task) {
    return StartWait(IsDone(std::move(task)));
}

RoutineHandle CoroutineFactory::Wait(TaskPtr task, float timeout) {
    return StartWait(IsDone(std::move(task)), timeout);
}

Routine CoroutineFactory::Wait(std::function<bool()> predicate) {
    while (!predicate()) co_yield NextFrame;
}

Routine CoroutineFactory::Wait(std::function<bool()> predicate, float timeout) {
    // A negative time-out isn't endless here: the deadline has already passed, so the predicate is
    // asked once and the wait ends.
    const double deadline = Clock::RealTime() + timeout;
    while (!predicate() && Clock::RealTime() < deadline) co_yield NextFrame;
}

RoutineHandle CoroutineFactory::StartWait(std::function<bool()> predicate) {
    return StartRoutine(Wait(std::move(predicate)));
}

RoutineHandle CoroutineFactory::StartWait(std::function<bool()> predicate, float timeout) {
    return StartRoutine(Wait(std::move(predicate), timeout));
}

}  // namespace game
