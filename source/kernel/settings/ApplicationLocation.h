#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"

namespace game {

// A named place in the game where the publishing side may show something. There is one object for
// each name, so locations are compared by address.
class ApplicationLocation {
public:
    // The location of that exact name; an unknown name gets a new one.
    static const ApplicationLocation& NameToEvent(const std::string& name);
    // All of them, in the order in which they became known.
    static const std::vector<const ApplicationLocation*>& Events();

    const std::string& Name() const { return _name; }
    const std::string& ToString() const { return _name; }

    static const ApplicationLocation &AppLoaded, &MoreApps, &MoreAppsInSeries, &Terminated,
        &SceneStart, &SceneEnd, &FocusGained, &FocusLost, &GameOver, &LevelStart, &LevelEnd,
        &GameStart, &RewardedAds, &Interstitial, &BannerAds, &SceneTransitions;

private:
    explicit ApplicationLocation(std::string name) : _name(std::move(name)) {}

    std::string _name;
};

}  // namespace game
