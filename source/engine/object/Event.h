#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/device/Guard.h"
#include "engine/object/Handler.h"

namespace engine {

// Something that others can listen to. Listeners are called in the order in which they were added,
// over a snapshot: they may add and remove listeners, raise the event again or destroy themselves
// in the middle. An error in one is logged, and the next one runs.
template <class... A>
class Event {
public:
    void Add(Handler<A...> handler) {
        auto changed = Changed();
        // Those whose owners have gone leave on this occasion.
        std::erase_if(*changed, [](const Handler<A...>& old) { return !old; });
        changed->push_back(std::move(handler));
        m_handlers = std::move(changed);
    }
    template <class T, class F>
    void Add(T* owner, F&& operation) {
        Add(Handler<A...>(owner, std::forward<F>(operation)));
    }

    // Takes off the one added last of several equal ones; an unknown one changes nothing.
    void Remove(const Handler<A...>& handler) {
        if (!m_handlers) return;
        const auto found = std::find(m_handlers->rbegin(), m_handlers->rend(), handler);
        if (found == m_handlers->rend()) return;
        const auto index = m_handlers->rend() - found - 1;
        auto changed = Changed();
        changed->erase(changed->begin() + index);
        m_handlers = std::move(changed);
    }
    template <class T, class F>
    void Remove(T* owner, F&& operation) {
        Remove(Handler<A...>(owner, std::forward<F>(operation)));
    }
    void RemoveAllOf(const Object* owner) {
        auto changed = Changed();
        std::erase_if(*changed, [&](const Handler<A...>& old) { return old.IsOwnedBy(owner); });
        m_handlers = std::move(changed);
    }
    void Clear() { m_handlers.reset(); }

    bool HasListeners() const {
        return m_handlers && std::any_of(m_handlers->begin(), m_handlers->end(),
                                         [](const Handler<A...>& handler) { return !!handler; });
    }

    void Invoke(A... arguments) const {
        const auto snapshot = m_handlers;
        if (!snapshot) return;
        for (const Handler<A...>& handler : *snapshot)
            Guarded("calling a listener", [&] { handler(arguments...); });
    }

private:
    using Handlers = std::vector<Handler<A...>>;

    std::shared_ptr<Handlers> Changed() const {
        return m_handlers ? std::make_shared<Handlers>(*m_handlers) : std::make_shared<Handlers>();
    }

    std::shared_ptr<const Handlers> m_handlers;
};

}  // namespace engine
