#pragma once

#include <functional>

#include "core/tasks/ComponentDispatcher.h"
#include "core/tasks/ICoroutineFactory.h"

namespace game {

// Starts routines on its own scene object. It runs no dispatcher loop unless a subclass's OnCreate
// calls the dispatcher's.
class CoroutineFactory : public ComponentDispatcher, public ICoroutineFactory {
public:
    void OnCreate() override;

    RoutineHandle StartCoroutine(const RoutineFactory& enumeratorFactory) override;
    RoutineHandle StartCoroutine(const ActionPtr& enumerableAction) override;
    RoutineHandle Concat(RoutineHandle routine1, RoutineHandle routine2) override;
    RoutineHandle StartWait(TaskPtr task) override { return StartWait(std::move(task), -1); }
    RoutineHandle StartWait(TaskPtr task, float timeout) override;
    RoutineHandle Wait(TaskPtr task) override;
    RoutineHandle Wait(TaskPtr task, float timeout) override;

    // Ends when the predicate, asked once per frame, says true, or after so many seconds of real
    // time.
    static Routine Wait(std::function<bool()> predicate);
    static Routine Wait(std::function<bool()> predicate, float timeout);
    RoutineHandle StartWait(std::function<bool()> predicate);
    RoutineHandle StartWait(std::function<bool()> predicate, float timeout);

    // The first one that was created; without any, a new one that survives level loads.
    static Ref<CoroutineFactory> Instance();
};

}  // namespace game
