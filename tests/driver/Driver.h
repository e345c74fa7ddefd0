#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>

#include "app/App.h"
#include "engine/object/SceneObject.h"
#include "game/ids/GameSceneID.h"
#include "support/ConsoleLines.h"
#include "support/ContentFolder.h"

// The whole game in a test: its real content and start, frames stepped by hand, the player's files
// in a folder of their own, no window. Player taps and drags in it (support/Player.h). For pictures
// make a hidden engine::Window first; then engine::Painter takes them.
class Driver {
public:
    // The settings are those of the connection to the game server, in the place of the game's own.
    // The editor is what the game runs in for its developers.
    explicit Driver(std::string level = game::App::FirstLevel, const std::string& settings = {},
                    bool isEditor = false);
    // Fails the test when a sound or what a clip moves was missing in the played scenes: the game
    // goes on without.
    ~Driver();

    // Frames of a thirtieth of a second, undrawn.
    void Step(int frames = 1);
    // Steps until the condition holds; false when it doesn't within so many seconds.
    bool Until(const std::function<bool()>& condition, double seconds = 30);
    // Whether the player can touch something: no switch of scenes is running, nothing locks the
    // touch.
    static bool CanTouch();
    // Whether that level is played within half a minute.
    bool Arrives(const std::string& level);
    // The same for a scene that is entered now.
    bool Enters(game::GameSceneID scene);
    // An active object by name or by a path of names. Raises an error that names it when there is
    // none.
    static engine::SceneObject& Find(const std::string& name);
    // Ends the game and starts it again with what the player did so far.
    void Restart();

    // The folder with the player's files: data, cache and pictures. From the next start on, files
    // below "content" stand before the game's own.
    const std::filesystem::path& Files() const { return m_files.path; }
    // What the console said since the last start.
    const ConsoleLines& Console() const { return *m_console; }

private:
    void Start();
    void End();

    std::string m_level;
    bool m_isEditor;
    ContentFolder m_files;
    std::optional<engine::Engine> m_engine;
    std::optional<ConsoleLines> m_console;
};
