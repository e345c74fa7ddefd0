#pragma once

#include <memory>
#include <optional>
#include <string>
#include <tuple>
#include <utility>

#include "engine/object/Event.h"

namespace engine {

// A result that comes later. Copies share one promise. It settles once, later attempts do nothing;
// a callback added to a settled promise runs at once.
template <class... T>
class Promise {
public:
    Promise() : m_state(std::make_shared<State>()) {}
    static Promise Resolved(T... values) {
        Promise promise;
        promise.Resolve(std::move(values)...);
        return promise;
    }

    void Resolve(T... values) const {
        if (IsSettled()) return;
        m_state->values.emplace(std::move(values)...);
        const auto state = m_state;
        const auto listeners = std::exchange(state->resolved, {});
        state->failed.Clear();
        std::apply([&](const T&... value) { listeners.Invoke(value...); }, *state->values);
    }
    void Fail(std::string reason) const {
        if (IsSettled()) return;
        m_state->reason = std::move(reason);
        const auto state = m_state;
        const auto listeners = std::exchange(state->failed, {});
        state->resolved.Clear();
        listeners.Invoke(*state->reason);
    }

    const Promise& Then(Handler<T...> handler) const {
        if (m_state->values)
            Guarded("calling back from a promise", [&] {
                std::apply([&](const T&... value) { handler(value...); }, *m_state->values);
            });
        else if (!m_state->reason)
            m_state->resolved.Add(std::move(handler));
        return *this;
    }
    template <class O, class F>
    const Promise& Then(O* owner, F&& operation) const {
        return Then(Handler<T...>(owner, std::forward<F>(operation)));
    }
    const Promise& OnFail(Handler<const std::string&> handler) const {
        if (m_state->reason)
            Guarded("calling back from a promise", [&] { handler(*m_state->reason); });
        else if (!m_state->values)
            m_state->failed.Add(std::move(handler));
        return *this;
    }
    template <class O, class F>
    const Promise& OnFail(O* owner, F&& operation) const {
        return OnFail(Handler<const std::string&>(owner, std::forward<F>(operation)));
    }

    bool IsResolved() const { return m_state->values.has_value(); }
    bool HasFailed() const { return m_state->reason.has_value(); }
    bool IsSettled() const { return IsResolved() || HasFailed(); }
    friend bool operator==(const Promise& a, const Promise& b) { return a.m_state == b.m_state; }

private:
    struct State {
        std::optional<std::tuple<T...>> values;
        std::optional<std::string> reason;
        Event<T...> resolved;
        Event<const std::string&> failed;
    };
    std::shared_ptr<State> m_state;
};

}  // namespace engine
