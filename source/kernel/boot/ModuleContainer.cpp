/*
 * Collects the modules on and below the kernel's object and takes each one from Available through
 * Initialising to Initialised or Failed. Init does this for a range of stages and Get for a single
 * class on demand; both go through Begin and Record, so that neither repeats the other's work.
 * Record lists the successful modules in the order in which they finished, and Start and Stop
 * follow that order. After Start, the non-blocking Init and both forms of Get also start the
 * modules they bring up.
 */
#include "kernel/boot/ModuleContainer.h"

#include <stdexcept>

#include "core/logging/CoreLogger.h"
#include "core/logging/ModuleLog.h"
#include "engine/device/Guard.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::GameApplication);

void LogNoInitializer(const std::string& module) {
    Log.Error("failed to retrieve initializer for module {}", module);
}

// The ending begins as Exception and stays so if Handle is cut short before it returns one.
TaskEnding RunNow(ITask& initializer, const std::string& module) {
    TaskEnding ending = TaskEnding::Exception;
    Guarded("initialising module " + module, [&] { ending = initializer.Handle(); });
    return ending;
}

}  // namespace

ModuleContainer::ModuleContainer(game::TaskFactory& taskFactory,
                                 Ref<IServiceResolver> serviceResolver)
    : _taskFactory(&taskFactory), _serviceResolver(std::move(serviceResolver)) {
    for (const Ref<IModule>& module : taskFactory.GetComponentsInChildren<IModule>()) {
        const Object& object = *module.As<Object>();
        // The key is the object's actual class, so a look-up by a base class or an interface finds
        // nothing. Two modules of one class couldn't be told apart, hence the exception.
        if (Find(typeid(object)))
            throw std::runtime_error("The kernel's object carries two modules of the class " +
                                     object.ClassName() + ".");
        // The list is filled here, before anything points into it: _modules and the handlers made
        // later hold pointers or references to its entries, which a later insertion could
        // invalidate.
        m_entries.push_back({typeid(object), object.ClassName(), module});
    }
}

ModuleContainer::Entry* ModuleContainer::Find(std::type_index type) {
    for (Entry& entry : m_entries)
        if (entry.type == type) return &entry;
    return nullptr;
}

std::vector<Ref<IModule>> ModuleContainer::Modules() const {
    std::vector<Ref<IModule>> modules;
    for (const Entry* entry : _modules) modules.push_back(entry->module);
    return modules;
}

// Asks for the initialiser; none when the module has none, or can't make it. From here on a look-up
// finds the module initialising, and doesn't begin a second time.
TaskPtr ModuleContainer::Begin(Entry& entry) {
    entry.state = State::Initialising;
    Guarded("initialising module " + entry.name,
            [&] { entry.initializer = entry.module->GetInitializer(*this); });
    if (!entry.initializer) Record(entry, false);
    return entry.initializer;
}

// Closes what Begin opened, and must run once per module, or _modules would list it twice. Failed
// is final: nothing here returns a module to Available, so later look-ups yield none.
void ModuleContainer::Record(Entry& entry, bool isOk) {
    entry.state = isOk ? State::Initialised : State::Failed;
    entry.initializer.reset();
    if (isOk) _modules.push_back(&entry);
}

void ModuleContainer::Init(int fromStage, int toStage) {
    Log.Debug("requested blocking initialization of modules stages {} to {}", fromStage, toStage);
    // The stages only select entries and don't sort them. If one call covers stages 1 and 2, a
    // module of stage 2 that was found first is initialised first; a caller who needs the lower
    // stage done earlier must make a call for each.
    for (Entry& entry : m_entries) {
        if (!entry.IsAvailable(fromStage, toStage)) continue;
        Log.Debug("located module {}", entry.name);
        const TaskPtr initializer = Begin(entry);
        if (!initializer) {
            LogNoInitializer(entry.name);
            continue;
        }
        const TaskEnding ending = RunNow(*initializer, entry.name);
        if (TaskEndingExtensions::IsOk(ending))
            Log.Debug("successfully initialized module {}", entry.name);
        else
            Log.Debug("failed to initalize module {}: {}", entry.name, EnumName(ending));
        Record(entry, TaskEndingExtensions::IsOk(ending));
    }
}

void ModuleContainer::Init(int fromStage, int toStage, Handler<> handler) {
    std::size_t available = 0;
    for (const Entry& entry : m_entries) available += entry.state == State::Available;
    Log.Debug(
        "requesgted non blocking initialization of modules stages {} to {}; total available: {}",
        fromStage, toStage, available);

    // Shared with the handlers, which run after this call has returned. The tasks are started only
    // after the loop, so the count is complete by then: with three tasks, the first to end logs 2
    // remaining.
    const auto pending = std::make_shared<int>(0);
    std::vector<TaskPtr> tasks;
    for (Entry& entry : m_entries) {
        if (!entry.IsAvailable(fromStage, toStage)) continue;
        const TaskPtr initializer = Begin(entry);
        if (!initializer) {
            LogNoInitializer(entry.name);
            continue;
        }
        tasks.push_back(initializer);
        ++*pending;
        Log.Debug("located module {} - starting init", entry.name);
        // Each module is recorded as its own task ends, not when the whole group does, so the
        // quick ones can already be fetched while others still run.
        initializer->Done().Add(this, [this, pending, &entry](TaskEnding ending) {
            --*pending;
            Log.Debug("{} module {} ({}); {} modules remaining",
                      TaskEndingExtensions::IsOk(ending) ? "successfully done with" : "failed with",
                      entry.name, EnumName(ending), *pending);
            Record(entry, TaskEndingExtensions::IsOk(ending));
            // The kernel waits only so long: this one comes after the others were started.
            if (_started && TaskEndingExtensions::IsOk(ending)) StartOne(entry);
        });
    }
    // The group's ending is dropped: the caller learns only that the work is over, while each
    // module's success is kept in its entry.
    _taskFactory->Parallelize(std::move(tasks))->Start([handler](TaskEnding) { handler(); }, -1);
}

