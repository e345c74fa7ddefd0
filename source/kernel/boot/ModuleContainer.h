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
    Ref<IServiceResolver> ServiceResolver() override { return _serviceResolver; }
    Ref<ITaskFactory> TaskFactory() override { return _taskFactory; }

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

    std::vector<Entry> m_entries;  // as they were found; none comes or goes later
    std::vector<Entry*> _modules;  // initialised, in the order in which that ended
    bool _started = false;
    bool _stopped = false;
    Ref<ITaskFactory> _taskFactory;
    Ref<IServiceResolver> _serviceResolver;
};

}  // namespace game
