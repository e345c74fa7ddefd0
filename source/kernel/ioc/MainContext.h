#pragma once

#include "kernel/ioc/BaseContext.h"

namespace game {

class IGameApplication;

// The application's context: the framework's signals, commands, models and services. The root.
class MainContext : public BaseContext {
public:
    explicit MainContext(Component& view);

private:
    void StartIoc();

    IGameApplication& _container;
};

// The game's own context, a child of the application's: what the wedding game adds to it. The views
// of the scenes register here.
class GameContext : public BaseContext {
public:
    explicit GameContext(Component& view);

private:
    void StartIoc();
};

}  // namespace game
