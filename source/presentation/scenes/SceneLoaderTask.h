#pragma once

#include "core/tasks/ControllerTask.h"
#include "presentation/scenes/SceneManager.h"

namespace game {

// A task that loads a scene.
class ISceneLoaderTask : public virtual ITask {
public:
    virtual const std::string& SceneName() const = 0;
};

// Carries out one scene switch: waits for the one before, lets the old scene run its exits with a
// transition among them, runs the preload actions and loads the level. However it ends, it makes
// room for the next switch and lets its transition go to its end.
class SceneLoaderTask : public ControllerTask, public ISceneLoaderTask {
public:
    SceneLoaderTask(SceneManager& sceneManager, std::string sceneName,
                    std::shared_ptr<Template> sceneTransition,
                    std::vector<ActionPtr> preloadActions);

    const std::string& SceneName() const override { return m_sceneName; }
    Event<>& SceneLoadStarted() { return m_sceneLoadStarted; }
    using ControllerTask::Cancel;
    using ControllerTask::Start;
    // Not supported: the load goes on.
    void Cancel() override;
    void InvokeDone(TaskEnding ending) override;

protected:
    Routine Controller() override;

    // True when the same scene is being loaded already; else this is the pending load, and the one
    // before it, if any, is to be waited for.
    bool TakeSlot(std::string_view what, std::shared_ptr<ISceneLoaderTask>& earlier);
    Routine WaitFor(std::shared_ptr<ISceneLoaderTask> earlier);
    Ref<SceneManager> m_sceneManager;
    std::string m_sceneName;
    std::shared_ptr<Template> m_sceneTransition;
    Ref<SceneTransition> m_effect;

private:
    Ref<SceneTransition> InjectTransition(ISceneController& controller);
    Routine RunPreloadActions();
    Routine Unload();
    void OnLevelLoaded(int level);
    void EndEffect(TaskEnding ending);

    std::vector<ActionPtr> m_preloadActions;
    Ref<ISceneController> m_oldScene;
    Handler<int> m_onLoaded;
    Event<> m_sceneLoadStarted;
    double m_loadStart = -1;
    std::int64_t m_loadStartFrame = -1;
};

}  // namespace game
