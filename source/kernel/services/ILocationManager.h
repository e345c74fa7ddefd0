#pragma once

#include <memory>
#include <string>

#include "engine/ioc/Promise.h"
#include "engine/ioc/Signal.h"
#include "kernel/services/IService.h"
#include "kernel/settings/ApplicationLocation.h"

namespace game {

// How showing a publishing location went.
struct LocationResult {
    const ApplicationLocation* location = nullptr;
    bool sourceAssigned = false;
    bool success = false;
    bool playsMusic = false;
    std::string message;

    std::string ToString() const;
};

class LocationResultSignal : public Signal<LocationResult> {};
class LocationLoadedSignal : public LocationResultSignal {};
class LocationShownSignal : public LocationResultSignal {};
class LocationClosedSignal : public LocationResultSignal {};

// One request to show a location: at once, or as soon as it has loaded.
class IPopupHandle {
public:
    virtual ~IPopupHandle() = default;
    virtual LocationResultSignal& Closed() = 0;
    virtual const ApplicationLocation* Location() const = 0;
    virtual void SetLocation(const ApplicationLocation* location) = 0;
    virtual std::string Name() const = 0;
    // Waits so many seconds for the content; not at all, if 0 or less.
    virtual void Open(float timeout) = 0;
    virtual void Open(Handler<LocationResult> resultCallback, float timeout) = 0;
    virtual bool IsReady() = 0;
};

// The application's access to the publishing locations.
class ILocationManager : public virtual IService {
public:
    // No show may hold a child's game for longer, in seconds of real time.
    static constexpr double LongestShow = 120;

    virtual Ref<LocationLoadedSignal> locationLoadedSignal() const = 0;
    virtual void SetlocationLoadedSignal(Ref<LocationLoadedSignal> signal) = 0;
    virtual Ref<LocationClosedSignal> locationClosedSignal() const = 0;
    virtual void SetlocationClosedSignal(Ref<LocationClosedSignal> signal) = 0;
    virtual bool IsReady(const ApplicationLocation& location) = 0;
    virtual bool IsViewVisible() = 0;
    virtual Ref<IPopupHandle> Get(const ApplicationLocation& location) = 0;
    virtual Promise<LocationResult> Show(const ApplicationLocation& location) = 0;
};

}  // namespace game
