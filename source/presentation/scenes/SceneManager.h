#pragma once

#include <map>

#include "core/collections/Pair.h"
#include "kernel/services/ComponentService.h"
#include "kernel/services/ISceneManager.h"
#include "presentation/scenes/SceneTransition.h"

namespace game {

class ISceneLoaderTask;

// The kernel's scene switch: one loader at a time, with the scene's exits, a transition effect and
// events for each stage.
class SceneManager : public ComponentService, public ISceneManager {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    Routine InitService(IServiceResolver& resolver) override;

    void SwitchScene(const std::string& newScene,
                     const std::vector<ActionPtr>& preloadActions) override;
    void SwitchScene(const std::string& newScene) override;

    SceneEvent& SceneRequested() override { return m_sceneRequested; }
    SceneEvent& SceneLoadStarted() override { return m_sceneLoadStarted; }
    SceneEvent& SceneLoaded() override { return m_sceneLoaded; }
    SceneEvent& TransitionOutStarted() override { return m_transitionOutStarted; }
    SceneEvent& TransitionOutEnded() override { return m_transitionOutEnded; }
    SceneEvent& TransitionInStarted() override { return m_transitionInStarted; }
    SceneEvent& TransitionInEnded() override { return m_transitionInEnded; }

    // An ordinary load, since no scene stays beside another; the removals are not looked at.
    TaskPtr GetAdditiveLoader(const std::string& sceneName,
                              const std::shared_ptr<Template>& sceneTransition,
                              const std::vector<Ref<SceneObject>>& removals) override;
    // A loader that isn't started yet.
    std::shared_ptr<ISceneLoaderTask> GetLoader(const std::string& sceneName,
                                                const std::shared_ptr<Template>& sceneTransition,
                                                const std::vector<ActionPtr>& preloadActions);
    const std::vector<TaskPtr>& LoadActions() const override { return m_loadActions; }
    void QueueLoadAction(TaskPtr task) { m_loadActions.push_back(std::move(task)); }
    std::string PendingLoad() const override;

    // For the loaders: the one that is switching scenes now.
    const std::shared_ptr<ISceneLoaderTask>& PendingLoadTask() const { return m_pendingLoad; }
    void SetPendingLoadTask(std::shared_ptr<ISceneLoaderTask> task) {
        m_pendingLoad = std::move(task);
    }
    // The one that is past its wait: others may have come and gone in the line behind it.
    void SetLoadingTask(const std::shared_ptr<ISceneLoaderTask>& task) { m_loading = task; }
    // Whether there is one besides the loader that asks.
    bool IsLoading(const ISceneLoaderTask& asking) const;
    // Passes the stages of a transition on.
    void HookTransition(Ref<SceneTransition> transition);
    void UnhookTransition(Ref<SceneTransition> transition);

    std::shared_ptr<Template> defaultSceneTransition;
    std::vector<StringPair> sceneMapping;
    float sceneUnloadTimeout = 5;
    bool asyncLoading = false;
    bool asyncPreloading = true;
    float additiveLoaderWatermark = 0.9f;
    float additiveLoaderDelay = 1;

private:
    void OnStartOut(Ref<SceneTransition> transition);
    void OnEndOut(Ref<SceneTransition> transition);
    void OnStartIn(Ref<SceneTransition> transition);
    void OnEndIn(Ref<SceneTransition> transition);
    static void Raise(const SceneEvent& event, std::string_view what);

    std::map<std::string, std::string> m_mapping;
    bool m_hasScene = false;
    std::shared_ptr<ISceneLoaderTask> m_pendingLoad;
    std::weak_ptr<ISceneLoaderTask> m_loading;
    std::vector<TaskPtr> m_loadActions;
    SceneEvent m_sceneRequested, m_sceneLoadStarted, m_sceneLoaded, m_transitionOutStarted,
        m_transitionOutEnded, m_transitionInStarted, m_transitionInEnded;
};

}  // namespace game
