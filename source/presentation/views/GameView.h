#pragma once

#include "engine/device/Console.h"
#include "engine/ioc/View.h"
#include "kernel/signals/LifecycleSignals.h"

namespace game {

class GameStateModel;

// The base of every screen component that takes part in injection. When created it registers with
// the game's context, and then adds its listeners; when destroyed it leaves it and removes them. A
// view that is created before the contexts waits for them.
class GameView : public View {
public:
    enum class ViewType { GameView = 0, MainView = 1 };

    void Inject(Injector& injector) override;
    // Subclasses call these three of their base.
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnDestroy() override;

    // The class's name, once the view is registered.
    const std::string& Tag() const { return m_tag; }

protected:
    virtual void RegisterView();
    virtual void RegisterWithContextType(ViewType viewType);
    // Once, when the view is registered; and at the end of one that was.
    virtual void OnRegister();
    virtual void OnUnRegister();
    virtual void SetTag();
    // Where subclasses subscribe to signals and events, whose listeners fall silent with the view;
    // and where they take back what doesn't end by itself.
    virtual void AddListeners() {}
    virtual void RemoveListeners() {}
    virtual void OnStartGame() {}
    virtual void OnStartScene(const std::string&) {}

    Ref<StartSignal> startSignal;
    Ref<StartSceneSignal> sceneStartSignal;
    Ref<GameStateModel> gameStateModel;
    Ref<TaggedLogger> logger;

private:
    void FinishRegistration();
    Routine WaitForContexts();

    bool m_registerFired = false;
    std::string m_tag;
};

// A view that registers with the application's context instead.
class MainView : public GameView {
protected:
    void RegisterView() override { RegisterWithContextType(ViewType::MainView); }
};

}  // namespace game
