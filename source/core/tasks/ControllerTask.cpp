#include "core/tasks/ControllerTask.h"

#include "core/tasks/TaskFactory.h"
#include "engine/routine/Clock.h"

namespace game {

ControllerTask::ControllerTask() : m_taskFactory(TaskFactory::OfApplication()) {}

void ControllerTask::InvokeStarting() {
    m_state = TaskState::Started;
    m_starting.Invoke();
}

TaskPtr ControllerTask::Start(float timeout) {
    m_timeout = timeout;
    m_startTime = Clock::RealTime();
    InvokeStarting();
    const auto self = Self(this);
    m_taskFactory->FromEnumerableAction([self] { return self->Controller(); })
        ->Start([self](TaskEnding ending) { self->InvokeDone(ending); }, timeout);
    return self;
}

TaskEnding ControllerTask::Handle() {
    // A routine task knows when to give up on work that would need later frames.
    const TaskEnding ending =
        m_taskFactory->FromEnumerableAction([this] { return Controller(); })->Handle();
    InvokeDone(ending);
    return ending;
}

}  // namespace game
