#pragma once

#include "core/tasks/BaseTask.h"
#include "core/tasks/ICoroutineFactory.h"

namespace game {

// Waits so many seconds of game time, then so many frames. It can't be cancelled and has no
// time-out.
class WaitTask : public BaseTask {
public:
    WaitTask(Ref<ICoroutineFactory> coroutineFactory, float time, int frames)
        : m_coroutineFactory(std::move(coroutineFactory)), m_time(time), m_frames(frames) {}

    using BaseTask::Cancel;
    using BaseTask::Start;
    TaskPtr Start(float timeout) override;
    void Cancel() override {}
    TaskEnding Handle() override;
    float Progress() const override;

private:
    static Routine Run(std::shared_ptr<WaitTask> task);

    Ref<ICoroutineFactory> m_coroutineFactory;
    float m_time;
    int m_frames;
};

}  // namespace game
