#pragma once

#include <memory>

#include "core/tasks/ITask.h"
#include "engine/routine/Operation.h"

namespace game {

class Progress {
public:
    // How far an operation of the engine is, whenever it is asked.
    class AsyncOperationProgress : public IProgress {
    public:
        explicit AsyncOperationProgress(std::shared_ptr<Operation> operation)
            : _operation(std::move(operation)) {}
        float Progress() const override { return _operation->Progress(); }

    private:
        std::shared_ptr<Operation> _operation;
    };

    static std::shared_ptr<IProgress> FromAsyncOperation(std::shared_ptr<Operation> operation) {
        return std::make_shared<AsyncOperationProgress>(std::move(operation));
    }
};

}  // namespace game
