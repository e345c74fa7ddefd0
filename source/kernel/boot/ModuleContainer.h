#pragma once

#include <functional>
#include <string>
#include <typeindex>
#include <vector>

#include "core/tasks/TaskFactory.h"
#include "kernel/boot/IModule.h"

namespace game {

// Finds the modules on the kernel's object when it is made, initialises them by stages, starts them
// once, and hands them out.
class ModuleContainer : public Object, public IModuleContainer {
public:
    // Raises an error when the object carries two modules of one class.
    ModuleContainer(game::TaskFactory& taskFactory, Ref<IServiceResolver> serviceResolver);

    // Initialises the modules of those stages inside the call.
    void Init(int fromStage, int toStage);
    // Starts their initialisers side by side; the handler is called when all have ended.
    void Init(int fromStage, int toStage, Handler<> handler);
    void Start();
    void Stop();

    using IModuleContainer::Get;
    Ref<IModule> Get(const std::type_info& type) override;
    void Get(const std::type_info& type, Handler<TaskEnding, Ref<IModule>> handler) override;

    std::vector<Ref<IModule>> Modules() const;
    Ref<IServiceResolver> ServiceResolver() override { return m_serviceResolver; }
    Ref<ITaskFactory> TaskFactory() override { return m_taskFactory; }

private:
    enum class State { Available, Initialising, Initialised, Failed };
    struct Entry {
        std::type_index type;
        std::string name;
        Ref<IModule> module;
        State state = State::Available;
        bool started = false;
        TaskPtr initializer;  // while it initialises

        bool IsAvailable(int fromStage, int toStage) const {
            const int stage = module->Stage();
            return state == State::Available && stage >= fromStage && stage <= toStage;
        }
    };

    Entry* Find(std::type_index type);
    TaskPtr Begin(Entry& entry);
    void Record(Entry& entry, bool isOk);
    void StartOne(Entry& entry);
    void Finish(Entry& entry, TaskEnding ending, const Handler<TaskEnding, Ref<IModule>>& handler);

    std::vector<Entry> m_entries;   // as they were found; none comes or goes later
    std::vector<Entry*> m_modules;  // initialised, in the order in which that ended
    bool m_started = false;
    bool m_stopped = false;
    Ref<ITaskFactory> m_taskFactory;
    Ref<IServiceResolver> m_serviceResolver;
};

}  // namespace game
