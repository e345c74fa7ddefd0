/*
 * Turns the SDK's calls and events, which go by name and bits, into the game's promises, signals
 * and popup handles. Show files a promise under the location's address and asks the SDK; OnShown
 * or OnClosed takes it out again and resolves it, whichever comes first. Loaded and closed reports
 * also go out as signals, whether or not a request waits for them. OnInjected must have subscribed
 * to the hub before those reports can arrive.
 */
#include "publishing/locations/DravoLocationManagerProvider.h"

#include "engine/ioc/Context.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

// Attributes of 3 set both flags, and 2 sets the one for music alone. The location is kept as a
// pointer, and the map of promises is searched by it, so NameToEvent has to give the same object
// that was passed to Show.
LocationResult ParseDravoAttributes(const std::string& name, bool success,
                                    std::int64_t attributes) {
    return {&ApplicationLocation::NameToEvent(name),
            (attributes & LocationAttributes::SourceAssigned) != 0, success,
            (attributes & LocationAttributes::PlaysMusic) != 0};
}

// Why a request ended without a show.
LocationResult Failure(const ApplicationLocation& location, fmt::string_view reason) {
    LocationResult result;
    result.location = &location;
    // The reason is a parameter, so fmt can't check it while compiling; it needs runtime and one
    // {} for the name. For a location named retry the last part may read: location [retry] not
    // ready.
    result.message =
        "DravoLocationManagerProvider.Show : " + fmt::format(fmt::runtime(reason), location.Name());
    return result;
}

}  // namespace

void DravoLocationManagerProvider::Inject(Injector& injector) {
    injector(crashTools);
    injector(pauseGameMusicSignal);
    injector(m_loadedSignal);
    injector(locationShownSignal);
    injector(m_closedSignal);
}

void DravoLocationManagerProvider::Request::Inject(Injector& injector) {
    injector(handle);
}

void DravoLocationManagerProvider::OnInjected() {
    const Ref<DravoEventSystem> hub = DravoEventSystem::Instance();
    if (!hub) return;
    const auto answer = [this](bool success) {
        // One handler serves both events. The flag is copied into it, as the outer lambda's
        // parameter is gone by the time a report comes.
        return [this, success](const std::string& name, std::int64_t attributes) {
            OnShown(name, success, attributes);
        };
    };
    hub->onShownEvent.Add(this, answer(true));
    hub->onShownFailedEvent.Add(this, answer(false));
    hub->onLocationLoadedEvent.Add(this, [this](const std::string& name, std::int64_t attributes) {
        m_loadedSignal->Dispatch(ParseDravoAttributes(name, true, attributes));
    });
    hub->onClosedEvent.Add(this, &DravoLocationManagerProvider::OnClosed);
    hub->pauseGameMusicEvent.Add(this,
                                 [this](bool pause) { pauseGameMusicSignal->Dispatch(pause); });
}

bool DravoLocationManagerProvider::IsReady(const ApplicationLocation& location) {
    return AskDravo(
        &DravoMgr::GetLocationManagerService, false,
        [&](IDravoLocationManagerService& it) { return it.IsLocationReady(location.Name()); });
}

bool DravoLocationManagerProvider::IsViewVisible() {
    return AskDravo(&DravoMgr::GetLocationManagerService, false,
                    [](IDravoLocationManagerService& it) { return it.IsViewVisible(); });
}

Ref<IPopupHandle> DravoLocationManagerProvider::Get(const ApplicationLocation& location) {
    // A handle serves one opening. In the frame of its end others may still be hearing of that.
    std::erase_if(m_requests, [](const Owned<Request>& request) {
        // A request closed in frame 120 stays through that frame and goes with the first Get from
        // frame 121 on. One that is still open has -1 and stays.
        return request->closedIn >= 0 && request->closedIn < Clock::FrameCount();
    });
    // The vector holds owners, so this reference, which the listener below keeps, stays good when
    // the vector grows.
    Request& request = *m_requests.emplace_back(MakeOwned<Request>());
    Context::Root()->Inject(request);
    if (!request.handle) return nullptr;
    request.handle->SetLocation(&location);
    request.handle->Closed().AddListener(
        &request, [&request](const LocationResult&) { request.closedIn = Clock::FrameCount(); });
    return request.handle;
}

Promise<LocationResult> DravoLocationManagerProvider::Show(const ApplicationLocation& location) {
    const std::string& name = location.Name();
    Console::Log("DravoLocationManagerProvider.Show for location " + name);
    // Takes the promise out before resolving it, so a listener that asks again at once finds
    // nothing pending. With both requests ended, a third starts afresh.
    if (const auto pending = locationResultPromises.extract(&location)) {
        pending.mapped().Resolve(Failure(
            location, "Terminate last location [{}] that was already requested without result"));
        return Promise<LocationResult>::Resolved(Failure(
            location,
            "Terminate location [{}] because last one was already requested without result"));
    }
    // Turned down before anything is filed, so no promise is left waiting for a report.
    if (!IsReady(location))
        return Promise<LocationResult>::Resolved(Failure(location, "location [{}] not ready"));

    Console::Log("DravoLocationManagerProvider : attempting to show " + name);
    TellDravo(&DravoMgr::GetLocationManagerService,
              [&](IDravoLocationManagerService& it) { it.ReportLocation(name); });
    if (crashTools) crashTools->AddBreadCrumb("Dravo.LocationManager.ShowLocation: " + name);
    const Promise<LocationResult> promise;
    // Filed before the SDK is asked, because its report may come while Show is still running and
    // OnShown has to find the promise. The caller's copy and the one in the map share one result.
    locationResultPromises.emplace(&location, promise);
    const auto attributes =
        AskDravo(&DravoMgr::GetLocationManagerService, std::int64_t{0},
                 [&](IDravoLocationManagerService& it) { return it.Show(name); });
    // 0 means that nothing is shown, so no report can be counted on. The request is answered here
    // as a failure.
    if (attributes == 0) {
        Console::Log("DravoLocationManagerProvider - no source for location:" + name);
        OnShown(name, false, 0);
    }
    return promise;
}

void DravoLocationManagerProvider::OnShown(const std::string& name, bool success,
                                           std::int64_t attributes) {
    // Taking the entry out lets the first answer win. A later one, such as a shown report after
    // the closed one, finds nothing and is just logged.
    const auto pending = locationResultPromises.extract(&ApplicationLocation::NameToEvent(name));
    if (pending)
        pending.mapped().Resolve(ParseDravoAttributes(name, success, attributes));
    else
        Console::Error(fmt::format(
            "DravoLocationManagerProvider.OnShown : location {} already ended with other reason.",
            name));
}

void DravoLocationManagerProvider::OnClosed(const std::string& name, std::int64_t attributes) {
    const LocationResult result = ParseDravoAttributes(name, true, attributes);
    // What is closed was shown, whether the SDK has said so or not.
    if (const auto pending = locationResultPromises.extract(result.location))
        pending.mapped().Resolve(result);
    // Goes out after the promise is resolved, so the requester has its answer before the closing
    // is announced.
    m_closedSignal->Dispatch(result);
}

}  // namespace game
