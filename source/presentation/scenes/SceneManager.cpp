/*
 * Turns requests for scenes into loader tasks and reports their course as events. SwitchScene maps
 * the name, announces the request and starts a loader made by GetLoader, whose Done handler
 * announces the loaded scene. The loaders call back into the manager: they line up through its
 * pending and loading slots and have it hook their transition, whose four stages it passes on
 * under the name of the current scene.
 */
#include "presentation/scenes/SceneManager.h"

#include "core/logging/CoreLogger.h"
#include "core/logging/ModuleLog.h"
#include "engine/object/Template.h"
#include "presentation/scenes/SceneController.h"
#include "presentation/scenes/SceneLoaderTask.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::SceneManager);

}  // namespace

void SceneManager::Describe(Fields& fields) {
    ComponentService::Describe(fields);
    fields("defaultSceneTransition", defaultSceneTransition);
    fields("sceneMapping", sceneMapping);
    fields("sceneUnloadTimeout", sceneUnloadTimeout);
    fields("asyncLoading", asyncLoading);
    fields("asyncPreloading", asyncPreloading);
    fields("additiveLoaderWatermark", additiveLoaderWatermark);
    fields("additiveLoaderDelay", additiveLoaderDelay);
}

void SceneManager::OnCreate() {
    // If a name is mapped twice, the later pair wins.
    for (const StringPair& pair : sceneMapping) m_mapping[pair.First] = pair.Second;
}

Routine SceneManager::InitService(IServiceResolver& resolver) {
    _taskFactory = resolver.TaskFactory();
    co_return;
}

void SceneManager::SwitchScene(const std::string& newScene) {
    SwitchScene(newScene, {});
}

void SceneManager::SwitchScene(const std::string& newScene,
                               const std::vector<ActionPtr>& preloadActions) {
    // A name without a mapping is used as it is. The lookup is done once and not followed further:
    // with a to b and b to c, a request for a loads b.
    const auto found = m_mapping.find(newScene);
    const std::string mapped = found == m_mapping.end() ? newScene : found->second;
    Log.Debug("requested scene {} (mapped to {})", newScene, mapped);
    // Listeners get the mapped name, and get it before the loader exists, thus also for a request
    // that the loader then drops as a duplicate.
    m_sceneRequested.Invoke(mapped);
    GetLoader(mapped, defaultSceneTransition, preloadActions)->Start(-1);
}

std::shared_ptr<ISceneLoaderTask> SceneManager::GetLoader(
    const std::string& sceneName, const std::shared_ptr<Template>& sceneTransition,
    const std::vector<ActionPtr>& preloadActions) {
    // A null transition means the default one. If that is null too, the loader switches without an
    // effect.
    const auto loader = std::make_shared<SceneLoaderTask>(
        *this, sceneName, sceneTransition ? sceneTransition : defaultSceneTransition,
        preloadActions);
    // Runs at the end of the loader, good or bad. Until one scene has loaded, a failure is
    // critical, as there is no scene to fall back on; m_hasScene is never cleared, so later
    // failures pass without a message or event from here.
    loader->Done().Add(this, [this, sceneName](TaskEnding ending) {
        if (!TaskEndingExtensions::IsOk(ending)) {
            // Later ones leave the player in the scene before.
            if (!m_hasScene)
                Log.Critical("the game can't start: its first scene, {}, can't be opened",
                             sceneName);
            return;
        }
        m_hasScene = true;
        Log.Debug("loaded scene {}", sceneName);
        m_sceneLoaded.Invoke(sceneName);
    });
    return loader;
}

TaskPtr SceneManager::GetAdditiveLoader(const std::string& sceneName,
                                        const std::shared_ptr<Template>& sceneTransition,
                                        const std::vector<Ref<SceneObject>>&) {
    CoreLogger::LogWarning("loading a scene on top of another is not supported: " + sceneName +
                           " will replace it");
    return std::make_shared<SceneLoaderTask>(
        *this, sceneName, sceneTransition ? sceneTransition : defaultSceneTransition,
        std::vector<ActionPtr>());
}

std::string SceneManager::PendingLoad() const {
    return m_pendingLoad ? m_pendingLoad->SceneName() : "";
}

// Nobody has to clear the loading slot: a loader that is done or no longer exists counts as none,
// as the slot is only a weak pointer. The asking loader doesn't count either, or it would wait for
// itself.
bool SceneManager::IsLoading(const ISceneLoaderTask& asking) const {
    const auto task = m_loading.lock();
    return task && task.get() != &asking && !TaskStateExtensions::IsDone(task->State());
}

void SceneManager::HookTransition(Ref<SceneTransition> transition) {
    // Null comes from a template that holds no transition.
    if (!transition) return;
    transition->StartTransitionOut().Add(this, &SceneManager::OnStartOut);
    transition->EndTransitionOut().Add(this, &SceneManager::OnEndOut);
    transition->StartTransitionIn().Add(this, &SceneManager::OnStartIn);
    transition->EndTransitionIn().Add(this, &SceneManager::OnEndIn);
}

// Has to mirror HookTransition: a stage added there and not removed here would go on being
// reported.
void SceneManager::UnhookTransition(Ref<SceneTransition> transition) {
    if (!transition) return;
    transition->StartTransitionOut().Remove(this, &SceneManager::OnStartOut);
    transition->EndTransitionOut().Remove(this, &SceneManager::OnEndOut);
    transition->StartTransitionIn().Remove(this, &SceneManager::OnStartIn);
    transition->EndTransitionIn().Remove(this, &SceneManager::OnEndIn);
}

// The name is that of the scene that is current when the stage is reached, not the loader's
// target, so it can change between the stages of one transition. Without a controller, listeners
// get "<unknown>".
void SceneManager::Raise(const SceneEvent& event, std::string_view what) {
    Log.Info("scene manager received {} event", what);
    const Ref<ISceneController> controller = SceneController::Current();
    event.Invoke(controller ? controller->SceneName() : "<unknown>");
}

void SceneManager::OnStartOut(Ref<SceneTransition>) {
    Raise(m_transitionOutStarted, "start transition out");
}
void SceneManager::OnEndOut(Ref<SceneTransition>) {
    Raise(m_transitionOutEnded, "end transition out");
}
void SceneManager::OnStartIn(Ref<SceneTransition>) {
    Raise(m_transitionInStarted, "start transition in");
}
void SceneManager::OnEndIn(Ref<SceneTransition> transition) {
    Raise(m_transitionInEnded, "end transition in");
    // The end of the way in is the last stage, so the handlers go now. This runs from the very
    // event that it is removed from, which Event has to allow during a call.
    UnhookTransition(transition);
}

}  // namespace game
