#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/tasks/IEnumerableAction.h"
#include "core/tasks/ITask.h"

namespace game {

// Makes tasks. The caller starts them.
class ITaskFactory {
public:
    virtual ~ITaskFactory() = default;
    // Asks the poller once per frame and ends when it says true.
    virtual TaskPtr FromPredicate(std::function<bool()> poller, std::string name) = 0;
    virtual TaskPtr FromAsyncOperation(
        std::function<std::shared_ptr<Operation>()> operationFactory) = 0;
    virtual TaskPtr FromAsyncOperation(std::shared_ptr<Operation> operation) = 0;
    // Ends at once.
    virtual TaskPtr NullTask() = 0;
    // Waits so many seconds of game time, then so many frames.
    virtual TaskPtr GetWaiter(float time, int frames) = 0;
    // The tasks one after another.
    virtual TaskPtr Serialize(std::vector<TaskPtr> tasks) = 0;
    // The tasks side by side; done when all have ended, however they did.
    virtual TaskPtr Parallelize(std::vector<TaskPtr> tasks) = 0;
    virtual TaskPtr FromEnumerableAction(RoutineFactory serialAction) = 0;
    virtual TaskPtr FromEnumerableAction(ActionPtr serialAction) = 0;
};

}  // namespace game
