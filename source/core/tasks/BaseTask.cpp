/*
 * Reports a task's end to its handlers, once at most through InvokeDone, and takes on handlers
 * that come with a start or cancel request.
 */
#include "core/tasks/BaseTask.h"

#include <utility>

namespace game {

void BaseTask::InvokeDone(TaskEnding ending) {
    if (m_state == TaskState::Done) return;
    // Set before the handlers run, so that they see Done and an InvokeDone from one of them
    // returns at once.
    m_state = TaskState::Done;
    RaiseDone(ending);
}

void BaseTask::RaiseDone(TaskEnding ending) {
    // Handlers often hold tasks, this one too.
    const Event<TaskEnding> handlers = std::exchange(m_done, {});
    handlers.Invoke(ending);
}

TaskPtr BaseTask::Start(Handler<TaskEnding> resultHandler, float timeout) {
    m_done.Add(std::move(resultHandler));
    return Start(timeout);
}

void BaseTask::Cancel(Handler<TaskEnding> resultHandler) {
    m_done.Add(std::move(resultHandler));
    Cancel();
}

}  // namespace game
