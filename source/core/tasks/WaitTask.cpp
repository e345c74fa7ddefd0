/*
 * Ends after a wait that its routine does first in seconds and then in frames, or at once in
 * Handle, which skips both.
 */
#include "core/tasks/WaitTask.h"

#include <algorithm>

#include "engine/routine/Clock.h"

namespace game {

TaskPtr WaitTask::Start(float) {
    m_state = TaskState::Started;
    m_startTime = Clock::RealTime();
    const auto self = Self(this);
    m_coroutineFactory->StartCoroutine([self] { return Run(self); });
    return self;
}

Routine WaitTask::Run(std::shared_ptr<WaitTask> task) {
    if (task->m_time > 0) co_yield Seconds(task->m_time);
    for (int i = 0; i < task->m_frames; ++i) co_yield NextFrame;
    task->InvokeDone(TaskEnding::Done);
}

TaskEnding WaitTask::Handle() {
    m_state = TaskState::Started;
    InvokeDone(TaskEnding::Done);
    return TaskEnding::Done;
}

float WaitTask::Progress() const {
    if (m_time <= 0) return 1;
    // Counts the seconds alone: 3 of 4 gives 0.75, and the cap holds at 1 while the frames still
    // run.
    return std::min(1.0f, static_cast<float>((Clock::RealTime() - m_startTime) / m_time));
}

}  // namespace game
