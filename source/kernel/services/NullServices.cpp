/*
 * Holds the longer bodies of the services that do nothing, and the text form of a location result.
 * Signals and handles made here are passed to their maker's Keep, so callers get a plain reference
 * while the maker owns the object. Opening and sharing only write a line to the console.
 */
#include "kernel/services/NullServices.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"

namespace game {

std::string LocationResult::ToString() const {
    // Without a location, but with the message "late", the text begins with "none: success=false"
    // and ends with ", late"; an empty message leaves out the comma too.
    return fmt::format("{}: success={}, sourceAssigned={}, playsMusic={}{}{}",
                       location ? location->Name() : "none", success, sourceAssigned, playsMusic,
                       message.empty() ? "" : ", ", message);
}

LocationResultSignal& NullPopupHandle::Closed() {
    auto signal = MakeOwned<LocationResultSignal>();
    LocationResultSignal& closed = *signal;
    Keep(std::move(signal));
    return closed;
}

void NullPopupHandle::Open(float) {
    Console::Log("NullPopupHandle.Open");
}

void NullPopupHandle::Open(Handler<LocationResult>, float timeout) {
    // The callback is dropped, so a caller must not wait for a result.
    Open(timeout);
}

void NullLocations::Inject(Injector& injector) {
    injector(m_loadedSignal);
    injector(m_closedSignal);
}

Ref<IPopupHandle> NullLocations::Get(const ApplicationLocation&) {
    auto handle = MakeOwned<NullPopupHandle>();
    const Ref<IPopupHandle> given = handle.get();
    Keep(std::move(handle));
    return given;
}

void NullShareServiceProvider::Init() {
    Console::Log("NullShareServiceProvider - Initialisaion complete");
}

void NullShareServiceProvider::ShareWithImage(const std::string&, const std::string&,
                                              const std::string&, const std::string&) {
    Console::Log("NullShareServiceProvider - Sharing an image");
}

}  // namespace game
