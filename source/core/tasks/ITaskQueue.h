#pragma once

#include "core/tasks/EnumerableAction.h"
#include "core/tasks/ITaskFactory.h"

namespace game {

// Runs tasks one after another, in the order in which they were queued.
class ITaskQueue : public virtual ITaskFactory {
public:
    // While inactive, no further task is started.
    virtual bool Active() const = 0;
    virtual void SetActive(bool active) = 0;
    virtual void Start() = 0;
    // Runs everything pending inside the call, ignoring waits.
    virtual void HandleAll() = 0;
    virtual TaskPtr Enqueue(PlainAction action, std::string name) = 0;
    virtual TaskPtr Enqueue(RoutineFactory enumerableAction, std::string name) = 0;
    virtual TaskPtr Enqueue(ActionPtr enumerableAction) = 0;
    using ITaskFactory::Parallelize;
    // A queued wait for a condition, with a time-out.
    virtual TaskPtr Parallelize(std::function<bool()> poller, float timeout, std::string name) = 0;
    // How many tasks are pending or running.
    virtual int Count() const = 0;
    // Goes out in every frame in which the queue finds itself empty.
    virtual Event<>& QueueEmpty() = 0;
};

}  // namespace game
