/*
 * Keeps weak references to callables and calls those still alive in the order they were added,
 * dropping the dead ones at the start of each Invoke.
 */
#pragma once

#include <fmt/format.h>

#include <memory>
#include <stdexcept>
#include <type_traits>
#include <vector>

#include "core/collections/WeakReference.h"
#include "core/logging/CoreLogger.h"
#include "engine/object/Types.h"

namespace game {

// Callbacks that their subscribers keep alive: one that has gone is not called any more.
template <class T>
class WeakDelegateEvent {
public:
    WeakDelegateEvent() {
        if (!std::is_invocable_v<T&>)
            throw std::logic_error(NameOf<T>() + " is not a delegate type");
    }

    void Add(const std::shared_ptr<T>& callback) { _callbacks.emplace_back(callback); }
    void Remove(const std::shared_ptr<T>& callback) {
        std::erase_if(_callbacks, [&](const auto& one) { return one.Target() == callback; });
    }
    void Invoke() {
        // An expired reference yields a null target, so removing null clears out all of them.
        Remove(nullptr);
        // The callbacks may Add or Remove while the copy is walked; what they add waits for the
        // next Invoke.
        const std::vector<WeakReference<T>> snapshot = _callbacks;
        for (const WeakReference<T>& one : snapshot) {
            const auto callback = one.Target();
            if (!callback) continue;
            CoreLogger::LogInfo(fmt::format("calling delegate {}", NameOf<T>()));
            if constexpr (std::is_invocable_v<T&>) (*callback)();
        }
    }

private:
    std::vector<WeakReference<T>> _callbacks;
};

}  // namespace game
