#pragma once

#include "data/database/GameDB.h"
#include "kernel/boot/Module.h"

namespace game {

// The kernel module that opens the game database. All of it happens in the initialiser's one step,
// so the database is there before the contexts are built.
class GameDbInitializer : public Module {
public:
    void OnCreate() override;
    void OnDestroy() override;
    Routine ModuleInitializer() override;

    // None before the initialiser has run.
    Ref<game::GameDB> GameDB() const { return _gameDB.get(); }

private:
    void OnApplicationPause(bool paused);

    Owned<game::GameDB> _gameDB;
};

}  // namespace game
