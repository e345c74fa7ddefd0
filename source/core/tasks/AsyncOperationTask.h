#pragma once

#include <functional>
#include <memory>

#include "core/tasks/ControllerTask.h"

namespace game {

// Waits for an operation of the engine. It can't be cancelled; only a negative time-out is none.
class AsyncOperationTask : public ControllerTask {
public:
    using OperationFactory = std::function<std::shared_ptr<Operation>()>;

    // It runs on the application's task factory, and on the given one while there is none.
    AsyncOperationTask(Ref<ITaskFactory> taskFactory, OperationFactory operationFactory,
                       std::string name);
    AsyncOperationTask(Ref<ITaskFactory> taskFactory, std::shared_ptr<Operation> operation,
                       std::string name);

    using ControllerTask::Cancel;
    void Cancel() override {}
    // Operations go on between frames only: one that isn't done yet is a time-out.
    TaskEnding Handle() override;
    float Progress() const override { return m_operation ? m_operation->Progress() : 0; }

protected:
    Routine Controller() override;

private:
    void Begin();

    OperationFactory m_operationFactory;
    std::shared_ptr<Operation> m_operation;
};

}  // namespace game
