/*
 * Keeps a list of pending tasks and one endless routine that takes them from the front, starts
 * each and waits for its ending. What is queued becomes a QueueTask in Add, under the lock that
 * Take, Count and the change of the current task share. Hiding the object breaks the routine off;
 * OnDisable notes whether it was running, and OnEnable then settles the interrupted task and
 * starts a new routine. HandleAll empties the same list without that routine.
 */
#include "core/tasks/TaskQueue.h"

#include <fmt/format.h>

#include <utility>

#include "core/logging/CoreLogger.h"
#include "engine/device/Guard.h"

namespace game {

// A routine task that keeps its time-out from queueing until Run starts it, and opens Controller
// to Run, which waits on it.
class TaskQueue::QueueTask : public CoroutineTask {
public:
    QueueTask(TaskQueue& queue, ActionPtr action, float timeout)
        : CoroutineTask(&queue, std::move(action)), RequestedTimeout(timeout), m_queue(&queue) {}

    void InvokeDone(TaskEnding ending) override {
        CoroutineTask::InvokeDone(ending);
        if (CoreLogger::Enabled)
            CoreLogger::LogInfo(m_queue->GetName(),
                                fmt::format("done with task {0}, result: {1}, time: {2}", Name(),
                                            EnumName(ending), static_cast<float>(DoneTime())));
    }
    using CoroutineTask::Controller;

    const float RequestedTimeout;

private:
    Ref<TaskQueue> m_queue;
};

void TaskQueue::Describe(Fields& fields) {
    TaskFactory::Describe(fields);
    fields("autoStart", autoStart);
}

void TaskQueue::OnEnable() {
    TaskFactory::OnEnable();
    // The flag is cleared as it is read, so a break leads to one restart, and a queue that wasn't
    // running is left alone.
    if (!std::exchange(m_isBrokenOff, false)) return;
    // Reports the ending of the task whose routine was broken off; one that had already ended
    // isn't reported twice.
    if (m_current && m_current->State() != TaskState::Done)
        m_current->InvokeDone(TaskEnding::Cancelled);
    StartRoutine(Run());
}

TaskPtr TaskQueue::Add(ActionPtr action, float timeout) {
    auto task = std::make_shared<QueueTask>(*this, std::move(action), timeout);
    const std::lock_guard guard(m_lock);
    m_pending.push_back(task);
    return task;
}

std::shared_ptr<TaskQueue::QueueTask> TaskQueue::Take() {
    // Run and HandleAll both take their tasks here; removal under the lock hands each task out
    // once.
    const std::lock_guard guard(m_lock);
    if (m_pending.empty()) return nullptr;
    auto next = std::move(m_pending.front());
    m_pending.pop_front();
    return next;
}

void TaskQueue::SetCurrent(std::shared_ptr<QueueTask> task) {
    const std::lock_guard guard(m_lock);
    m_current.swap(task);  // the ended one goes after the lock, with all that it holds
}

TaskPtr TaskQueue::Enqueue(PlainAction action, std::string name) {
    return Enqueue([action = std::move(action)] { return EnumerableAction::WrapAction(action); },
                   std::move(name));
}

TaskPtr TaskQueue::Enqueue(RoutineFactory enumerableAction, std::string name) {
    return Enqueue(EnumerableAction::Create(std::move(enumerableAction), 1, std::move(name)));
}

TaskPtr TaskQueue::Enqueue(ActionPtr enumerableAction) {
    return Add(std::move(enumerableAction), -1);
}

TaskPtr TaskQueue::Parallelize(std::function<bool()> poller, float timeout, std::string name) {
    return Add(EnumerableAction::Create(
                   [poller = std::move(poller)] { return CoroutineFactory::Wait(poller); },
                   EnumerableAction::UnknownIterations, std::move(name)),
               timeout);
}

TaskPtr TaskQueue::FromPredicate(std::function<bool()> poller, std::string name) {
    return Parallelize(std::move(poller), -1, std::move(name));
}

int TaskQueue::Count() const {
    const std::lock_guard guard(m_lock);
    return static_cast<int>(m_pending.size()) + (m_current ? 1 : 0);
}

void TaskQueue::Start() {
    if (autoStart) ManualStart();
}

void TaskQueue::ManualStart() {
    // Two of these routines would share m_current and overwrite each other's running task.
    if (m_running) {
        CoreLogger::LogNotice(GetName(),
                              "TaskQueue.ManualStart called when queue already handling!");
        return;
    }
    StartRoutine(Run());
}

// Take is asked again after each task, so tasks queued by a handled one run too. Neither m_active
// nor the current task is looked at.
void TaskQueue::HandleAll() {
    while (const auto task = Take()) Guarded("running a queued task", [&] { task->Handle(); });
    m_queueEmpty.Invoke();
}

Routine TaskQueue::Run() {
    m_running = true;  // not before: on a hidden object it doesn't start
    while (true) {
        // Checked only between tasks, so switching off lets the running one finish.
        if (!m_active) {
            co_yield NextFrame;
            continue;
        }
        SetCurrent(Take());
        if (!m_current) {
            m_queueEmpty.Invoke();
            co_yield NextFrame;
            continue;
        }
        if (CoreLogger::Enabled)
            CoreLogger::LogInfo(GetName(), fmt::format("starting task...{0}", m_current->Name()));
        m_current->Start(m_current->RequestedTimeout);
        // Waiting for its routine rather than for a frame: the next task starts in the same frame,
        // whichever of the two routines is due first.
        while (m_current->State() != TaskState::Done) co_yield Ended(m_current->Controller());
        // Let go before m_active is checked again, so that a paused queue no longer counts the
        // ended task.
        SetCurrent(nullptr);
    }
}

}  // namespace game
