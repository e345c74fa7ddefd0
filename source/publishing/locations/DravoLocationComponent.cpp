/*
 * Listens to the publishing SDK's events for one location and runs the calls that the level has
 * listed for each. OnFirstFrame subscribes, and Run lets through the reports that bear this
 * location's name. Show and IsReady go the other way and ask the location service through
 * AskDravo. A component set to the start of the session also shows itself, when the SDK is ready
 * or reports a loaded location.
 */
#include "publishing/locations/DravoLocationComponent.h"

#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

// The table follows the values of the enum, so POST_LEVEL, 7, gives postLevel. A new value needs
// its name at the same place.
std::string DravoLocationComponent::GetLocationName(InterstitialLocation location) {
    constexpr const char* Names[] = {
        "sessionStart", "sceneTransitions", "achievementWon", "backToMainMenu",
        "fail",         "genericLocation",  "inScene",        "postLevel",
        "preLevel",     "replayLevel",      "retry",
    };
    // A negative value becomes a huge index here, so the one comparison below catches both ends.
    const auto index = static_cast<std::size_t>(location);
    return index < std::size(Names) ? Names[index] : "";
}

void DravoLocationComponent::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("handleSessionStartAutomatically", handleSessionStartAutomatically);
    fields("locationName", locationName);
    fields("OnLoaded", OnLoaded);
    fields("OnFailed", OnFailed);
    fields("OnShown", OnShown);
    fields("OnClosed", OnClosed);
}

void DravoLocationComponent::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("Show", this, &DravoLocationComponent::Show);
}

void DravoLocationComponent::OnFirstFrame() {
    const auto hub = DravoEventSystem::Instance();
    if (!hub) return;
    // These end with this object.
    const auto run = [this](const Calls DravoLocationComponent::*calls) {
        return [this, calls](const std::string& name, const auto&) { Run(name, calls); };
    };
    hub->onLocationLoadedEvent.Add(this,
                                   [this](const std::string& name, std::int64_t) { Loaded(name); });
    hub->onLocationFailedEvent.Add(this, run(&DravoLocationComponent::OnFailed));
    hub->onShownEvent.Add(this, run(&DravoLocationComponent::OnShown));
    hub->onClosedEvent.Add(this, run(&DravoLocationComponent::OnClosed));
    // A show that failed counts as closed, so whatever waits for the end can go on.
    hub->onShownFailedEvent.Add(this, run(&DravoLocationComponent::OnClosed));
    hub->onDravoReady.Add(this, &DravoLocationComponent::ShowSessionStart);
}

void DravoLocationComponent::Run(const std::string& name,
                                 const Calls DravoLocationComponent::*calls) const {
    if (name != Location()) return;
    // Runs over a copy, so a call that changes the list doesn't disturb the loop.
    for (const Call& call : Calls(this->*calls)) call.Run();
}

void DravoLocationComponent::Loaded(const std::string& name) {
    // Comes before the name is compared, so a report for another location can start the session's
    // show.
    ShowSessionStart();
    Run(name, &DravoLocationComponent::OnLoaded);
}

void DravoLocationComponent::ShowSessionStart() {
    if (handleSessionStartAutomatically && locationName == InterstitialLocation::SESSION_START)
        Show();
}

void DravoLocationComponent::Show() {
    AskDravo(&DravoMgr::GetLocationManagerService, std::int64_t{0},
             [this](IDravoLocationManagerService& it) { return it.Show(Location()); });
}

bool DravoLocationComponent::IsReady() const {
    return AskDravo(
        &DravoMgr::GetLocationManagerService, false,
        [this](IDravoLocationManagerService& it) { return it.IsLocationReady(Location()); });
}

}  // namespace game
