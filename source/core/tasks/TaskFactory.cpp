/*
 * Builds tasks and leaves starting them to the caller. Conditions, side-by-side groups and routine
 * factories are each turned into an action and meet in one method, which makes the routine task
 * and gives it the exception handling. Async operations, waits and sequences have task classes of
 * their own and don't pass through it.
 */
#include "core/tasks/TaskFactory.h"

#include <fmt/format.h>

#include "core/tasks/AsyncOperationTask.h"
#include "core/tasks/EnumerableAction.h"
#include "core/tasks/SerializedTask.h"
#include "core/tasks/WaitTask.h"

namespace game {
namespace {

Ref<ITaskFactory> ofApplication;

// The list is a by-value parameter, so the routine's frame keeps the tasks alive across waits. The
// counter is shared with the handlers because a task may outlive the routine. An empty list ends
// without a wait.
Routine RunSideBySide(std::vector<TaskPtr> tasks) {
    const auto ended = std::make_shared<std::size_t>(0);
    for (const TaskPtr& task : tasks) task->Start([ended](TaskEnding) { ++*ended; }, -1);
    while (*ended < tasks.size()) co_yield NextFrame;
}

}  // namespace

Ref<ITaskFactory> TaskFactory::OfApplication() {
    return ofApplication;
}

void TaskFactory::SetOfApplication(Ref<ITaskFactory> factory) {
    ofApplication = std::move(factory);
}

void TaskFactory::Describe(Fields& fields) {
    CoroutineFactory::Describe(fields);
    fields("exceptionHandling", exceptionHandling);
}

TaskPtr TaskFactory::FromPredicate(std::function<bool()> poller, std::string name) {
    const TaskPtr task = FromEnumerableAction(EnumerableAction::Create(std::move(poller)));
    task->SetName(std::move(name));
    return task;
}

TaskPtr TaskFactory::FromAsyncOperation(
    std::function<std::shared_ptr<Operation>()> operationFactory) {
    return std::make_shared<AsyncOperationTask>(this, std::move(operationFactory), "");
}

TaskPtr TaskFactory::FromAsyncOperation(std::shared_ptr<Operation> operation) {
    return std::make_shared<AsyncOperationTask>(this, std::move(operation), "");
}

TaskPtr TaskFactory::NullTask() {
    // A virtual call: in a queue it reaches the queue's own version, which enqueues the task.
    return FromPredicate([] { return true; }, "NullTask");
}

TaskPtr TaskFactory::GetWaiter(float time, int frames) {
    return std::make_shared<WaitTask>(this, time, frames);
}

TaskPtr TaskFactory::Serialize(std::vector<TaskPtr> tasks) {
    return std::make_shared<SerializedTask>(this, std::move(tasks));
}

TaskPtr TaskFactory::Parallelize(std::vector<TaskPtr> tasks) {
    // Read before the list is moved into the lambda, which would leave nothing to count.
    const int count = static_cast<int>(tasks.size());
    return FromEnumerableAction(
        EnumerableAction::Create([tasks = std::move(tasks)] { return RunSideBySide(tasks); }, count,
                                 fmt::format("parallelization of {0} tasks", count)));
}

TaskPtr TaskFactory::FromEnumerableAction(RoutineFactory serialAction) {
    return FromEnumerableAction(EnumerableAction::Create(std::move(serialAction)));
}

TaskPtr TaskFactory::FromEnumerableAction(ActionPtr serialAction) {
    const auto task = std::make_shared<CoroutineTask>(this, std::move(serialAction));
    task->SetExceptionHandling(exceptionHandling);
    return task;
}

}  // namespace game
