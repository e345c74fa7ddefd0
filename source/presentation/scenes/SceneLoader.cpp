/*
 * Runs a loading scene. SceneLoader hides its objects, runs the load actions found below it one
 * after another, lets the minimum time pass, and then starts a load task for the real scene, which
 * it polls until OnLoaded reports the ending. ResourcesLoader is one of those actions and caches
 * the bundles and resources that its lists name. The routine and OnLoaded share the time marks,
 * the progress and the m_loaded flag.
 */
#include "presentation/scenes/SceneLoader.h"

#include "core/logging/CoreLogger.h"
#include "core/logging/ModuleLog.h"
#include "core/utilities/StringListAsset.h"
#include "engine/object/Template.h"
#include "engine/routine/Clock.h"
#include "kernel/boot/GameApplication.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::SceneManager);

// Joins the lists in their order and skips null ones. Names that occur twice stay twice.
std::vector<std::string> NamesIn(const std::vector<std::shared_ptr<StringListAsset>>& lists) {
    std::vector<std::string> names;
    for (const auto& list : lists)
        if (list) names.insert(names.end(), list->strings.begin(), list->strings.end());
    return names;
}

}  // namespace

void ResourcesLoader::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("resourceLists", resourceLists);
    fields("bundleLists", bundleLists);
}

RoutineFactory ResourcesLoader::Action() {
    // The factory may be called after this component is gone; the Ref then tests false and an
    // empty routine takes the place of the work.
    const Ref<ResourcesLoader> self = this;
    return [self] { return self ? self->Load() : Routine(); };
}

Routine ResourcesLoader::Load() {
    m_progress = 0;
    const Ref<IAssetManager> assets = GameApplication::Instance()->AssetManager();
    const RoutineFactory cacheResources = assets->GetResourceCacher(NamesIn(resourceLists));
    const RoutineFactory cacheBundles = assets->GetBundleCacher(NamesIn(bundleLists));
    m_progress = 1;
    // The bundles are waited for to their end before the resource routine is even created, so the
    // two never overlap.
    Routine bundles = cacheBundles();
    co_yield bundles;
    Routine resources = cacheResources();
    co_yield resources;
}

void SceneLoader::Describe(Fields& fields) {
    ObjectHider::Describe(fields);
    fields("realScene", realScene);
    fields("removals", removals);
    fields("cleanup", cleanup);
    fields("minimumTime", minimumTime);
    fields("sceneTransition", sceneTransition);
    fields("loadTimeout", loadTimeout);
}

void SceneLoader::OnFirstFrame() {
    StartRoutine(Load());
}

Routine SceneLoader::Load() {
    reactivate = true;
    Hide();
    const auto mark = [this] {
        m_realStart = Clock::RealTime();
        m_gameStart = Clock::Time();
        m_frameStart = Clock::FrameCount();
    };
    mark();
    const std::vector<Ref<ISceneLoadAction>> actions = GetComponentsInChildren<ISceneLoadAction>();
    // The real scene counts as one more share. With 3 actions the total is 4, so the actions bring
    // the progress to 0.75 and the scene fills the last quarter.
    const float total = static_cast<float>(actions.size()) + 1;
    float finished = 0;
    Log.Debug("SceneLoader beginning {} actions...", actions.size());
    const Ref<IGameApplication> kernel = GameApplication::Instance();
    for (const Ref<ISceneLoadAction>& action : actions) {
        const double start = Clock::RealTime();
        const std::int64_t startFrame = Clock::FrameCount();
        const RoutineHandle running = kernel->CoroutineFactory()->StartCoroutine(action->Action());
        // An action that has ended by the time StartCoroutine returns is not waited for.
        if (running.IsRunning()) co_yield Ended(running);
        Log.Info("performed load action {} in {} seconds and {} frames", action->Name(),
                 static_cast<float>(Clock::RealTime() - start), Clock::FrameCount() - startFrame);
        finished += 1;
        m_progress = finished / total;
        Log.Info("progress is {} ({}/{})", m_progress, finished, total);
    }
    Log.Debug(
        "beginning to proxy-load scene {}, actions took {} seconds real time, {} seconds game "
        "time, {} frames",
        realScene, static_cast<float>(Clock::RealTime() - m_realStart),
        static_cast<float>(Clock::Time() - m_gameStart), Clock::FrameCount() - m_frameStart);
    // Starts the count anew: the minimum time and the figures logged in OnLoaded leave out the
    // time that the actions took.
    mark();
    while (Clock::RealTime() - m_realStart < minimumTime) co_yield NextFrame;

    // Cleared before Start, since an ending reported from within Start would otherwise be wiped
    // out and the loop below would wait for good.
    m_loaded = false;
    const std::vector<Ref<SceneObject>> none;
    const TaskPtr loader = kernel->SceneManager()->GetAdditiveLoader(realScene, sceneTransition,
                                                                     cleanup ? removals : none);
    Log.Debug("starting additive loader {}", loader->Name());
    loader->Start(Handler<TaskEnding>(this, &SceneLoader::OnLoaded), loadTimeout);
    while (!m_loaded) {
        // By now finished equals the number of actions. With 3 actions and a loader that is half
        // done this gives 3.5 / 4 = 0.875.
        m_progress = (loader->Progress() + finished) / total;
        Log.Debug("progress is {} ({}/{}); loading progress is {}; yielding...", m_progress,
                  finished, total, loader->Progress());
        co_yield NextFrame;
    }
}

// Sets m_loaded after a failure too, because the routine's loop has no other way out, and shows
// again what Load had hidden.
void SceneLoader::OnLoaded(TaskEnding ending) {
    if (TaskEndingExtensions::IsOk(ending))
        Log.Debug(
            "done proxy-loading of scene {}: took {} seconds real-time, {} game time, {} frames",
            realScene, static_cast<float>(Clock::RealTime() - m_realStart),
            static_cast<float>(Clock::Time() - m_gameStart), Clock::FrameCount() - m_frameStart);
    else
        Log.Error("failed to load scene {}!", realScene);
    m_loaded = true;
    m_progress = 1;
    ShowAgain();
}

}  // namespace game
