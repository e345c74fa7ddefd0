#pragma once

#include "core/tasks/BaseTask.h"
#include "core/tasks/ITaskFactory.h"

namespace game {

// A task whose work is the subclass's routine Controller. The task lives as long as that runs, so
// the routine may be a plain operation.
class ControllerTask : public BaseTask {
public:
    // On the application's task factory, or on a given one.
    ControllerTask();
    explicit ControllerTask(Ref<ITaskFactory> taskFactory)
        : m_taskFactory(std::move(taskFactory)) {}

    void InvokeStarting();
    Event<>& Starting() { return m_starting; }

    using BaseTask::Cancel;
    using BaseTask::Start;
    TaskPtr Start(float timeout) override;
    TaskEnding Handle() override;

protected:
    virtual Routine Controller() = 0;

    Ref<ITaskFactory> m_taskFactory;
    float m_timeout = -1;

private:
    Event<> m_starting;
};

}  // namespace game
