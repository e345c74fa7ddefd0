#pragma once

#include "publishing/sdk/DravoVariants.h"
#include "publishing/sdk/IDravoExternalConfiguration.h"

namespace game {

class AndroidDravoExternalConfiguration : public AndroidDravoService<IDravoExternalConfiguration> {
public:
    explicit AndroidDravoExternalConfiguration(const Ref<IDravoServiceManager>& manager)
        : AndroidDravoService(manager, "getExtConfiguration") {}

    bool Setup() override;
    std::optional<std::string> GetExperimentGroup() override {
        return Ask<std::optional<std::string>>("getExperimentGroup");
    }
    Ref<IDravoExternalConfiguration> GetImplementation() override { return this; }
};

class IphoneDravoExternalConfiguration : public Object, public IDravoExternalConfiguration {
public:
    void dravoStartedEvent() override {}
    bool Setup() override { return true; }
    std::optional<std::string> GetExperimentGroup() override { return "what?"; }
    Ref<IDravoExternalConfiguration> GetImplementation() override { return this; }
};

class EngineDravoExternalConfiguration : public IphoneDravoExternalConfiguration {
public:
    std::optional<std::string> GetExperimentGroup() override { return std::nullopt; }
};

// The SDK's configuration from its server, on the platform that the game runs on. The hub tells
// when it has come.
class DravoExternalConfiguration : public DravoFacade<IDravoExternalConfiguration> {
public:
    explicit DravoExternalConfiguration(const Ref<IDravoServiceManager>& manager)
        : DravoFacade(
              MakeVariant<AndroidDravoExternalConfiguration, IphoneDravoExternalConfiguration,
                          EngineDravoExternalConfiguration>(manager, "External Configuration")) {}

    bool Setup() override { return _impl->Setup(); }
    std::optional<std::string> GetExperimentGroup() override { return _impl->GetExperimentGroup(); }
    Ref<IDravoExternalConfiguration> GetImplementation() override { return _impl; }
};

}  // namespace game
