/*
 * Turns a dispatched signal into running commands. Bind hangs a runner on the signal's instance;
 * each dispatch then arrives in CommandBinder::Run, which builds a CommandSequence from a copy of
 * the binding's commands and the payload. m_running owns that sequence until its last command has
 * ended, so retained commands can finish long after the dispatch.
 */
#include "engine/ioc/CommandBinder.h"

#include "engine/device/Guard.h"
#include "engine/ioc/Context.h"
#include "engine/object/World.h"

namespace engine {

// One dispatch on its way: it makes and starts the commands, and keeps those that are retained.
class CommandSequence : public std::enable_shared_from_this<CommandSequence> {
public:
    CommandSequence(CommandBinder& binder, const CommandBinding& binding, Payload payload)
        : m_binder(binder),
          m_commands(binding.m_commands),
          m_inSequence(binding.m_inSequence),
          m_payload(std::move(payload)) {}

    // Goes on from m_next, so End can call it again to resume. With three commands side by side
    // and the first retained, all three start and m_held keeps one; in sequence the loop leaves
    // with m_next at 1.
    void Run() {
        while (m_next < m_commands.size()) {
            const bool ended = Start(*m_commands[m_next++]);
            if (m_inSequence && !ended) return;
        }
        if (m_held.empty()) Finish();
    }

private:
    // True when the command has ended.
    bool Start(const TypeFacts& type) {
        Owned<Command> command(dynamic_cast<Command*>(type.make()));
        Command& started = *command;
        m_held.push_back(std::move(command));
        started.m_executing = true;
        // A command that fails in the middle must not hold the others back for ever.
        bool completed = false;
        Guarded("executing " + type.name, [&] {
            m_binder.m_context.Inject(started, &m_payload);
            started.Execute();
            completed = true;
        });
        started.m_executing = false;
        // A Release during Execute has only set m_released, so such a command counts as ended here
        // and needs no handler.
        if (completed && started.m_retained && !started.m_released) {
            const std::weak_ptr<CommandSequence> self = weak_from_this();
            // Weak, because the sequence owns the command that stores this handler: a shared
            // pointer would keep both alive in a circle.
            started.m_onEnd = [self, &started] {
                if (const auto sequence = self.lock()) sequence->End(started);
            };
            return false;
        }
        Drop(started);
        return true;
    }

    void End(Command& command) {
        // Finish may drop the owner in m_running; this keeps the sequence alive until End returns.
        const auto self = shared_from_this();
        Drop(command);
        if (m_inSequence)
            Run();
        else if (m_held.empty() && m_next == m_commands.size())
            Finish();
    }

    void Drop(Command& command) {
        // A failure skips whatever hasn't started: when the second of four fails, m_next jumps
        // from 2 to 4. Retained commands already under way are still waited for.
        if (command.m_failed) m_next = m_commands.size();
        const auto held = std::find_if(m_held.begin(), m_held.end(),
                                       [&](const auto& one) { return one.get() == &command; });
        // It may be in the middle of its own Release: it goes when the frame is over.
        World::FreeLater(std::move(*held));
        m_held.erase(held);
    }

    void Finish() {
        std::erase_if(m_binder.m_running, [&](const auto& one) { return one.get() == this; });
    }

    CommandBinder& m_binder;
    std::vector<const TypeFacts*> m_commands;
    bool m_inSequence;
    Payload m_payload;
    std::size_t m_next = 0;
    std::vector<Owned<Command>> m_held;
};

// The runners hold a plain pointer to this binder, so they must go with it. A context ends its
// singletons first, so a signal may be gone by now.
CommandBinder::~CommandBinder() {
    for (const Ref<SignalBase>& signal : m_signals)
        if (signal) signal->RemoveCommandRunner(this);
}

CommandBinding& CommandBinder::Bind(const TypeFacts& signal) {
    auto& binding = m_bindings[signal.type];
    if (binding) return *binding;
    binding = std::make_shared<CommandBinding>();
    InjectionBinder& injections = m_context.Injections();
    if (!injections.Find(signal.type)) injections.Bind(signal.type, &signal).ToSingleton();
    const Ref<SignalBase> instance =
        injections.GetInstance(signal.type, signal.name).As<SignalBase>();
    if (!instance) throw BinderError(signal.name + " is no signal, so no command can follow it.");
    // The binding is looked up by type at each dispatch, so after Unbind the runner finds nothing
    // and does nothing.
    instance->AddCommandRunner(
        this, [this, type = signal.type](Payload payload) { Run(type, std::move(payload)); });
    m_signals.push_back(instance);
    return *binding;
}

void CommandBinder::Run(std::type_index signal, Payload payload) {
    const auto found = m_bindings.find(signal);
    if (found == m_bindings.end()) return;
    const std::shared_ptr<CommandBinding> binding = found->second;
    // Erased before the commands start, so a dispatch from one of them can't run it again; the
    // shared pointer keeps it for this run.
    if (binding->m_once) m_bindings.erase(found);
    const auto sequence = std::make_shared<CommandSequence>(*this, *binding, std::move(payload));
    m_running.push_back(sequence);
    sequence->Run();
}

}  // namespace engine
