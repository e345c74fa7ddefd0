#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/tasks/IEnumerableAction.h"
#include "kernel/services/IService.h"

namespace engine {
class SceneObject;
class Template;
}  // namespace engine

namespace game {

// Switches scenes by name. Every event carries a scene name.
class ISceneManager : public virtual IService {
public:
    using SceneEvent = Event<const std::string&>;

    // The actions run between the end of the old scene and the load of the new one.
    virtual void SwitchScene(const std::string& newScene,
                             const std::vector<ActionPtr>& preloadActions) = 0;
    virtual void SwitchScene(const std::string& newScene) = 0;

    virtual SceneEvent& SceneRequested() = 0;
    virtual SceneEvent& SceneLoadStarted() = 0;
    virtual SceneEvent& SceneLoaded() = 0;
    virtual SceneEvent& TransitionOutStarted() = 0;
    virtual SceneEvent& TransitionOutEnded() = 0;
    virtual SceneEvent& TransitionInStarted() = 0;
    virtual SceneEvent& TransitionInEnded() = 0;

    // A task that loads the scene on top of the others.
    virtual TaskPtr GetAdditiveLoader(const std::string& sceneName,
                                      const std::shared_ptr<Template>& sceneTransition,
                                      const std::vector<Ref<SceneObject>>& removals) = 0;
    virtual const std::vector<TaskPtr>& LoadActions() const = 0;
    // The scene on its way; empty when there is none.
    virtual std::string PendingLoad() const = 0;
};

}  // namespace game
