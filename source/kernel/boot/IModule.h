#pragma once

#include <typeinfo>

#include "core/tasks/ITaskFactory.h"
#include "kernel/services/IService.h"

namespace game {

class IModuleContainer;

// A large start-up unit of the application, on the kernel's object or below it.
class IModule {
public:
    virtual ~IModule() = default;
    // The task that initialises the module; none when that can't be done.
    virtual TaskPtr GetInitializer(IModuleContainer& moduleContainer) = 0;
    virtual void StartModule() = 0;
    virtual void StopModule() = 0;
    virtual void Terminate() = 0;
    virtual void UpdateModule(float timeDelta) = 0;
    // Lower stages are initialised first.
    virtual int Stage() const = 0;
};

// Hands out modules by their class.
class IModuleContainer {
public:
    virtual ~IModuleContainer() = default;

    // Initialises the module first, if nobody has yet; none when there is no such module.
    template <class T>
    Ref<T> Get() {
        return Get(typeid(T)).template As<T>();
    }
    template <class T>
    void Get(Handler<TaskEnding, Ref<T>> handler) {
        Get(typeid(T), [handler](TaskEnding ending, Ref<IModule> module) {
            handler(ending, module.template As<T>());
        });
    }
    virtual Ref<IModule> Get(const std::type_info& type) = 0;
    virtual void Get(const std::type_info& type, Handler<TaskEnding, Ref<IModule>> handler) = 0;

    virtual Ref<IServiceResolver> ServiceResolver() = 0;
    virtual Ref<ITaskFactory> TaskFactory() = 0;
};

}  // namespace game
