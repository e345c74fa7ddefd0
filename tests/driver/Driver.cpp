/*
 * Runs the real game inside a test process. Start points the environment at the test's own folder,
 * builds the engine and then the console listener, and starts the game at the chosen level. End
 * takes both down again, and Restart is one after the other on the same folder. Until steps frames
 * and asks a condition between them; Arrives and Enters are built on it.
 */
#include "driver/Driver.h"

#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/resource/Preferences.h"
#include "engine/routine/FrameLoop.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/SceneSwitchControl.h"
#include "support/Folders.h"

using namespace engine;

namespace {

constexpr double FrameTime = 1.0 / 30;

}  // namespace

Driver::Driver(std::string level, const std::string& settings, bool isEditor)
    : m_level(std::move(level)), m_isEditor(isEditor) {
    // Must be written before Start, which hands the content folder to the engine. The file stays
    // in m_files, so it holds after Restart, too.
    if (!settings.empty()) m_files.Add("content/LocalFramework/Config/connection.json", settings);
    Start();
}

void Driver::Start() {
    setenv("XDG_DATA_HOME", (m_files.path / "data").c_str(), 1);
    setenv("XDG_CACHE_HOME", (m_files.path / "cache").c_str(), 1);
    setenv("XDG_PICTURES_DIR", (m_files.path / "pictures").c_str(), 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);  // test machines have no sound card
    EngineOptions options = game::App::Options(projectFolder);
    options.contentFolders.insert(options.contentFolders.begin(), m_files.path / "content");
    if (m_isEditor) {
        options.facts.isEditor = options.facts.isDebugBuild = true;
        options.facts.platform = Platform::Linux;
    }
    m_engine.emplace(std::move(options));
    m_console.emplace();
    // The question for the age, which would cover the title page, has been answered.
    if (!Preferences::HasKey("GameAgeGateAgeKey")) Preferences::SetInt("GameAgeGateAgeKey", 6);
    game::App::Start(m_level);
}

void Driver::End() {
    // Read here because the reset below drops the lines. Restart passes through End as well, so
    // each run is checked before it is forgotten.
    for (const std::string& line : m_console->lines)
        if (line.starts_with("The sound ") || line.starts_with("The clip ")) ADD_FAILURE() << line;
    // Made after the engine, so it goes first.
    m_console.reset();
    m_engine.reset();
}

Driver::~Driver() {
    End();
}

void Driver::Restart() {
    End();
    Start();
}

void Driver::Step(int frames) {
    while (frames-- > 0) FrameLoop::Step(FrameTime, false);
}

bool Driver::Until(const std::function<bool()>& condition, double seconds) {
    // Counts game time, not the clock on the wall: 30 seconds are about 900 steps. The condition
    // is asked before each step and once more after the last, so one that holds already costs no
    // frame.
    for (double passed = 0; passed < seconds; passed += FrameTime) {
        if (condition()) return true;
        Step();
    }
    return condition();
}

bool Driver::CanTouch() {
    const Ref<game::GameMainController> controller = game::GameMainController::Instance();
    return controller && controller->GetTouchEnable() && !game::GameMainController::CurrentSwitch();
}

bool Driver::Arrives(const std::string& level) {
    // The level's name alone is not enough, as the switch may still be running and the touch
    // locked.
    return Until([&] { return Levels::CurrentName() == level && CanTouch(); });
}

bool Driver::Enters(game::GameSceneID scene) {
    // A refused scene returns false at once instead of waiting out the half minute.
    return game::GameMainController::EnterScene(scene) &&
           Arrives(game::GameSceneIDExtensions::GetSceneName(scene));
}

SceneObject& Driver::Find(const std::string& name) {
    const Ref<SceneObject> found = World::Find(name);
    if (!found) throw std::runtime_error("There is no \"" + name + "\" in the game now.");
    return *found;
}
