#pragma once

#include "publishing/locations/IDravoLocationManagerService.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

// The SDK's locations on the platform that the game runs on. While one is shown, the hub keeps the
// game's music off if the content plays its own.
class DravoLocationManagerService : public DravoFacade<IDravoLocationManagerService> {
public:
    explicit DravoLocationManagerService(const Ref<IDravoServiceManager>& manager);

    bool Setup() override { return _impl->Setup(); }
    std::int64_t Show(const std::string& location) override;
    std::int64_t LocationStatus(const std::string& location) override {
        return _impl->LocationStatus(location);
    }
    bool IsLocationReady(const std::string& location) override {
        return LocationStatus(location) != 0;
    }
    bool IsViewVisible() override { return _impl->IsViewVisible(); }
    void ReportLocation(const std::string& location) override { _impl->ReportLocation(location); }
    Ref<IDravoLocationManagerService> GetImplementation() override { return _impl; }
    std::optional<std::string> GetLocations() override { return _impl->GetLocations(); }
    void LevelOfFirstPopupStatus(bool enabled) override { _impl->LevelOfFirstPopupStatus(enabled); }
};

}  // namespace game
