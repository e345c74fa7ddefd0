#pragma once

#include <memory>

#include "core/Namespace.h"

namespace game {

// Refers to an object without keeping it alive. Scene objects and services have Ref for this.
template <class T>
class WeakReference {
public:
    explicit WeakReference(const std::shared_ptr<T>& target = nullptr) : m_target(target) {}

    // None once the object has gone.
    std::shared_ptr<T> Target() const { return m_target.lock(); }
    void SetTarget(const std::shared_ptr<T>& target) { m_target = target; }

private:
    std::weak_ptr<T> m_target;
};

}  // namespace game
