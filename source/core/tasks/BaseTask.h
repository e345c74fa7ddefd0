#pragma once

#include "core/tasks/ITask.h"

namespace game {

// What all tasks have in common. A subclass says how the work is started, cancelled and run at
// once, and reports its end with InvokeDone.
class BaseTask : public virtual ITask {
public:
    // The task has ended. Only the first call is reported.
    virtual void InvokeDone(TaskEnding ending);

    using ITask::Cancel;
    using ITask::Start;
    TaskPtr Start(Handler<TaskEnding> resultHandler, float timeout) override;
    void Cancel(Handler<TaskEnding> resultHandler) override;

    TaskState State() const override { return m_state; }
    Event<TaskEnding>& Done() override { return m_done; }
    double StartTime() const override { return m_startTime; }
    const std::string& Name() const override { return m_name; }
    void SetName(std::string name) override { m_name = std::move(name); }
    float Progress() const override { return m_progress; }

protected:
    // Calls the handlers and lets go of them.
    void RaiseDone(TaskEnding ending);
    // This very task, for a routine that works for it.
    template <class T>
    static std::shared_ptr<T> Self(T* task) {
        return {task->shared_from_this(), task};
    }

    TaskState m_state = TaskState::Ready;
    double m_startTime = 0;
    std::string m_name;
    float m_progress = 0;

private:
    Event<TaskEnding> m_done;
};

}  // namespace game
