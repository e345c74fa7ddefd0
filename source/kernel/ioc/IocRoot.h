#pragma once

#include "core/tasks/TaskFactory.h"
#include "kernel/boot/IModule.h"
#include "kernel/ioc/MainContext.h"

namespace game {

// Holds the game's context, on the object "GameRoot", which outlives all scenes.
class GameRoot : public Component, public IContextView {
public:
    void OnDestroy() override;
    // Makes the context and moves the object below the parent.
    void Init(SceneObject& parent);

    Context* GetContext() const override { return context; }

    GameContext* context = nullptr;
};

// The kernel module that builds both contexts when it is started, and at the end of that frame sets
// off the start-up commands.
class IocRoot : public TaskFactory, public IModule, public IContextView {
public:
    void OnDestroy() override;

    TaskPtr GetInitializer(IModuleContainer& moduleContainer) override;
    void StartModule() override;
    void StopModule() override {}
    void Terminate() override {}
    void UpdateModule(float) override {}
    int Stage() const override { return 1; }

    // Has all that the kernel and the scene manager report dispatched as the signal of the same
    // name, if there is one. The game gets by with the few that SceneManagerEvents sends, so nobody
    // calls this.
    void HookupApplicationEvents();

    Context* GetContext() const override { return context; }
    Ref<game::GameRoot> GameRoot() const { return _gameRoot; }
    game::MainContext* MainContext() const { return context; }

    game::MainContext* context = nullptr;

private:
    template <class S, class... A>
    void Relay(Event<A...>& event);
    Routine StartAtFrameEnd();

    Ref<game::GameRoot> _gameRoot;
    Ref<IModuleContainer> _moduleContainer;
};

}  // namespace game
