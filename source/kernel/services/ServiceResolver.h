#pragma once

#include <map>

#include "kernel/services/IService.h"

namespace game {

// The kernel's service locator. It answers from what is provided already, else wakes a registered
// provider, else builds one with a fallback factory. A provider that failed is not tried again.
class ServiceResolver : public Object, public IServiceResolver {
public:
    // Lines go to the logger module.
    ServiceResolver(Ref<ITaskFactory> taskFactory, int loggerModule);

    // Makes service interfaces known, each once; types that are no services are skipped. The number
    // added.
    int AddServices(const std::vector<ServiceType>& types);
    bool AddService(const ServiceType& type);

    // A factory for a kind of provider that is used when no registered one serves; a later one for
    // the same class replaces it.
    template <class P, class... Services>
    void AddProvider(std::function<Owned<P>()> factory) {
        AddFactory({typeid(P),
                    {std::type_index(typeid(Services))...},
                    [factory = std::move(factory)]() -> Product {
                        Owned<P> made = factory();
                        P* provider = made.get();
                        return {std::move(made), provider};
                    }});
    }
    // A lower priority is tried first.
    void AddProvider(Ref<IService> provider, int priority);
    int AddProviders(const std::vector<Ref<IService>>& providers);

    bool IsServiceKnown(const ServiceType& type) const;
    bool IsProviderKnown(const Ref<IService>& provider) const;

    using IServiceResolver::Get;
    Ref<IService> Get(const ServiceType& type) override;
    void Get(const ServiceType& type, Handler<TaskEnding, Ref<IService>> handler) override;
    // The look-up alone, without waking or building anybody.
    Ref<IService> FetchService(const ServiceType& type);
    Ref<IService> ActivateServiceProvider(const ServiceType& type);
    // Initialises the provider inside the call; true when it serves.
    bool InitNow(const Ref<IService>& provider);

    const std::vector<Ref<IService>>& ActiveProviders() const override { return _activeProviders; }
    std::vector<Ref<IService>> Providers() const override;
    Ref<ITaskFactory> TaskFactory() const override { return _taskFactory; }

    // Always true: services are made ready when somebody asks for them.
    bool Init() { return true; }
    // Resolves every known service that nobody provides yet.
    void StartProviders();

private:
    struct ProviderWithPriority {
        Ref<IService> Provider;
        int Priority;
    };
    struct Product {
        Owned<Object> object;
        Ref<IService> provider;
    };
    struct Factory {
        std::type_index product;
        std::vector<std::type_index> services;
        std::function<Product()> make;
    };

    void AddFactory(Factory factory);
    static Product Make(const Factory& factory);
    std::vector<Ref<IService>> DormantProvidersOf(const ServiceType& type) const;
    std::vector<Factory> FactoriesOf(const ServiceType& type) const;
    void Adopt(const ServiceType& type, const Ref<IService>& provider);
    void Discard(const ServiceType& type, const Ref<IService>& provider);
    void LogFailure(const ServiceType& type) const;
    void Debug(const std::string& line) const;
    Routine Activate(ServiceType type, Handler<TaskEnding, Ref<IService>> handler);

    Ref<ITaskFactory> _taskFactory;
    int _loggerModule;
    std::map<std::type_index, Ref<IService>> _serviceProviders;
    std::vector<ServiceType> _unprovidedServices;
    std::vector<ProviderWithPriority> _dormantProviders;
    std::vector<Ref<IService>> _activeProviders;
    std::vector<Ref<IService>> _failedProviders;
    std::vector<Factory> _providerFactories;
    std::vector<Owned<Object>> m_products;
    // Requests that came while a provider of the same service was being initialised.
    std::map<std::type_index, std::vector<Handler<TaskEnding, Ref<IService>>>> m_waiting;
};

}  // namespace game
