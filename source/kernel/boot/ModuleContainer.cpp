#include "kernel/boot/ModuleContainer.h"

#include <fmt/format.h>

#include <stdexcept>

#include "core/logging/CoreLogger.h"
#include "core/logging/LoggerModules.h"
#include "engine/device/Guard.h"

namespace game {
namespace {

template <class... A>
void Debug(fmt::format_string<A...> text, A&&... values) {
    CoreLogger::LogDebug(LoggerModules::GameApplication,
                         fmt::format(text, std::forward<A>(values)...));
}

}  // namespace

ModuleContainer::ModuleContainer(game::TaskFactory& taskFactory,
                                 Ref<IServiceResolver> serviceResolver)
    : m_taskFactory(&taskFactory), m_serviceResolver(std::move(serviceResolver)) {
    for (const Ref<IModule>& module : taskFactory.GetComponentsInChildren<IModule>()) {
        const Object& object = *module.As<Object>();
        if (Find(typeid(object)))
            throw std::runtime_error("The kernel's object carries two modules of the class " +
                                     object.ClassName() + ".");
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
    for (const std::type_index type : m_modules)
        modules.push_back(const_cast<ModuleContainer*>(this)->Find(type)->module);
    return modules;
}

bool ModuleContainer::HasFailed(const std::type_info& type) const {
    const Entry* entry = const_cast<ModuleContainer*>(this)->Find(type);
    return entry && entry->state == State::Failed;
}

// From here on a look-up finds them initialising, and doesn't begin a second time.
std::vector<std::type_index> ModuleContainer::TakeUp(int fromStage, int toStage) {
    std::vector<std::type_index> taken;
    for (Entry& entry : m_entries) {
        const int stage = entry.module->Stage();
        if (entry.state != State::Available || stage < fromStage || stage > toStage) continue;
        entry.state = State::Initialising;
        taken.push_back(entry.type);
    }
    return taken;
}

void ModuleContainer::Record(std::type_index type, bool isOk) {
    Entry& entry = *Find(type);
    entry.state = isOk ? State::Initialised : State::Failed;
    entry.initializer.reset();
    if (isOk) m_modules.push_back(type);
}

void ModuleContainer::Init(int fromStage, int toStage) {
    Debug("requested blocking initialization of modules stages {} to {}", fromStage, toStage);
    for (const std::type_index type : TakeUp(fromStage, toStage)) {
        const std::string name = Find(type)->name;
        Debug("located module {}", name);
        const TaskPtr initializer = Find(type)->module->GetInitializer(*this);
        if (!initializer) {
            CoreLogger::LogError(LoggerModules::GameApplication,
                                 fmt::format("failed to retrieve initializer for module {}", name));
            Record(type, false);
            continue;
        }
        TaskEnding ending = TaskEnding::Exception;
        Guarded("initialising module " + name, [&] { ending = initializer->Handle(); });
        if (IsOk(ending))
            Debug("successfully initialized module {}", name);
        else
            Debug("failed to initalize module {}: {}", name, EnumName(ending));
        Record(type, IsOk(ending));
    }
}

void ModuleContainer::Init(int fromStage, int toStage, Handler<> handler) {
    std::size_t available = 0;
    for (const Entry& entry : m_entries) available += entry.state == State::Available;
    Debug("requesgted non blocking initialization of modules stages {} to {}; total available: {}",
          fromStage, toStage, available);

    const auto pending = std::make_shared<int>(0);
    std::vector<TaskPtr> tasks;
    for (const std::type_index type : TakeUp(fromStage, toStage)) {
        const std::string name = Find(type)->name;
        const TaskPtr initializer = Find(type)->module->GetInitializer(*this);
        if (!initializer) {
            CoreLogger::LogError(LoggerModules::GameApplication,
                                 fmt::format("failed to retrieve initializer for module {}", name));
            Record(type, false);
            continue;
        }
        Find(type)->initializer = initializer;
        tasks.push_back(initializer);
        ++*pending;
        Debug("located module {} - starting init", name);
        initializer->Done().Add(this, [this, pending, type, name](TaskEnding ending) {
            --*pending;
            if (IsOk(ending))
                Debug("successfully done with module {} ({}); {} modules remaining", name,
                      EnumName(ending), *pending);
            else
                Debug("failed with module {} ({}); {} modules remaining", name, EnumName(ending),
                      *pending);
            Record(type, IsOk(ending));
        });
    }
    m_taskFactory->Parallelize(std::move(tasks))->Start([handler](TaskEnding) { handler(); }, -1);
}

void ModuleContainer::StartOne(std::type_index type) {
    Entry& entry = *Find(type);
    if (std::exchange(entry.started, true)) return;
    Debug("starting module {}", entry.name);
    try {
        entry.module->StartModule();
    } catch (const std::exception& error) {
        CoreLogger::LogError(
            LoggerModules::GameApplication,
            fmt::format("failed to initialize module {}:{}", entry.name, error.what()));
    }
}

void ModuleContainer::Start() {
    if (m_started) {
        CoreLogger::LogWarning(LoggerModules::GameApplication, "Start called twice!");
        return;
    }
    // By index: starting one may ask for another, which then joins the list.
    for (std::size_t i = 0; i < m_modules.size(); ++i) StartOne(m_modules[i]);
    m_started = true;
}

void ModuleContainer::Stop() {
    if (!m_started || m_stopped) {
        CoreLogger::LogWarning(LoggerModules::GameApplication,
                               m_started ? "Stop called twice!" : "Stop called before Start!");
        return;
    }
    for (const Ref<IModule>& module : Modules()) {
        Debug("stopping and terminating module {}", module.As<Object>()->ClassName());
        module->StopModule();
        module->Terminate();
    }
    m_stopped = true;
}

Ref<IModule> ModuleContainer::Get(const std::type_info& type) {
    Entry* entry = Find(type);
    if (!entry || entry->state == State::Failed) return nullptr;
    if (entry->state == State::Initialised) return entry->module;
    const std::string name = entry->name;
    if (entry->state == State::Initialising) {
        CoreLogger::LogError(
            LoggerModules::GameApplication,
            fmt::format("module {} is initializing and cannot be retrieved at the moment", name));
        return nullptr;
    }
    entry->state = State::Initialising;
    const TaskPtr initializer = entry->module->GetInitializer(*this);
    if (!initializer) {
        Debug("unable to retrieve initializer for module {} failed", name);
        Record(type, false);
        return nullptr;
    }
    TaskEnding ending = TaskEnding::Exception;
    Guarded("initialising module " + name, [&] { ending = initializer->Handle(); });
    Record(type, IsOk(ending));
    if (!IsOk(ending)) {
        Debug("failed to initialize module {}", name);
        return nullptr;
    }
    Debug("successfully initialized module {}", name);
    if (m_started) StartOne(type);
    return Find(type)->module;
}

void ModuleContainer::Get(const std::type_info& type, Handler<TaskEnding, Ref<IModule>> handler) {
    Entry* entry = Find(type);
    if (!entry || entry->state == State::Failed) return handler(TaskEnding::Cancelled, nullptr);
    if (entry->state == State::Initialised) return handler(TaskEnding::Done, entry->module);
    const Ref<IModule> module = entry->module;
    if (entry->state == State::Initialising && entry->initializer) {
        entry->initializer->Done().Add(
            [handler, module](TaskEnding ending) { handler(ending, module); });
        return;
    }
    entry->state = State::Initialising;
    const TaskPtr initializer = module->GetInitializer(*this);
    if (!initializer) {
        Debug("unable to retrieve initializer for module {} failed", Find(type)->name);
        Record(type, false);
        return handler(TaskEnding::Cancelled, nullptr);
    }
    Find(type)->initializer = initializer;
    const std::type_index key = type;
    initializer->Start(
        Handler<TaskEnding>(
            this, [this, key, handler](TaskEnding ending) { Finish(key, ending, handler); }),
        -1);
}

void ModuleContainer::Finish(std::type_index type, TaskEnding ending,
                             const Handler<TaskEnding, Ref<IModule>>& handler) {
    Record(type, IsOk(ending));
    const Entry& entry = *Find(type);
    if (!IsOk(ending)) {
        Debug("failed to initialize module {}", entry.name);
        return handler(ending, nullptr);
    }
    Debug("successfully initialized module {}", entry.name);
    handler(TaskEnding::Done, entry.module);
    if (m_started) StartOne(type);
}

}  // namespace game
