#pragma once

#include <any>
#include <functional>
#include <vector>

#include "engine/device/Guard.h"
#include "engine/object/Event.h"
#include "engine/object/Object.h"

namespace engine {

// What a signal carried, for the commands bound to it: each value is found by its type.
using Payload = std::vector<std::any>;

// The base of all signals: commands can be bound to any of them.
class SignalBase : public Object {
public:
    using CommandRunner = std::function<void(Payload payload)>;
    // The hook of a context's command binder, one for each: it runs after the listeners.
    void AddCommandRunner(const void* binder, CommandRunner runner) {
        RemoveCommandRunner(binder);
        m_runners.emplace_back(binder, std::move(runner));
    }
    void RemoveCommandRunner(const void* binder) {
        std::erase_if(m_runners, [&](const auto& runner) { return runner.first == binder; });
    }

protected:
    bool HasCommands() const { return !m_runners.empty(); }
    void RunCommands(const Payload& payload) {
        const auto runners = m_runners;  // the commands may change the bindings
        for (const auto& runner : runners)
            Guarded("running the commands of a signal", [&] { runner.second(payload); });
    }

private:
    std::vector<std::pair<const void*, CommandRunner>> m_runners;
};

// A typed message between parts that don't know each other. A signal is a class of its own:
// class MatchEndSignal : public Signal<int> {};
// Dispatching is synchronous: the listeners in the order in which they were added, then those that
// asked for one dispatch only, then the commands.
template <class... A>
class Signal : public SignalBase {
public:
    void AddListener(Handler<A...> listener) { m_listeners.Add(std::move(listener)); }
    template <class T, class F>
    void AddListener(T* owner, F&& operation) {
        m_listeners.Add(owner, std::forward<F>(operation));
    }
    void RemoveListener(const Handler<A...>& listener) {
        m_listeners.Remove(listener);
        m_once.Remove(listener);
    }
    template <class T, class F>
    void RemoveListener(T* owner, F&& operation) {
        RemoveListener(Handler<A...>(owner, std::forward<F>(operation)));
    }
    void AddOnce(Handler<A...> listener) { m_once.Add(std::move(listener)); }
    template <class T, class F>
    void AddOnce(T* owner, F&& operation) {
        m_once.Add(owner, std::forward<F>(operation));
    }

    void Dispatch(A... arguments) {
        const Ref<SignalBase> self = this;
        m_listeners.Invoke(arguments...);
        if (!self) return;
        const Event<A...> once = std::exchange(m_once, {});
        once.Invoke(arguments...);
        if (self && HasCommands()) RunCommands({std::any(std::decay_t<A>(arguments))...});
    }

private:
    Event<A...> m_listeners;
    Event<A...> m_once;
};

}  // namespace engine
