#pragma once

#include "core/tasks/IRoutineRunner.h"
#include "kernel/services/ILocationManager.h"

namespace game {

// Shows a location when it is ready, or waits a while for it. Tells how the show went, and later
// that it is over; one that fails is over at once. Serves one opening.
class PopupHandle : public Object, public IPopupHandle {
public:
    PopupHandle() = default;
    explicit PopupHandle(const ApplicationLocation* location) : _location(location) {}
    void Inject(Injector& injector) override;

    LocationResultSignal& Closed() override { return _popupClosed; }
    LocationResultSignal& Result() { return _popupResult; }
    const ApplicationLocation* Location() const override { return _location; }
    void SetLocation(const ApplicationLocation* location) override { _location = location; }
    std::string Name() const override { return "DravoPopup"; }
    void Open(float timeout) override;
    void Open(Handler<LocationResult> resultCallback, float timeout) override;
    bool IsReady() override { return locationManager->IsReady(*_location); }

private:
    void ShowNow();
    Routine WaitForLocation(float timeout);
    void Fail();
    void OnLocationLoaded(LocationResult result);
    void OnLocationShown(const LocationResult& result);
    void OnLocationClosed(LocationResult result);

    LocationResultSignal _popupResult;
    LocationResultSignal _popupClosed;
    Ref<ILocationManager> locationManager;
    Ref<IRoutineRunner> routineRunner;
    const ApplicationLocation* _location = nullptr;
    bool locationLoaded = false;
    bool locationClosed = true;
};

}  // namespace game
