#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/object/Ref.h"
#include "publishing/sdk/IDravoService.h"

namespace game {

// What the SDK says of a location, in bits. 0 is not ready, or not shown.
class LocationAttributes {
public:
    static constexpr std::int64_t SourceAssigned = 1;
    static constexpr std::int64_t PlaysMusic = 2;
};

// The SDK's full-screen content, by the names of its locations.
class IDravoLocationManagerService : public IDravoService {
public:
    virtual bool Setup() = 0;
    virtual std::int64_t Show(const std::string& location) = 0;
    virtual std::int64_t LocationStatus(const std::string& location) = 0;
    virtual bool IsLocationReady(const std::string& location) = 0;
    // Whether the SDK's content covers the game.
    virtual bool IsViewVisible() = 0;
    // The game has come to the location, shown or not.
    virtual void ReportLocation(const std::string& location) = 0;
    virtual Ref<IDravoLocationManagerService> GetImplementation() = 0;
    virtual std::optional<std::string> GetLocations() = 0;
    virtual void LevelOfFirstPopupStatus(bool enabled) = 0;
};

}  // namespace game