void ModuleContainer::StartOne(Entry& entry) {
    // Marked before StartModule runs, so a nested call returns at once and a module whose start
    // throws isn't tried again. Such a module stays Initialised and can still be fetched.
    if (std::exchange(entry.started, true)) return;
    Log.Debug("starting module {}", entry.name);
    try {
        entry.module->StartModule();
    } catch (const std::exception& error) {
        Log.Error("failed to initialize module {}:{}", entry.name, error.what());
    }
}

void ModuleContainer::Start() {
    if (_started) {
        Log.Warning("Start called twice!");
        return;
    }
    // By index: starting one may ask for another, which then joins the list.
    for (std::size_t i = 0; i < _modules.size(); ++i) StartOne(*_modules[i]);
    // Set only after the loop, so that a module fetched meanwhile is left to the loop. With two
    // modules listed, a third that the first one asks for lands at index 2 and is started after
    // the second.
    _started = true;
}

void ModuleContainer::Stop() {
    if (!_started || _stopped) {
        Log.Warning("{}", _started ? "Stop called twice!" : "Stop called before Start!");
        return;
    }
    // Walks a copy, so changes to _modules during the loop don't disturb it. Each module is
    // stopped and terminated before the next is touched, in the order of initialisation, including
    // those whose start threw.
    for (const Ref<IModule>& module : Modules()) {
        Log.Debug("stopping and terminating module {}", module.As<Object>()->ClassName());
        module->StopModule();
        module->Terminate();
    }
    _stopped = true;
}

Ref<IModule> ModuleContainer::Get(const std::type_info& type) {
    Entry* entry = Find(type);
    if (!entry || entry->state == State::Failed) return nullptr;
    if (entry->state == State::Initialised) return entry->module;
    // Breaks circular requests: if A's initialiser asks for B and B's asks for A, B gets none
    // instead of starting A a second time.
    if (entry->state == State::Initialising) {
        Log.Error("module {} is initializing and cannot be retrieved at the moment", entry->name);
        return nullptr;
    }
    const TaskPtr initializer = Begin(*entry);
    if (!initializer) {
        Log.Debug("unable to retrieve initializer for module {} failed", entry->name);
        return nullptr;
    }
    // Runs the whole initialisation inside this call, so the caller gets a module that is ready
    // for use.
    const TaskEnding ending = RunNow(*initializer, entry->name);
    Record(*entry, TaskEndingExtensions::IsOk(ending));
    if (!TaskEndingExtensions::IsOk(ending)) {
        Log.Debug("failed to initialize module {}", entry->name);
        return nullptr;
    }
    Log.Debug("successfully initialized module {}", entry->name);
    if (_started) StartOne(*entry);
    return entry->module;
}

// Settled cases call the handler before this returns; otherwise it is called when the initialiser
// ends. Callers must be prepared for both.
void ModuleContainer::Get(const std::type_info& type, Handler<TaskEnding, Ref<IModule>> handler) {
    Entry* entry = Find(type);
    if (!entry || entry->state == State::Failed) return handler(TaskEnding::Cancelled, nullptr);
    if (entry->state == State::Initialised) return handler(TaskEnding::Done, entry->module);
    if (entry->state == State::Initialising) {
        // It asks for itself, and there is nothing to wait for yet.
        if (!entry->initializer) return handler(TaskEnding::Cancelled, nullptr);
        entry->initializer->Done().Add(
            [handler, module = entry->module](TaskEnding ending) { handler(ending, module); });
        return;
    }
    const TaskPtr initializer = Begin(*entry);
    if (!initializer) {
        Log.Debug("unable to retrieve initializer for module {} failed", entry->name);
        return handler(TaskEnding::Cancelled, nullptr);
    }
    initializer->Start(
        Handler<TaskEnding>(
            this, [this, entry, handler](TaskEnding ending) { Finish(*entry, ending, handler); }),
        -1);
}

void ModuleContainer::Finish(Entry& entry, TaskEnding ending,
                             const Handler<TaskEnding, Ref<IModule>>& handler) {
    // Recorded before the handler is called, so that a handler asking for the same module again
    // finds it Initialised.
    Record(entry, TaskEndingExtensions::IsOk(ending));
    if (!TaskEndingExtensions::IsOk(ending)) {
        Log.Debug("failed to initialize module {}", entry.name);
        return handler(ending, nullptr);
    }
    Log.Debug("successfully initialized module {}", entry.name);
    // The handler receives the module before StartModule has run, whereas the blocking Get starts
    // it before returning it.
    handler(TaskEnding::Done, entry.module);
    if (_started) StartOne(entry);
}

}  // namespace game
