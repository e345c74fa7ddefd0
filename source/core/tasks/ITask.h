#pragma once

#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/object/Event.h"

namespace game {

enum class TaskState { Ready = 0, Started = 1, Paused = 2, Done = 3 };
enum class TaskEnding { Cancelled = 0, Timeout = 1, Done = 2, Exception = 3 };

class TaskStateExtensions {
public:
    static constexpr bool IsRunning(TaskState state) {
        return state == TaskState::Started || state == TaskState::Paused;
    }
    static constexpr bool IsDone(TaskState state) { return state == TaskState::Done; }
};

class TaskEndingExtensions {
public:
    static constexpr bool IsOk(TaskEnding ending) { return ending == TaskEnding::Done; }
};

class IProgress {
public:
    virtual ~IProgress() = default;
    // 0 to 1.
    virtual float Progress() const = 0;
};

class ITask;
using TaskPtr = std::shared_ptr<ITask>;

// A unit of asynchronous work. It is started once, with a time-out in seconds, and reports its one
// ending through Done. Tasks are made with std::make_shared; one that is running keeps itself
// alive.
class ITask : public virtual IProgress, public std::enable_shared_from_this<ITask> {
public:
    virtual TaskState State() const = 0;
    // Both give the task itself. The handler is added to Done first.
    virtual TaskPtr Start(Handler<TaskEnding> resultHandler, float timeout) = 0;
    virtual TaskPtr Start(float timeout) = 0;
    virtual Event<TaskEnding>& Done() = 0;
    virtual void Cancel() = 0;
    virtual void Cancel(Handler<TaskEnding> resultHandler) = 0;
    // Runs the work to its end inside the call, ignoring every wait.
    virtual TaskEnding Handle() = 0;
    virtual double StartTime() const = 0;
    virtual const std::string& Name() const = 0;
    virtual void SetName(std::string name) = 0;
};

// A task with a result.
template <class T>
class ITaskOf : public virtual ITask {
public:
    virtual const T& Result() const = 0;
    virtual Event<const T&>& ResultSet() = 0;
};
template <class T>
using TaskPtrOf = std::shared_ptr<ITaskOf<T>>;

}  // namespace game
