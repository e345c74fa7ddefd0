#pragma once

#include <limits>
#include <vector>

#include "core/tasks/BaseTask.h"
#include "core/tasks/ICoroutineFactory.h"

namespace game {

// Runs tasks one after another, however each of them ends, with one frame in between. Its handlers
// still see it as started.
class SerializedTask : public BaseTask {
public:
    SerializedTask(Ref<ICoroutineFactory> coroutineFactory, std::vector<TaskPtr> tasks)
        : m_coroutineFactory(std::move(coroutineFactory)), m_tasks(std::move(tasks)) {
        m_name = "serialized task";
    }

    void InvokeDone(TaskEnding ending) override;
    using BaseTask::Cancel;
    using BaseTask::Start;
    // A time-out of 0 or less is none.
    TaskPtr Start(float timeout) override;
    void Cancel() override { m_cancelRequested = true; }
    // Runs the members that end as soon as they are started; one that needs frames can't end inside
    // the call, and is a time-out.
    TaskEnding Handle() override;

private:
    static Routine Control(std::shared_ptr<SerializedTask> task);
    bool IsInterrupted();

    Ref<ICoroutineFactory> m_coroutineFactory;
    std::vector<TaskPtr> m_tasks;
    double m_deadline = std::numeric_limits<double>::infinity();  // of real time
    bool m_cancelRequested = false;
    TaskEnding m_ending = TaskEnding::Done;
};

}  // namespace game
