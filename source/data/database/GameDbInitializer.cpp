/*
 * Creates the game database when the kernel runs this module's initialiser, and terminates it when
 * the module is destroyed. In the editor, a level with "Upload" in its name gets the local
 * database; everything else gets the one set up from the configuration.
 */
#include "data/database/GameDbInitializer.h"

#include "core/document/DataElement.h"
#include "core/logging/CoreLogger.h"
#include "core/utilities/TextOf.h"
#include "engine/device/Application.h"
#include "engine/object/Levels.h"
#include "engine/routine/Routine.h"
#include "kernel/boot/GameApplication.h"

namespace game {

void GameDbInitializer::OnCreate() {
    Module::OnCreate();
    Application::PauseChanged().Add(this, &GameDbInitializer::OnApplicationPause);
}

void GameDbInitializer::OnDestroy() {
    // The module may be destroyed before its initialiser has run, and then there is nothing to
    // terminate.
    Module::OnDestroy();
    // The store itself goes with the module's memory: others may still save in their own last hook.
    if (_gameDB) _gameDB->Terminate();
}

Routine GameDbInitializer::ModuleInitializer() {
    Console::Log(
        "GameDbInitializer - ModuleInitializer start "
        "--------------------------------------------1");
    _gameDB = MakeOwned<game::GameDB>();
    const bool isUpload = Levels::CurrentName().find("Upload") != std::string::npos;
    if (isUpload && Application::Facts().isEditor) {
        _gameDB->InitLocalDB();
    } else {
        DataElement settings;
        // If reading the configuration fails, settings stays as constructed and InitDB still runs
        // with it.
        Guarded("reading the database's configuration",
                [&] { settings = GameApplication::GetConfiguration("database"); });
        _gameDB->InitDB(settings);
    }
    CoreLogger::LogDebug("GameDbInitializer", "done with Init");
    Console::Log(
        "GameDbInitializer - ModuleInitializer end --------------------------------------------2");
    co_return;
}

void GameDbInitializer::OnApplicationPause(bool paused) {
    CoreLogger::LogDebug("GameDbInitializer", "OnApplicationPause " + TextOf(paused));
}

}  // namespace game
