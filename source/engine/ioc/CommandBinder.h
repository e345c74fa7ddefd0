#pragma once

#include <map>
#include <memory>
#include <typeindex>
#include <vector>

#include "engine/ioc/Command.h"
#include "engine/object/Types.h"

namespace engine {

class Context;
class CommandSequence;

// The commands of one signal, in the order in which they run.
class CommandBinding {
public:
    template <class T>
    CommandBinding& To() {
        static_assert(std::is_base_of_v<Command, T> && std::is_default_constructible_v<T>);
        m_commands.push_back(&Types::Add<T>());
        return *this;
    }
    // Each command is made and started when the one before has ended.
    CommandBinding& InSequence() {
        m_inSequence = true;
        return *this;
    }
    // The first dispatch is the last.
    CommandBinding& Once() {
        m_once = true;
        return *this;
    }

    const std::vector<const TypeFacts*>& GetCommands() const { return m_commands; }
    bool IsInSequence() const { return m_inSequence; }
    bool IsOnce() const { return m_once; }

private:
    friend class CommandBinder;
    friend class CommandSequence;
    std::vector<const TypeFacts*> m_commands;
    bool m_inSequence = false;
    bool m_once = false;
};

// Binds commands to signals. A signal without a binding visible from the context becomes a
// singleton of that context first.
class CommandBinder {
public:
    explicit CommandBinder(Context& context) : m_context(context) {}
    ~CommandBinder();

    template <class S>
    CommandBinding& Bind() {
        return Bind(Types::Add<S>());
    }
    template <class S>
    CommandBinding* GetBinding() const {
        return GetBinding(typeid(S));
    }
    CommandBinding* GetBinding(std::type_index signal) const {
        const auto found = m_bindings.find(signal);
        return found == m_bindings.end() ? nullptr : found->second.get();
    }
    template <class S>
    void Unbind() {
        m_bindings.erase(typeid(S));
    }

private:
    friend class CommandSequence;

    CommandBinding& Bind(const TypeFacts& signal);
    void Run(std::type_index signal, Payload payload);

    Context& m_context;
    std::map<std::type_index, std::shared_ptr<CommandBinding>> m_bindings;
    std::vector<std::shared_ptr<CommandSequence>> m_running;
    std::vector<Ref<SignalBase>> m_signals;
};

}  // namespace engine
