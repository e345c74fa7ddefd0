#pragma once

#include "core/tasks/CoroutineFactory.h"
#include "core/tasks/CoroutineTask.h"
#include "core/tasks/ITaskFactory.h"

namespace game {

// Makes tasks whose routines run on its own scene object. The base of the kernel, the modules and
// the queue.
class TaskFactory : public CoroutineFactory, public virtual ITaskFactory {
public:
    void Describe(Fields& fields) override;

    TaskPtr FromPredicate(std::function<bool()> poller, std::string name) override;
    TaskPtr FromAsyncOperation(
        std::function<std::shared_ptr<Operation>()> operationFactory) override;
    TaskPtr FromAsyncOperation(std::shared_ptr<Operation> operation) override;
    TaskPtr NullTask() override;
    TaskPtr GetWaiter(float time, int frames) override;
    TaskPtr Serialize(std::vector<TaskPtr> tasks) override;
    TaskPtr Parallelize(std::vector<TaskPtr> tasks) override;
    TaskPtr FromEnumerableAction(RoutineFactory serialAction) override;
    TaskPtr FromEnumerableAction(ActionPtr serialAction) override;
    template <class T>
    TaskPtrOf<T> FromEnumerableAction(ActionPtrOf<T> serialAction) {
        auto task =
            std::make_shared<CoroutineTaskOf<T>>(Ref<ICoroutineFactory>(this), serialAction);
        task->SetExceptionHandling(exceptionHandling);
        return task;
    }

    // The application's own factory, which outlives all levels; the kernel enters itself.
    static Ref<ITaskFactory> OfApplication();
    static void SetOfApplication(Ref<ITaskFactory> factory);

    // For the routine tasks made here.
    ExceptionHandling exceptionHandling = ExceptionHandling::ReportAsError;
};

}  // namespace game
