/*
 * Carries a scene switch from the request to the loaded level. Controller takes the manager's
 * pending slot, waits for the loader before it, checks that the level exists, lets the old scene
 * run its exits, runs the preload actions and loads the level. The loaders keep their order
 * through two slots in the scene manager: the latest request, and the loader that is past its
 * wait. InvokeDone undoes what a loader has set up, whether it succeeded or failed.
 */
#include "presentation/scenes/SceneLoaderTask.h"

#include <stdexcept>

#include "core/logging/CoreLogger.h"
#include "core/logging/ModuleLog.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/routine/Clock.h"
#include "kernel/boot/GameApplication.h"
#include "presentation/scenes/SceneController.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::SceneManager);

}  // namespace

SceneLoaderTask::SceneLoaderTask(SceneManager& sceneManager, std::string sceneName,
                                 std::shared_ptr<Template> sceneTransition,
                                 std::vector<ActionPtr> preloadActions)
    : m_sceneManager(&sceneManager),
      m_sceneName(std::move(sceneName)),
      m_sceneTransition(std::move(sceneTransition)),
      m_preloadActions(std::move(preloadActions)) {
    SetName("loading scene " + m_sceneName);
}

void SceneLoaderTask::Cancel() {
    Log.Error("cancel requested on loading of scene {}, but is not supported!", m_sceneName);
}

// Each new loader replaces the pending one and gets it as the one to wait for, which forms a line.
// While A loads, a request for B becomes pending with A as its earlier one; a second request for B
// then ends here, while one for C waits on B. The name is compared with the latest request only.
bool SceneLoaderTask::TakeSlot(std::string_view what, std::shared_ptr<ISceneLoaderTask>& earlier) {
    earlier = m_sceneManager->PendingLoadTask();
    if (earlier && earlier->SceneName() == m_sceneName) {
        Log.Notice("{}: pending request for the same scene ({}); ending operation", Name(),
                   m_sceneName);
        return true;
    }
    Log.Debug("setting pending load to {}{}", what, Name());
    m_sceneManager->SetPendingLoadTask(Self(this));
    return false;
}

// The earlier loader is taken by value, because the routine goes on over many frames after the
// call and has to keep that task alive to read its state.
Routine SceneLoaderTask::WaitFor(std::shared_ptr<ISceneLoaderTask> earlier) {
    if (earlier) {
        Log.Notice("{}: waiting on loader {}...", Name(), earlier->Name());
        while (!TaskStateExtensions::IsDone(earlier->State())) co_yield NextFrame;
        Log.Notice("{}: waiting on loader {} done!", Name(), earlier->Name());
    }
    // The earlier one may have given up its own wait.
    while (m_sceneManager->IsLoading(*this)) co_yield NextFrame;
    // No yield lies between the last check and this line, so of several loaders released in one
    // frame just one gets through; the next then finds IsLoading true.
    m_sceneManager->SetLoadingTask(Self(this));
}

Routine SceneLoaderTask::Controller() {
    std::shared_ptr<ISceneLoaderTask> earlier;
    if (TakeSlot("", earlier)) co_return;
    Routine waiting = WaitFor(earlier);
    co_yield waiting;
    // Before anything of the old scene ends.
    if (!Levels::Exists(m_sceneName))
        throw std::runtime_error("there is no level named " + m_sceneName);

    Routine unloading = Unload();
    co_yield unloading;

    m_loadStart = Clock::RealTime();
    m_loadStartFrame = Clock::FrameCount();
    Routine preloading = RunPreloadActions();
    // With asyncPreloading the actions may spread over frames. Otherwise they are stepped in a
    // tight loop until the routine ends, and the game stands still for that long.
    if (m_sceneManager->asyncPreloading)
        co_yield preloading;
    else
        while (preloading.Step()) {
        }

    // The handler is kept in m_onLoaded so that InvokeDone can remove it. It holds the task
    // weakly, since a shared pointer stored in the task's own member would keep the task alive
    // through itself.
    m_onLoaded = Handler<int>([task = std::weak_ptr<SceneLoaderTask>(Self(this))](int level) {
        if (const auto self = task.lock()) self->OnLevelLoaded(level);
    });
    // Hooked up before Levels::Load is called, so that the event can't come before the handler.
    GameApplication::Instance()->ApplicationEvents().LevelLoaded().Add(m_onLoaded);
    std::shared_ptr<LevelLoad> load;
    if (m_sceneManager->asyncLoading) {
        Log.Debug("Loading new scene {} asynchronously...", m_sceneName);
        m_sceneLoadStarted.Invoke();
        load = Levels::Load(m_sceneName);
        co_yield load;
    } else {
        load = Levels::Load(m_sceneName);
        m_progress = 1;
        Log.Debug("Loading new scene {} synchronously...", m_sceneName);
        co_yield FrameEnd;
        co_yield FrameEnd;
        m_sceneLoadStarted.Invoke();
    }
    if (load->HasFailed()) throw std::runtime_error("the level " + m_sceneName + " is unreadable");
}

