#pragma once

#include <functional>
#include <typeindex>
#include <vector>

#include "core/Namespace.h"
#include "core/tasks/ITaskFactory.h"
#include "engine/object/Ref.h"
#include "engine/object/Types.h"

namespace game {

class IServiceResolver;

// Something that the kernel can ask for by its interface. It serves once the task that initialises
// it has ended well.
class IService {
public:
    virtual ~IService() = default;
    virtual TaskPtr GetInitializer(IServiceResolver& resolver) = 0;
};

// A service interface as a value: its name, and how to tell who implements it.
struct ServiceType {
    std::type_index type;
    std::string name;
    bool isService;
    bool (*isImplementedBy)(IService& provider);

    template <class T>
    static ServiceType Of() {
        static_assert(std::is_abstract_v<T>, "A service is asked for by its interface.");
        return {typeid(T), NameOf<T>(), std::is_base_of_v<IService, T>,
                [](IService& provider) { return dynamic_cast<T*>(&provider) != nullptr; }};
    }
    friend bool operator==(const ServiceType& a, const ServiceType& b) { return a.type == b.type; }
};

// Finds the provider of a service interface.
class IServiceResolver {
public:
    virtual ~IServiceResolver() = default;

    // None when nothing provides it.
    template <class T>
    Ref<T> Get() {
        return Get(ServiceType::Of<T>()).template As<T>();
    }
    // The handler is called once: with Done and the provider, or with Cancelled and none.
    template <class T>
    void Get(Handler<TaskEnding, Ref<T>> handler) {
        Get(ServiceType::Of<T>(), [handler](TaskEnding ending, Ref<IService> provider) {
            handler(ending, provider.template As<T>());
        });
    }
    virtual Ref<IService> Get(const ServiceType& type) = 0;
    virtual void Get(const ServiceType& type, Handler<TaskEnding, Ref<IService>> handler) = 0;

    virtual const std::vector<Ref<IService>>& ActiveProviders() const = 0;
    // Those that were never initialised, then the active ones.
    virtual std::vector<Ref<IService>> Providers() const = 0;
    virtual Ref<ITaskFactory> TaskFactory() const = 0;
};

}  // namespace game
