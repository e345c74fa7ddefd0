/*
 * Keeps one growing list of locations and hands out references into it. NameToEvent searches the
 * list by name and appends a new object on a miss, so equal names yield the same address. The
 * definitions at the end run through the same path during static initialisation, which puts the
 * built-in locations on the list in the order written here.
 */
#include "kernel/settings/ApplicationLocation.h"

#include <algorithm>

namespace game {
namespace {

// A static inside the function exists from the first call on, so NameToEvent also works while
// other statics are still being initialised.
std::vector<const ApplicationLocation*>& Known() {
    // Never freed: references to locations are kept in statics everywhere.
    static auto& known = *new std::vector<const ApplicationLocation*>();
    return known;
}

}  // namespace

const ApplicationLocation& ApplicationLocation::NameToEvent(const std::string& name) {
    auto& known = Known();
    // The match is exact, case included: "interstitial" finds Interstitial, while "Interstitial"
    // would add a second location.
    const auto found = std::find_if(known.begin(), known.end(),
                                    [&](const auto* location) { return location->_name == name; });
    if (found != known.end()) return **found;
    known.push_back(new ApplicationLocation(name));
    return *known.back();
}

const std::vector<const ApplicationLocation*>& ApplicationLocation::Events() {
    return Known();
}

using Location = ApplicationLocation;
const Location& Location::AppLoaded = NameToEvent("sessionStart");
const Location& Location::MoreApps = NameToEvent("moreApps");
const Location& Location::MoreAppsInSeries = NameToEvent("MoreAppsInSeries");
const Location& Location::Terminated = NameToEvent("SessionEnded");
const Location& Location::SceneStart = NameToEvent("SceneStart");
const Location& Location::SceneEnd = NameToEvent("SceneEnd");
const Location& Location::FocusGained = NameToEvent("FocusGained");
const Location& Location::FocusLost = NameToEvent("FocusLost");
const Location& Location::GameOver = NameToEvent("GameOver");
const Location& Location::LevelStart = NameToEvent("LevelStart");
const Location& Location::LevelEnd = NameToEvent("LevelEnd");
const Location& Location::GameStart = NameToEvent("GameStart");
const Location& Location::RewardedAds = NameToEvent("RewardedAds");
const Location& Location::Interstitial = NameToEvent("interstitial");
const Location& Location::BannerAds = NameToEvent("BannerAds");
const Location& Location::SceneTransitions = NameToEvent("sceneTransitions");

}  // namespace game
