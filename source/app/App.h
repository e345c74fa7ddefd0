#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/Engine.h"
#include "engine/object/Levels.h"

namespace game {

// Puts the game together on top of the engine; the program and the tests start it the same way.
class App {
public:
    // The level that the game opens with.
    static constexpr const char* FirstLevel = "Boot";

    // What the engine needs to run the game of a project's folder. What the player does is kept in
    // a folder of the user's own, found by the XDG rules (XDG_DATA_HOME, XDG_CACHE_HOME). Whoever
    // starts with a single scene plays there on other files.
    static EngineOptions Options(const std::filesystem::path& project,
                                 const std::string& level = FirstLevel);
    // False when Options found no place to keep anything: what is done now is lost afterwards.
    static bool IsDataKept();
    // Makes the game's classes, bindings and plain services known, for a start from the beginning.
    static void EnterRooms();
    // Asks for the first level, inside the life of an engine. Does all of the above first. A scene
    // opens through the game's own start, for a player who has finished the guided first steps.
    // Raises std::invalid_argument, with the names of all, when there is no such level.
    static std::shared_ptr<LevelLoad> Start(const std::string& level = FirstLevel);
};

}  // namespace game
