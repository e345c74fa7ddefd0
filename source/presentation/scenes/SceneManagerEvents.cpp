/*
 * Translates application and scene manager events into injected signals and leaves bread crumbs
 * with the crash tools. Inject has to come before Init, which uses the logger at once and adds
 * handlers that use the signals without a test.
 */
#include "presentation/scenes/SceneManagerEvents.h"

#include "engine/ioc/Injector.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "kernel/boot/GameApplication.h"

namespace game {

void SceneManagerEvents::Inject(Injector& injector) {
    injector(sceneLoadedSignal);
    injector(firstSceneLoadedSignal);
    injector(gamePausedSignal);
    injector(gameQuitSignal);
    injector(crashTools);
    injector(logger);
}

void SceneManagerEvents::Init() {
    logger->Log("SceneManagerEvents", "Init");
    // Loaded once and copied after each level load; if it is null, no copy is made.
    m_crashReport = Resources::Load<Template>("Debug/OnSceneUnloadCrashToolsImpl");
    const Ref<IGameApplication> kernel = GameApplication::Instance();
    m_sceneManager = kernel->ServiceResolver()->Get<ISceneManager>();
    IApplicationEvents& events = kernel->ApplicationEvents();
    events.LevelLoaded().Add(this, [this](int) { OnLevelLoaded(); });
    // Without a scene manager the first-scene signal isn't sent, while the other signals still
    // work.
    if (m_sceneManager)
        m_sceneManager->SceneLoaded().Add(this, &SceneManagerEvents::OnFirstSceneLoaded);
    events.Paused().Add(this, [this] { gamePausedSignal->Dispatch(); });
    events.Quit().Add(this, [this] { gameQuitSignal->Dispatch(); });
}

void SceneManagerEvents::OnLevelLoaded() {
    const std::string level = Levels::CurrentName();
    crashTools->AddBreadCrumb("On scene loaded: " + level);
    sceneLoadedSignal->Dispatch(level);
    if (m_crashReport) World::Instantiate(*m_crashReport);
}

void SceneManagerEvents::OnFirstSceneLoaded(const std::string& sceneName) {
    // Removed before the dispatch, so a scene loaded in response isn't taken for the first again.
    m_sceneManager->SceneLoaded().Remove(this, &SceneManagerEvents::OnFirstSceneLoaded);
    crashTools->AddBreadCrumb("On FIRST scene loaded: " + sceneName);
    firstSceneLoadedSignal->Dispatch(sceneName);
}

}  // namespace game
