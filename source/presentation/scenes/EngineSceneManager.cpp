/*
 * Runs a scene switch as a coroutine of the application's task factory: it announces the request,
 * runs the preload actions in order, then loads the level. The asyncLoading flag decides whether
 * the actions and the load are waited for across frames.
 */
#include "presentation/scenes/EngineSceneManager.h"

#include "core/logging/CoreLogger.h"
#include "core/tasks/TaskFactory.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"

namespace game {

void EngineSceneManager::SwitchScene(const std::string& newScene,
                                     const std::vector<ActionPtr>& preloadActions) {
    // Captured by value, because the coroutine may still need them when the caller's arguments are
    // gone.
    const RoutineFactory routine = [this, newScene, preloadActions] {
        return Switch(newScene, preloadActions);
    };
    TaskFactory::OfApplication().As<ICoroutineFactory>()->StartCoroutine(routine);
}

Routine EngineSceneManager::Switch(std::string newScene, std::vector<ActionPtr> preloadActions) {
    m_sceneRequested.Invoke(newScene);
    for (const ActionPtr& action : preloadActions) {
        Routine preload = action->Run();
        if (asyncLoading) {
            co_yield preload;
        } else {
            // Steps the action to its end without giving up the frame.
            while (preload.Step()) {
            }
        }
    }
    CoreLogger::LogNotice("EngineSceneManager", "switching to scene " + newScene);
    // The event goes out once per switch: before Load when asyncLoading is set, after it
    // otherwise.
    if (asyncLoading) m_sceneLoadStarted.Invoke(newScene);
    const std::shared_ptr<LevelLoad> load = Levels::Load(newScene);
    if (asyncLoading)
        co_yield load;
    else
        m_sceneLoadStarted.Invoke(newScene);
}

TaskPtr EngineSceneManager::GetAdditiveLoader(const std::string& sceneName,
                                              const std::shared_ptr<Template>&,
                                              const std::vector<Ref<SceneObject>>&) {
    const TaskPtr task =
        TaskFactory::OfApplication()->FromAsyncOperation(Levels::LoadAdditive(sceneName));
    task->SetName("load scene " + sceneName);
    return task;
}

}  // namespace game
