/*
 * Opens one location and reports through two signals: how the show went, and that it is over. Open
 * shows at once when the location is ready, waits in a coroutine when it has a positive timeout,
 * and fails otherwise. Each failure goes through OnLocationShown, which passes it on to
 * OnLocationClosed, so a listener for the close hears of failed openings too.
 */
#include "publishing/locations/PopupHandle.h"

#include "core/utilities/TextOf.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"

namespace game {

void PopupHandle::Inject(Injector& injector) {
    injector(locationManager);
    injector(routineRunner);
}

void PopupHandle::Open(Handler<LocationResult> resultCallback, float timeout) {
    // Added before the opening starts, because a location that isn't ready can fail, and dispatch
    // its result, inside the call below.
    if (resultCallback) _popupResult.AddOnce(std::move(resultCallback));
    Open(timeout);
}

void PopupHandle::Open(float timeout) {
    if (IsReady()) return ShowNow();
    const std::string name = "PopupHandle for location: " + _location->Name();
    Console::Log(name + " - not ready for immediate request: " + TextOf(timeout <= 0));
    if (timeout > 0) {
        routineRunner->StartCoroutine(WaitForLocation(timeout));
        return;
    }
    Console::Log(name + " - open failed because location not ready");
    Fail();
}

void PopupHandle::ShowNow() {
    locationClosed = false;
    // Listens before the show begins, so that an early close isn't missed; the flag above marks
    // the listener as one to remove.
    locationManager->locationClosedSignal()->AddListener(this, &PopupHandle::OnLocationClosed);
    locationManager->Show(*_location)
        .Then(this, &PopupHandle::OnLocationShown)
        .OnFail(this, [this](const std::string& reason) {
            Console::Log(
                fmt::format("PopupHandle for location: {} - open failed because exception: {}",
                            _location->Name(), reason));
            Fail();
        });
}

Routine PopupHandle::WaitForLocation(float timeout) {
    const Ref<LocationLoadedSignal> loaded = locationManager->locationLoadedSignal();
    loaded->AddListener(this, &PopupHandle::OnLocationLoaded);
    locationLoaded = false;
    const double end = Clock::RealTime() + timeout;
    while (Clock::RealTime() < end && !locationLoaded) co_yield NextFrame;
    loaded->RemoveListener(this, &PopupHandle::OnLocationLoaded);
    if (!locationLoaded) {
        Fail();
        co_return;
    }
    Console::Log("PopupHandle for location: " + _location->Name() +
                 " - Attempting to show loaded location");
    // Without a timeout a location that still isn't ready fails here instead of waiting once more.
    Open(-1);
}

void PopupHandle::Fail() {
    LocationResult result;
    result.location = _location;
    OnLocationShown(result);
}

void PopupHandle::OnLocationLoaded(LocationResult result) {
    if (result.location != _location) return;
    Console::Log("PopupHandle for location: " + _location->Name() + " - location was loaded");
    locationLoaded = true;
}

void PopupHandle::OnLocationShown(const LocationResult& result) {
    _popupResult.Dispatch(result);
    if (!result.success) OnLocationClosed(result);
}

void PopupHandle::OnLocationClosed(LocationResult result) {
    // The manager's signal tells of other locations as well.
    if (result.location != _location) return;
    // After a failure before ShowNow the flag is still true, so there is no listener to remove,
    // yet the close is dispatched.
    if (!std::exchange(locationClosed, true))
        locationManager->locationClosedSignal()->RemoveListener(this,
                                                                &PopupHandle::OnLocationClosed);
    _popupClosed.Dispatch(result);
}

}  // namespace game
