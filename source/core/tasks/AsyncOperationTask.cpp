/*
 * Polls an engine operation once per frame until it is done or the real-time limit is reached.
 * Both ways of running it, Controller over frames and Handle at once, go through Begin, which sets
 * the start time and makes sure that there is an operation.
 */
#include "core/tasks/AsyncOperationTask.h"

#include <stdexcept>

#include "core/tasks/TaskFactory.h"
#include "engine/routine/Clock.h"

namespace game {
namespace {

Ref<ITaskFactory> ApplicationsOr(Ref<ITaskFactory> given) {
    const Ref<ITaskFactory> factory = TaskFactory::OfApplication();
    return factory ? factory : given;
}

}  // namespace

AsyncOperationTask::AsyncOperationTask(Ref<ITaskFactory> taskFactory,
                                       OperationFactory operationFactory, std::string name)
    : ControllerTask(ApplicationsOr(std::move(taskFactory))),
      m_operationFactory(std::move(operationFactory)) {
    m_name = std::move(name);
}

AsyncOperationTask::AsyncOperationTask(Ref<ITaskFactory> taskFactory,
                                       std::shared_ptr<Operation> operation, std::string name)
    : ControllerTask(ApplicationsOr(std::move(taskFactory))), m_operation(std::move(operation)) {
    m_name = std::move(name);
}

void AsyncOperationTask::Begin() {
    m_startTime = Clock::RealTime();
    // The operation is kept, so a later run doesn't ask the factory again but waits for the same
    // one.
    if (!m_operation) m_operation = m_operationFactory();
    if (!m_operation) throw std::runtime_error("there is no operation to wait for");
}

Routine AsyncOperationTask::Controller() {
    Begin();
    do {
        // Comes before the first look at the operation: with a time-out of 0, 0 >= 0 holds and
        // even a finished operation ends as Timeout.
        if (m_timeout >= 0 && Clock::RealTime() - m_startTime >= m_timeout) {
            InvokeDone(TaskEnding::Timeout);
            co_return;
        }
        co_yield NextFrame;
    } while (!m_operation->IsDone());
}

TaskEnding AsyncOperationTask::Handle() {
    Begin();
    return m_operation->IsDone() ? TaskEnding::Done : TaskEnding::Timeout;
}

}  // namespace game
