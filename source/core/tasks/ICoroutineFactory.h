#pragma once

#include "core/tasks/IEnumerableAction.h"
#include "core/tasks/ITask.h"
#include "engine/routine/RoutineHandle.h"

namespace game {

// Starts routines on a scene object. They end without notice when that object is hidden or
// destroyed. Each operation gives the started routine, which others can wait for.
class ICoroutineFactory {
public:
    virtual ~ICoroutineFactory() = default;
    virtual RoutineHandle StartCoroutine(const RoutineFactory& enumeratorFactory) = 0;
    virtual RoutineHandle StartCoroutine(const ActionPtr& enumerableAction) = 0;
    // Ends when both started routines have ended.
    virtual RoutineHandle Concat(RoutineHandle routine1, RoutineHandle routine2) = 0;
    // Starts the task, and ends a frame after it has reported its ending.
    virtual RoutineHandle StartWait(TaskPtr task) = 0;
    virtual RoutineHandle StartWait(TaskPtr task, float timeout) = 0;
    // Ends when the task, which somebody else starts, is done; or after the time-out.
    virtual RoutineHandle Wait(TaskPtr task) = 0;
    virtual RoutineHandle Wait(TaskPtr task, float timeout) = 0;
};

}  // namespace game
