/*
 * Finds, initialises and remembers the provider of a service interface. A request first asks
 * FetchService, which looks in the map of served interfaces and then among the active providers.
 * Failing that, dormant providers are tried by rising priority, then the factories. Adopt records
 * a success, and Discard moves a failed dormant provider to the failed ones. Get without a handler
 * does all this within the call; Get with a handler runs Activate as a task over several frames,
 * and m_waiting gathers the handlers that ask for the same interface meanwhile.
 */
#include "kernel/services/ServiceResolver.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/logging/CoreLogger.h"
#include "engine/device/Guard.h"
#include "engine/routine/Routine.h"

namespace game {
namespace {

// The class name comes from the Object side, so a provider must be an Object as well as an
// IService.
std::string ClassOf(const Ref<IService>& provider) {
    return provider ? provider.As<Object>()->ClassName() : "null";
}

}  // namespace

ServiceResolver::ServiceResolver(Ref<ITaskFactory> taskFactory, int loggerModule)
    : _taskFactory(std::move(taskFactory)), _loggerModule(loggerModule) {}

void ServiceResolver::Debug(const std::string& line) const {
    CoreLogger::LogDebug(_loggerModule, line);
}

// A service is known both while it waits for a provider and once it is served, so Adopt can move
// it from one list to the other without its being added again.
bool ServiceResolver::IsServiceKnown(const ServiceType& type) const {
    return _serviceProviders.contains(type.type) ||
           std::find(_unprovidedServices.begin(), _unprovidedServices.end(), type) !=
               _unprovidedServices.end();
}

// Failed providers count as known, so adding one again doesn't give it a second try.
bool ServiceResolver::IsProviderKnown(const Ref<IService>& provider) const {
    const auto holds = [&](const auto& list) {
        return std::find(list.begin(), list.end(), provider) != list.end();
    };
    return holds(_failedProviders) || holds(_activeProviders) ||
           std::any_of(_dormantProviders.begin(), _dormantProviders.end(),
                       [&](const auto& dormant) { return dormant.Provider == provider; });
}

// Skips what isn't a service or is known already, without a log line. For a new A, the list A, A
// returns 1, because the second A is known by then.
int ServiceResolver::AddServices(const std::vector<ServiceType>& types) {
    int added = 0;
    for (const ServiceType& type : types) {
        if (!type.isService || IsServiceKnown(type)) continue;
        _unprovidedServices.push_back(type);
        ++added;
    }
    return added;
}

// False only for a type that isn't a service; a service that is known already still gives true.
bool ServiceResolver::AddService(const ServiceType& type) {
    if (!type.isService) {
        CoreLogger::LogWarning(
            _loggerModule,
            fmt::format("cannot add incompatible type {} to loader of {}", type.name, "IService"));
        return false;
    }
    if (IsServiceKnown(type))
        Debug(fmt::format("service {} already handled by this container", type.name));
    else
        _unprovidedServices.push_back(type);
    return true;
}

// Keeps one factory for each product. A newer one takes the place of the older, and with it the
// older one's turn in the order in which FactoriesOf lists them.
void ServiceResolver::AddFactory(Factory factory) {
    for (Factory& known : _providerFactories)
        if (known.product == factory.product) {
            known = std::move(factory);
            return;
        }
    _providerFactories.push_back(std::move(factory));
}

// A lower priority is tried earlier. For a provider that is known already, the new priority is
// ignored.
void ServiceResolver::AddProvider(Ref<IService> provider, int priority) {
    if (IsProviderKnown(provider))
        Debug(fmt::format("provider {} already handled by this container", ClassOf(provider)));
    else
        _dormantProviders.push_back({std::move(provider), priority});
}

int ServiceResolver::AddProviders(const std::vector<Ref<IService>>& providers) {
    int added = 0;
    for (const Ref<IService>& provider : providers) {
        if (IsProviderKnown(provider)) continue;
        _dormantProviders.push_back({provider, 0});
        ++added;
    }
    return added;
}

std::vector<Ref<IService>> ServiceResolver::Providers() const {
    std::vector<Ref<IService>> all;
    for (const ProviderWithPriority& dormant : _dormantProviders) all.push_back(dormant.Provider);
    all.insert(all.end(), _activeProviders.begin(), _activeProviders.end());
    return all;
}

// None means either an unknown service or one without an active provider. Both forms of Get go on
// searching in either case, so an interface that was never added can still find a provider.
Ref<IService> ServiceResolver::FetchService(const ServiceType& type) {
    if (const auto found = _serviceProviders.find(type.type); found != _serviceProviders.end())
        return found->second;
    if (!IsServiceKnown(type)) {
        CoreLogger::LogNotice(
            _loggerModule,
            fmt::format("requested service {} is not known to this container!", type.name));
        return nullptr;
    }
    for (const Ref<IService>& provider : _activeProviders)
        if (provider && type.isImplementedBy(*provider)) {
            Debug(fmt::format("adding service {}, provided by {}", type.name, ClassOf(provider)));
            // An active provider needs no second initialisation to serve another of its
            // interfaces; the map entry spares the next request this search.
            return _serviceProviders[type.type] = provider;
        }
    return nullptr;
}

// Gives a copy, because Adopt and Discard erase from _dormantProviders while the callers loop over
// the result.
std::vector<Ref<IService>> ServiceResolver::DormantProvidersOf(const ServiceType& type) const {
    std::vector<ProviderWithPriority> fitting;
    for (const ProviderWithPriority& dormant : _dormantProviders)
        if (dormant.Provider && type.isImplementedBy(*dormant.Provider)) fitting.push_back(dormant);
    // The stable sort keeps the order of adding among equals: A, B and C with priorities 5, 0 and
    // 5 come out as B, A, C.
    std::stable_sort(fitting.begin(), fitting.end(),
                     [](const auto& a, const auto& b) { return a.Priority < b.Priority; });
    std::vector<Ref<IService>> providers;
    for (ProviderWithPriority& one : fitting) providers.push_back(std::move(one.Provider));
    return providers;
}

std::vector<ServiceResolver::Factory> ServiceResolver::FactoriesOf(const ServiceType& type) const {
    std::vector<Factory> fitting;
    for (const Factory& factory : _providerFactories)
        if (std::find(factory.services.begin(), factory.services.end(), type.type) !=
            factory.services.end())
            fitting.push_back(factory);
    return fitting;
}

// Call it only after the initialisation went well, since from here on FetchService gives the
// provider to whoever asks. For a product of a factory the erasing finds nothing, as it was never
// dormant.
void ServiceResolver::Adopt(const ServiceType& type, const Ref<IService>& provider) {
    Debug(fmt::format("successfully iniialized provider {} for service {}", ClassOf(provider),
                      type.name));
    _serviceProviders[type.type] = provider;
    std::erase_if(_dormantProviders,
                  [&](const auto& dormant) { return dormant.Provider == provider; });
    _activeProviders.push_back(provider);
    std::erase(_unprovidedServices, type);
}

// The provider is lost for its other interfaces too, while the service stays among the unprovided
// ones, so a later request can try again with what is left.
void ServiceResolver::Discard(const ServiceType& type, const Ref<IService>& provider) {
    Debug(fmt::format("failed to initalize provider {} for service {}", ClassOf(provider),
                      type.name));
    std::erase_if(_dormantProviders,
                  [&](const auto& dormant) { return dormant.Provider == provider; });
    _failedProviders.push_back(provider);
}

void ServiceResolver::LogFailure(const ServiceType& type) const {
    Debug(fmt::format("failed to initalize provider for service {}", type.name));
}

// None when the factory has none, or fails.
ServiceResolver::Product ServiceResolver::Make(const Factory& factory) {
    Product product;
    Guarded("building a fallback service", [&] { product = factory.make(); });
    return product;
}

// Runs the initializer to its end within this call. A provider that returns no initializer counts
// as failed.
bool ServiceResolver::InitNow(const Ref<IService>& provider) {
    bool isOk = false;
    Guarded("initialising " + ClassOf(provider), [&] {
        const TaskPtr initializer = provider->GetInitializer(*this);
        isOk = initializer && TaskEndingExtensions::IsOk(initializer->Handle());
    });
    return isOk;
}

Ref<IService> ServiceResolver::Get(const ServiceType& type) {
    if (const Ref<IService> provider = FetchService(type)) return provider;
    Debug(fmt::format("adding service {}, now looking for provider...", type.name));
    return ActivateServiceProvider(type);
}

// The first provider that initialises well wins, and the rest stay dormant for later requests.
Ref<IService> ServiceResolver::ActivateServiceProvider(const ServiceType& type) {
    for (const Ref<IService>& provider : DormantProvidersOf(type)) {
        if (InitNow(provider)) {
            Adopt(type, provider);
            return provider;
        }
        Discard(type, provider);
    }
    for (const Factory& factory : FactoriesOf(type)) {
        Product product = Make(factory);
        if (!product.provider) continue;
        if (InitNow(product.provider)) {
            // Moves the object to the resolver, so that it outlives this call; the object of a
            // failed product goes away with the local variable.
            m_products.push_back(std::move(product.object));
            Adopt(type, product.provider);
            return product.provider;
        }
        // The product isn't entered among the failed providers, so its factory is asked again at
        // the next request.
        LogFailure(type);
    }
    return nullptr;
}

// The handler may run before this returns, namely when the service has a provider already.
void ServiceResolver::Get(const ServiceType& type, Handler<TaskEnding, Ref<IService>> handler) {
    if (const Ref<IService> provider = FetchService(type)) {
        handler(TaskEnding::Done, provider);
        return;
    }
    // Somebody asked for it before, and its provider is not ready yet: both get the same answer.
    if (const auto waiting = m_waiting.find(type.type); waiting != m_waiting.end()) {
        waiting->second.push_back(std::move(handler));
        return;
    }
    Debug(fmt::format("adding service {}, now looking for provider...", type.name));
    // Must be in the map before the task starts, because the answer takes the entry out and relies
    // on finding it.
    m_waiting[type.type].push_back(std::move(handler));
    const Handler<TaskEnding, Ref<IService>> answer(
        this, [this, key = type.type](TaskEnding ending, Ref<IService> provider) {
            // Out of the map first: who gets no provider may ask again at once.
            const auto asked = m_waiting.extract(key);
            for (const auto& waiting : asked.mapped()) waiting(ending, provider);
        });
    const RoutineFactory activate = [this, type, answer] { return Activate(type, answer); };
    _taskFactory->FromEnumerableAction(activate)->Start(-1);
}

// Takes its arguments by value, since the routine lives on over many frames after the caller's
// variables have gone.
Routine ServiceResolver::Activate(ServiceType type, Handler<TaskEnding, Ref<IService>> handler) {
    struct Outcome {
        bool finished = false;
        bool isOk = false;
    };
    const auto start = [this](const Ref<IService>& provider) {
        // Shared between the routine and the task's handler, so an ending that comes late still
        // has somewhere to write.
        const auto outcome = std::make_shared<Outcome>();
        const Handler<TaskEnding> end([outcome](TaskEnding ending) {
            *outcome = {true, TaskEndingExtensions::IsOk(ending)};
        });
        bool isStarted = false;
        Guarded("initialising " + ClassOf(provider), [&] {
            const TaskPtr initializer = provider->GetInitializer(*this);
            isStarted = initializer && initializer->Start(end, -1);
        });
        // Without a start no ending would come, and the routine would wait for ever; finished with
        // isOk still false counts as a failure.
        if (!isStarted) outcome->finished = true;
        return outcome;
    };
    // The routine pauses between frames, when providers may be added or adopted, so it walks
    // through a list of its own.
    const std::vector<Ref<IService>> dormant = DormantProvidersOf(type);
    for (const Ref<IService>& provider : dormant) {
        const std::shared_ptr<Outcome> outcome = start(provider);
        while (!outcome->finished) co_yield NextFrame;
        if (outcome->isOk) {
            // Adopting comes before the answer, so a handler that asks for the same service again
            // gets it at once from the map.
            Adopt(type, provider);
            handler(TaskEnding::Done, provider);
            co_return;
        }
        Discard(type, provider);
    }
    const std::vector<Factory> factories = FactoriesOf(type);
    for (const Factory& factory : factories) {
        Product product = Make(factory);
        if (!product.provider) continue;
        const std::shared_ptr<Outcome> outcome = start(product.provider);
        while (!outcome->finished) co_yield NextFrame;
        if (outcome->isOk) {
            m_products.push_back(std::move(product.object));
            Adopt(type, product.provider);
            handler(TaskEnding::Done, product.provider);
            co_return;
        }
        LogFailure(type);
    }
    // The last way out has to answer as well: otherwise the entry would stay in m_waiting, and
    // later requests would join it without ever being answered.
    handler(TaskEnding::Cancelled, nullptr);
}

void ServiceResolver::StartProviders() {
    Debug("resolver starting all providers...");
    // Works on a copy, because Adopt erases from _unprovidedServices during the loop. Services
    // that get no provider stay in that list.
    const std::vector<ServiceType> wanted = _unprovidedServices;
    for (const ServiceType& type : wanted)
        if (const Ref<IService> provider = Get(type))
            Debug(fmt::format("resolver will now provide for service {} with {}", type.name,
                              ClassOf(provider)));
}

}  // namespace game
