/*
 * Plays a list of tasks through one controlling routine, which Start hands to the coroutine
 * factory and Handle steps by hand. The routine starts a member, waits for its ending and asks at
 * each wait whether the sequence was cancelled or ran out of time. Cancelling only sets a flag,
 * which takes effect at the next such wait.
 */
#include "core/tasks/SerializedTask.h"

#include "engine/routine/Clock.h"

namespace game {

TaskPtr SerializedTask::Start(float timeout) {
    m_startTime = Clock::RealTime();
    if (timeout > 0) m_deadline = m_startTime + timeout;
    const auto self = Self(this);
    m_coroutineFactory->StartCoroutine([self] { return Control(self); });
    return self;
}

Routine SerializedTask::Control(std::shared_ptr<SerializedTask> task) {
    task->m_state = TaskState::Started;
    for (const TaskPtr& member : task->m_tasks) {
        const auto hasEnded = std::make_shared<bool>(false);
        member->Start([hasEnded](TaskEnding) { *hasEnded = true; }, -1);
        while (!*hasEnded) {
            if (task->IsInterrupted()) {
                member->Cancel();
                task->InvokeDone(task->m_ending);
                co_return;
            }
            co_yield NextFrame;
        }
        co_yield NextFrame;
    }
    task->InvokeDone(TaskEnding::Done);
}

// A cancel request wins over a passed deadline when both hold.
bool SerializedTask::IsInterrupted() {
    if (m_cancelRequested)
        m_ending = TaskEnding::Cancelled;
    else if (Clock::RealTime() > m_deadline)
        m_ending = TaskEnding::Timeout;
    return m_ending != TaskEnding::Done;
}

void SerializedTask::InvokeDone(TaskEnding ending) {
    if (m_state == TaskState::Done) return;
    RaiseDone(ending);
    m_state = TaskState::Done;
}

TaskEnding SerializedTask::Handle() {
    // A deadline in the infinite past interrupts at the first wait, so a member gets through only
    // by ending inside its Start.
    m_deadline = -std::numeric_limits<double>::infinity();
    Routine controller = Control(Self(this));
    while (controller.Step()) {
    }
    return m_ending;
}

}  // namespace game
