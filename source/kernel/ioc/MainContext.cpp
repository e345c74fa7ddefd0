/*
 * Each context fills itself while it is constructed, so GameApplication::Instance() must already
 * yield the application. MainContext stores that reference before StartIoc passes it on.
 */
#include "kernel/ioc/MainContext.h"

#include "kernel/boot/GameApplication.h"
#include "kernel/ioc/ContextBindings.h"

namespace game {

MainContext::MainContext(Component& view)
    : BaseContext(view), _container(*GameApplication::Instance()) {
    StartIoc();
}

void MainContext::StartIoc() {
    ContextBindings::Run(*this, _container);
}

GameContext::GameContext(Component& view) : BaseContext(view) {
    StartIoc();
}

void GameContext::StartIoc() {
    ContextBindings::RunGame(*this, *GameApplication::Instance());
}

}  // namespace game