Routine SceneLoaderTask::Unload() {
    const double start = Clock::RealTime();
    // Kept in m_oldScene as well, so that InvokeDone can let the old scene go on if the switch
    // fails later. Without a controller there are no exits to wait for, and the load goes straight
    // on.
    const Ref<ISceneController> controller = m_oldScene = SceneController::Current();
    if (!controller) {
        Log.Warning("Unable to find Morvane Scene Controller!");
        co_return;
    }
    // The effect has to be in the scene before PrepareToUnload, because a controller refuses new
    // exits while it runs those it has.
    if (m_sceneTransition) {
        Log.Info("injecting effect {} into the scene", m_sceneTransition->GetName());
        m_effect = InjectTransition(*controller);
    }
    controller->PrepareToUnload();
    Log.Info("{}: waiting for current scene {} to be ready to unload", Name(),
             controller->SceneName());
    // Exits that take too long don't block the switch: with the default of 5 seconds the wait ends
    // after that time, and OnSceneClosing is called even if the scene isn't ready. The controller
    // is tested in each pass because it may vanish between frames.
    while (controller && !controller->ReadyToUnload() &&
           Clock::RealTime() - start <= m_sceneManager->sceneUnloadTimeout)
        co_yield NextFrame;
    // Another level load may have ended the scene meanwhile.
    if (!controller) co_return;
    Log.Info("scene {} done - wait took {} seconds", controller->SceneName(),
             static_cast<float>(Clock::RealTime() - start));
    controller->OnSceneClosing();
}

// A template may carry several transitions. They all come along in the copy, but just the first is
// hooked to the manager and followed as m_effect; with none, the result is null.
Ref<SceneTransition> SceneLoaderTask::InjectTransition(ISceneController& controller) {
    SceneObject& copy = World::Instantiate(*m_sceneTransition);
    const auto transitions = copy.GetComponents<SceneTransition>();
    const Ref<SceneTransition> first = transitions.empty() ? nullptr : transitions.front();
    m_sceneManager->HookTransition(first);
    copy.Persist();
    copy.GetTransform().SetParent(&controller.Transform());
    for (const Ref<SceneTransition>& transition : transitions)
        Log.Info("\tinjecting effect {}", transition->ClassName());
    return first;
}

Routine SceneLoaderTask::RunPreloadActions() {
    for (const ActionPtr& action : m_preloadActions) {
        Routine work = action->Run();
        co_yield work;
    }
}

void SceneLoaderTask::InvokeDone(TaskEnding ending) {
    // A later loader may have taken the slot already. Clearing it then would make the next request
    // miss that loader and not wait for it.
    if (m_sceneManager && m_sceneManager->PendingLoadTask().get() == this) {
        Log.Debug("resetting pending load from {} to null", Name());
        m_sceneManager->SetPendingLoadTask(nullptr);
    }
    // The handler is empty if the task ended before the load, and the application may be gone when
    // a task ends during shutdown.
    if (m_onLoaded && GameApplication::Exists())
        GameApplication::Instance()->ApplicationEvents().LevelLoaded().Remove(m_onLoaded);
    if (const auto scene = m_oldScene.As<SceneController>();
        scene && !TaskEndingExtensions::IsOk(ending))
        scene->Resume();
    EndEffect(ending);
    // The base comes last, so that whatever it sets off finds the slot free and the old scene
    // running again.
    ControllerTask::InvokeDone(ending);
}

// After a successful load an effect that is already playing is left alone.
void SceneLoaderTask::EndEffect(TaskEnding ending) {
    if (!m_effect) return;
    // The old scene had nobody to play it.
    if (m_effect->GetStage() == SceneTransition::Stage::Inactive) m_effect->GetObject().Destroy();
    // One that covers the screen gets the sign that no level load will give it.
    else if (!TaskEndingExtensions::IsOk(ending))
        m_effect->OnLevelLoaded();
}

void SceneLoaderTask::OnLevelLoaded(int) {
    Log.Debug("requested scene {} was loaded; loading took {} seconds and {} frames", m_sceneName,
              static_cast<float>(Clock::RealTime() - m_loadStart),
              Clock::FrameCount() - m_loadStartFrame);
    // Back to the values that the fields hold while no load is being timed.
    m_loadStart = -1;
    m_loadStartFrame = -1;
}

}  // namespace game
