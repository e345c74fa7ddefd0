#pragma once

#include <deque>
#include <mutex>

#include "core/tasks/ITaskQueue.h"
#include "core/tasks/TaskFactory.h"

namespace game {

// Runs queued tasks one at a time, each with its own time-out. The next one starts in the step in
// which the last one ended, however it did. Its FromPredicate and NullTask queue their tasks.
class TaskQueue : public TaskFactory, public ITaskQueue {
public:
    void Describe(Fields& fields) override;
    // Goes on with the next task after its object was hidden, which cancelled the one that ran.
    void OnEnable() override;
    void OnDisable() override { m_isBrokenOff = m_running; }
    void OnFirstFrame() override { Start(); }

    bool Active() const override { return m_active; }
    void SetActive(bool active) override { m_active = active; }
    // Does what ManualStart does, unless autoStart is off. It also happens before the first frame.
    void Start() override;
    virtual void ManualStart();
    void HandleAll() override;

    TaskPtr Enqueue(PlainAction action, std::string name) override;
    TaskPtr Enqueue(RoutineFactory enumerableAction, std::string name) override;
    TaskPtr Enqueue(ActionPtr enumerableAction) override;
    using TaskFactory::Parallelize;
    TaskPtr Parallelize(std::function<bool()> poller, float timeout, std::string name) override;
    TaskPtr FromPredicate(std::function<bool()> poller, std::string name) override;
    int Count() const override;
    Event<>& QueueEmpty() override { return m_queueEmpty; }

    bool autoStart = true;

private:
    class QueueTask;

    TaskPtr Add(ActionPtr action, float timeout);
    std::shared_ptr<QueueTask> Take();
    void SetCurrent(std::shared_ptr<QueueTask> task);
    Routine Run();

    mutable std::mutex m_lock;  // for the pending tasks and the reading of the current one
    std::deque<std::shared_ptr<QueueTask>> m_pending;
    std::shared_ptr<QueueTask> m_current;
    Event<> m_queueEmpty;
    bool m_active = true;
    bool m_running = false;
    bool m_isBrokenOff = false;  // since the object is hidden
};

}  // namespace game
