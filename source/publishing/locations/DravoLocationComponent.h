#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/object/Operations.h"

namespace game {

// Locations that a level can name.
enum class InterstitialLocation {
    SESSION_START = 0,
    SCENE_TRANSITIONS = 1,
    ACHIEVEMENT_WON = 2,
    BACK_TO_MAIN_MENU = 3,
    FAIL = 4,
    GENERIC_LOCATION = 5,
    IN_SCENE = 6,
    POST_LEVEL = 7,
    PRE_LEVEL = 8,
    REPLAY_LEVEL = 9,
    RETRY = 10,
};

// Ties a location of the publishing SDK to a level's objects, without code: shows it on call, and
// calls what the level names when something happens to it.
class DravoLocationComponent : public Component {
public:
    // The SDK's name; empty for a value without one.
    static std::string GetLocationName(InterstitialLocation location);

    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;

    void Show();
    bool IsReady() const;

private:
    using Calls = std::vector<Call>;

    std::string Location() const { return GetLocationName(locationName); }
    void Run(const std::string& name, const Calls DravoLocationComponent::*calls) const;
    void Loaded(const std::string& name);
    // The start of the session shows by itself.
    void ShowSessionStart();

    bool handleSessionStartAutomatically = true;
    InterstitialLocation locationName = InterstitialLocation::SESSION_START;
    Calls OnLoaded, OnFailed, OnShown, OnClosed;
};

}  // namespace game
