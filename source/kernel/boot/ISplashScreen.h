#pragma once

#include "core/tasks/ITaskQueue.h"

namespace game {

// Shows pictures for as long as its tasks run.
class ISplashScreen {
public:
    virtual ~ISplashScreen() = default;
    virtual ITaskQueue& Queue() = 0;
    virtual void ManualStart() = 0;
    // Once, when the queue is empty and the present picture has had its time.
    virtual Event<>& Done() = 0;
};

}  // namespace game
