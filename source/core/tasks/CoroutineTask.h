#pragma once

#include <exception>
#include <limits>

#include "core/tasks/BaseTask.h"
#include "core/tasks/ICoroutineFactory.h"

namespace game {

// What becomes of an error that a task's routine raises: the task ends with Exception and the error
// is logged as such or as a notice, or it leaves the step and the task never ends.
enum class ExceptionHandling { ReportAsError = 0, Ignore = 1, Raise = 2 };

// The task that runs a routine action on a routine host. Time-out and cancellation are noticed when
// the routine's present wait is over and it has run one more step; if that was its last one, the
// task still ends Done.
class CoroutineTask : public BaseTask {
public:
    CoroutineTask() { m_name = "[Unknown]"; }
    CoroutineTask(Ref<ICoroutineFactory> coroutineFactory, ActionPtr serialAction) {
        Init(std::move(coroutineFactory), std::move(serialAction));
    }
    void Init(Ref<ICoroutineFactory> coroutineFactory, ActionPtr serialAction);
    void SetExceptionHandling(ExceptionHandling handling) { m_exceptionHandling = handling; }

    void InvokeDone(TaskEnding ending) override;
    using BaseTask::Cancel;
    using BaseTask::Start;
    // A time-out of 0 or less is none.
    TaskPtr Start(float timeout) override;
    void Cancel() override { m_cancelRequested = true; }
    // Runs a routine of its own, reports nothing and lets errors through.
    TaskEnding Handle() override;
    // In seconds. A routine that asks for something of a later frame would go on for ever: within
    // the call no frame comes.
    static inline double LongestHandle = 10;

    float Progress() const override;
    double DoneTime() const { return m_doneTime; }
    double WorkTime() const { return m_doneTime - m_startTime; }
    std::string ToString() const;

protected:
    // The routine that steps the action's routine, while the task runs.
    RoutineHandle Controller() const { return m_controller; }

private:
    static Routine Control(std::shared_ptr<CoroutineTask> task);
    bool Step(Routine& work);
    bool MayGoOn();
    void ReportError(bool inFirstStep);

    Ref<ICoroutineFactory> m_coroutineFactory;
    ActionPtr m_action;
    ExceptionHandling m_exceptionHandling = ExceptionHandling::ReportAsError;
    RoutineHandle m_controller;
    std::exception_ptr m_raised;  // in the first step, for the caller of Start
    int m_iterations = 0;
    double m_doneTime = 0;
    double m_deadline = std::numeric_limits<double>::infinity();  // of game time
    bool m_cancelRequested = false;
};

// One with a result. Subclasses set it and call InvokeResultSet.
template <class T>
class CoroutineTaskOf : public CoroutineTask, public ITaskOf<T> {
public:
    using CoroutineTask::CoroutineTask;
    const T& Result() const override { return m_result; }
    Event<const T&>& ResultSet() override { return m_resultSet; }
    void InvokeResultSet() { m_resultSet.Invoke(m_result); }

protected:
    T m_result{};

private:
    Event<const T&> m_resultSet;
};

}  // namespace game
