#pragma once

#include <string>
#include <vector>

#include "core/document/DataElement.h"
#include "game/ids/GameSceneID.h"

namespace game {

// Counts what happens in the game. Values go in pairs: a name and what it stands for.
class FNFlurry {
public:
    using Values = std::vector<DataElement>;

    static void Count(const std::string& eventName, const Values& values = {});
    // With the minutes played and the number of the session.
    static void CountWithLuanchInfo(const std::string& eventName, Values values = {});
    static void CountSceneEntry(GameSceneID id);
    static void TimeStart(const std::string& eventName);
    static void TimeEnd(const std::string& eventName);

    static std::string SceneName(GameSceneID id);
    // The timed event of a scene.
    static std::string GetSceneDurationKey(GameSceneID id);
};

}  // namespace game
