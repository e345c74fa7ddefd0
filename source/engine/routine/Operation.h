#pragma once

#include <memory>

namespace engine {

// Something that the engine does over several frames: a level load, a resource load, a request. A
// routine can wait for its end. Operations are held by shared pointers.
class Operation : public std::enable_shared_from_this<Operation> {
public:
    virtual ~Operation() = default;
    virtual bool IsDone() const = 0;
    // 0 to 1.
    virtual float Progress() const { return IsDone() ? 1.0f : 0.0f; }
};

}  // namespace engine
