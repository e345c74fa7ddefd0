/*
 * Loads a level beside those already open, in the steps of the Controller coroutine. It asks
 * TakeSlot for its turn, waits for the earlier loader, then loads with activation held back until
 * the watermark is reached and the delay has passed. The transition's exit plays before the level
 * is let in, and its fade-in after the removals are destroyed, so the swap falls between the two.
 * Cancel only sets a flag that the loading loop reads, and InvokeDone turns the outcome into a
 * cancelled ending.
 */
#include "presentation/scenes/AdditiveSceneLoaderTask.h"

#include <stdexcept>

#include "core/logging/CoreLogger.h"
#include "core/logging/Debugger.h"
#include "core/logging/ModuleLog.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::SceneManager);

}  // namespace

AdditiveSceneLoaderTask::AdditiveSceneLoaderTask(SceneManager& sceneManager, std::string sceneName,
                                                 float watermark,
                                                 std::shared_ptr<Template> sceneTransition,
                                                 std::vector<Ref<SceneObject>> removals,
                                                 float delay)
    : SceneLoaderTask(sceneManager, std::move(sceneName), std::move(sceneTransition), {}),
      m_watermark(watermark),
      m_removals(std::move(removals)),
      m_delay(delay) {
    SetName("additive load scene " + m_sceneName);
}

void AdditiveSceneLoaderTask::InvokeDone(TaskEnding ending) {
    // A cancelled Controller leaves by a plain co_return, just as a successful one ends normally,
    // so the ending is corrected here before the base class gets it.
    if (m_endedCancelled) ending = TaskEnding::Cancelled;
    SceneLoaderTask::InvokeDone(ending);
    if (TaskEndingExtensions::IsOk(ending))
        Log.Info("additive load of scene {} has invoked done", m_sceneName);
}

void AdditiveSceneLoaderTask::MakeEffect() {
    // Without a transition m_effect stays empty, and Controller then skips both halves of the
    // effect.
    if (!m_sceneTransition) return;
    SceneObject& copy = World::Instantiate(*m_sceneTransition);
    copy.Persist();
    m_effect = copy.GetComponent<SceneTransition>();
    Debugger::Assert(!!m_effect, "sceneTransition cannot be null!");
}

Routine AdditiveSceneLoaderTask::Controller() {
    std::shared_ptr<ISceneLoaderTask> earlier;
    // A true result ends the task before any level is touched.
    if (TakeSlot("additive loader: ", earlier)) co_return;
    Routine waiting = WaitFor(earlier);
    co_yield waiting;
    if (!Levels::Exists(m_sceneName))
        throw std::runtime_error("there is no level named " + m_sceneName);

    Log.Info("starting additive async load of scene {}", m_sceneName);
    const std::shared_ptr<LevelLoad> load = Levels::LoadAdditive(m_sceneName);
    load->AllowActivation(false);
    m_progress = 0;
    // With a watermark of 0.9, a progress of 0.5 waits for another frame and 0.9 leaves the loop.
    while (load->Progress() < m_watermark) {
        // The flag is read only here: once the watermark is reached, a later Cancel no longer
        // stops the load.
        if (m_cancelled) {
            m_endedCancelled = true;
            co_return;
        }
        co_yield NextFrame;
        if (load->Progress() < m_progress)
            Log.Notice("time travel in scene loader - loading the next scene and calling done");
        m_progress = load->Progress();
    }
    // Full progress is set before the delay, the exit sequence and the activation, so 1 doesn't
    // mean that the level can be seen yet.
    m_progress = 1;
    co_yield Seconds(m_delay);

    MakeEffect();
    if (m_effect) {
        Routine out = m_effect->ExitSequence()();
        co_yield out;
    }
    Log.Info("allowing scene additive load operation to complete");
    load->AllowActivation(true);
    co_yield load;
    // Checked before the removals, so that a level that failed to load doesn't cost the old
    // objects.
    if (load->HasFailed()) throw std::runtime_error("the level " + m_sceneName + " is unreadable");
    Log.Info("done additive load of scene {}", m_sceneName);
    for (const Ref<SceneObject>& removal : m_removals)
        if (removal) removal->Destroy();
    if (m_effect) {
        m_effect->OnLevelLoaded();
        Log.Info("additive load of scene {} will now handle transition {}", m_sceneName,
                 m_effect->GetName());
        Routine in = m_effect->WaitForFadein()();
        co_yield in;
    }
    ReportStrangePending();
    Log.Info("additive load of scene {} will now invoke done", m_sceneName);
}

// The slot should still hold this task at the end of the load; anything else is logged and left as
// it is.
void AdditiveSceneLoaderTask::ReportStrangePending() const {
    const std::shared_ptr<ISceneLoaderTask>& pending = m_sceneManager->PendingLoadTask();
    if (!pending)
        Log.Error("{}: pending load is null!", Name());
    else if (pending.get() != this)
        Log.Error("{}: no need to reset pending since it is already somebody else: {}", Name(),
                  pending->Name());
}

}  // namespace game
