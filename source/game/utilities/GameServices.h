#pragma once

#include "kernel/boot/GameApplication.h"
#include "kernel/ioc/IocRoot.h"

namespace game {

// The game's context, for code that isn't injected; none before the contexts stand.
inline GameContext* FindGameContext() {
    if (!GameApplication::Exists()) return nullptr;
    const Ref<IModuleContainer> modules = GameApplication::Instance()->ModuleContainer();
    const Ref<IocRoot> root = modules ? modules->Get<IocRoot>() : nullptr;
    const Ref<GameRoot> gameRoot = root ? root->GameRoot() : nullptr;
    return gameRoot ? gameRoot->context : nullptr;
}

// What the game's context binds to a class or interface.
template <class T>
Ref<T> FindGameService() {
    GameContext* context = FindGameContext();
    return context ? context->Injections().GetInstance<T>() : nullptr;
}

}  // namespace game
