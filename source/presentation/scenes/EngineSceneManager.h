#pragma once

#include "kernel/services/ISceneManager.h"
#include "kernel/services/NullServices.h"

namespace game {

// The plain scene manager that the kernel falls back on: it loads levels by their names, without
// transitions.
class EngineSceneManager : public NullService, public ISceneManager {
public:
    using ISceneManager::SwitchScene;
    void SwitchScene(const std::string& newScene,
                     const std::vector<ActionPtr>& preloadActions) override;
    void SwitchScene(const std::string& newScene) override { SwitchScene(newScene, {}); }

    SceneEvent& SceneRequested() override { return m_sceneRequested; }
    SceneEvent& SceneLoadStarted() override { return m_sceneLoadStarted; }
    // These are offered, and never go out.
    SceneEvent& SceneLoaded() override { return m_sceneLoaded; }
    SceneEvent& TransitionOutStarted() override { return m_transitionOutStarted; }
    SceneEvent& TransitionOutEnded() override { return m_transitionOutEnded; }
    SceneEvent& TransitionInStarted() override { return m_transitionInStarted; }
    SceneEvent& TransitionInEnded() override { return m_transitionInEnded; }

    // The transition and the removals are not used.
    TaskPtr GetAdditiveLoader(const std::string& sceneName,
                              const std::shared_ptr<Template>& sceneTransition,
                              const std::vector<Ref<SceneObject>>& removals) override;
    // There are none.
    std::vector<Ref<SceneObject>> Transitions() const { return {}; }
    // Passed over.
    void QueueLoadAction(const TaskPtr&) {}
    const std::vector<TaskPtr>& LoadActions() const override { return m_loadActions; }
    std::string PendingLoad() const override { return {}; }

    // With false, the actions before a switch run inside the call.
    bool asyncLoading = true;

private:
    Routine Switch(std::string newScene, std::vector<ActionPtr> preloadActions);

    SceneEvent m_sceneRequested, m_sceneLoadStarted, m_sceneLoaded;
    SceneEvent m_transitionOutStarted, m_transitionOutEnded;
    SceneEvent m_transitionInStarted, m_transitionInEnded;
    std::vector<TaskPtr> m_loadActions;  // always empty
};

}  // namespace game
