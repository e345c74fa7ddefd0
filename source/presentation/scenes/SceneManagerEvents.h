#pragma once

#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/device/Console.h"
#include "kernel/services/ICrashTools.h"
#include "kernel/services/ISceneManager.h"
#include "kernel/signals/LifecycleSignals.h"

namespace game {

// Turns what the kernel and the scene manager report into signals: level loads, the first scene,
// pause and quit.
class SceneManagerEvents : public Object {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

private:
    void OnLevelLoaded();
    void OnFirstSceneLoaded(const std::string& sceneName);

    Ref<SceneLoadedSignal> sceneLoadedSignal;
    Ref<FirstSceneLoadedSignal> firstSceneLoadedSignal;
    Ref<GamePausedSignal> gamePausedSignal;
    Ref<GameQuitSignal> gameQuitSignal;
    Ref<ICrashTools> crashTools;
    Ref<TaggedLogger> logger;

    Ref<ISceneManager> m_sceneManager;
    std::shared_ptr<Template> m_crashReport;  // put into each new level
};

}  // namespace game
