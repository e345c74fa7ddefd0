/*
 * Takes a scene from its start to its unloading. OnCreate makes the newest controller current, and
 * the first frame starts StartScene, which waits for the entries, gathers the resource libraries
 * and announces the start. PrepareToUnload runs the exits in parallel and then sets
 * m_readyToUnload, which OnSceneClosing expects; Resume calls that off. Extra entries and exits
 * have to be added before their phase begins.
 */
#include "presentation/scenes/SceneController.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/logging/CoreLogger.h"
#include "core/logging/ModuleLog.h"
#include "core/tasks/EnumerableAction.h"
#include "engine/object/Levels.h"
#include "engine/routine/Clock.h"
#include "kernel/boot/GameApplication.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::SceneManager);

// Shared by all controllers. A reference tests false once its object is gone, which is how dead
// ones are told apart.
std::vector<Ref<SceneController>> activeControllers;
Ref<SceneController> current;

}  // namespace

Ref<ISceneController> SceneController::Current() {
    // Without a live controller the application itself stands in; null is left for when there is
    // no application either.
    if (current) return current;
    return GameApplication::Exists() ? Ref<ISceneController>(GameApplication::Instance()) : nullptr;
}

void SceneController::Describe(Fields& fields) {
    game::TaskFactory::Describe(fields);
    fields("handleBackButton", handleBackButton);
    fields("sceneName", sceneName);
}

std::string SceneController::SceneName() const {
    return sceneName.empty() ? Levels::CurrentName() : sceneName;
}

void SceneController::OnCreate() {
    ComponentDispatcher::OnCreate();
    const std::string name = SceneName();
    // Dead references go first, since the check below calls SceneName on those that remain.
    std::erase_if(activeControllers, [](const auto& other) { return !other; });
    if (!activeControllers.empty()) {
        const bool sameName =
            std::any_of(activeControllers.begin(), activeControllers.end(),
                        [&](const auto& other) { return other->SceneName() == name; });
        if (sameName)
            Log.Warning("scene controller with name {} already active!", name);
        else
            Log.Warning("scene controller {} awakening while there are other active controllers!",
                        name);
    }
    // A clash is only logged: the new controller joins the list and takes over as current either
    // way.
    activeControllers.push_back(this);
    Log.Debug(
        "scene controller for scene {} awakening and setting itself current instead "
        "of {}",
        name, current ? current->SceneName() : "null");
    current = this;
}

void SceneController::OnFirstFrame() {
    StartRoutine(StartScene());
}

void SceneController::OnDestroy() {
    Log.Debug("scene controller {} going down!", SceneName());
    if (m_readyToRun) UnSubscribeFromBackButtonEvent();
    std::erase(activeControllers, Ref<SceneController>());
    game::TaskFactory::OnDestroy();
}

bool SceneController::AddEntry(Ref<ISceneEntry> entry) {
    // StartScene has copied the pending list by the time it waits, so an entry added now would
    // never be looked at.
    if (m_inEntry) return false;
    m_pendingEntries.push_back(std::move(entry));
    return true;
}

bool SceneController::AddExit(Ref<ISceneExit> sceneExit) {
    // RunExits has likewise taken its list by then; false tells the caller that the exit won't
    // run.
    if (m_inExit) return false;
    m_pendingExits.push_back(std::move(sceneExit));
    return true;
}

Routine SceneController::StartScene() {
    const double start = Clock::RealTime();
    const std::int64_t startFrame = Clock::FrameCount();
    std::vector<Ref<ISceneEntry>> entries = GetComponentsInChildren<ISceneEntry>();
    entries.insert(entries.end(), m_pendingEntries.begin(), m_pendingEntries.end());
    Log.Debug("scene {} Starting Init with {} scene entries", SceneName(), entries.size());
    // The entries are polled once per frame. As the yield comes before the test, even a scene
    // without entries takes one frame to start.
    do {
        // An entry that has been destroyed keeps nobody waiting.
        m_inEntry = std::any_of(entries.begin(), entries.end(),
                                [](const auto& entry) { return entry && !entry->Done(); });
        co_yield NextFrame;
    } while (m_inEntry);

    m_readyToRun = true;
    m_resourceLibraries.clear();
    // The controller is a resource library itself, and keeping it in the list would make
    // GetResource call itself without end.
    for (const Ref<IResourceLibrary>& library : GetComponentsInChildren<IResourceLibrary>())
        if (library.As<SceneController>() != this) m_resourceLibraries.push_back(library);
    m_pendingEntries.clear();
    if (handleBackButton) SubscribeToBackButtonEvent();
    m_sceneStarted.Invoke();
    Log.Debug("Init Done - took {} seconds, {} frames",
              static_cast<float>(Clock::RealTime() - start), Clock::FrameCount() - startFrame);
}

void SceneController::PrepareToUnload() {
    Log.Debug("scene {} received PrepareToUnload - calling Terminate", SceneName());
    StartRoutine(RunExits(), "RunExits");
}

Routine SceneController::RunExits() {
    const double start = Clock::RealTime();
    const std::int64_t startFrame = Clock::FrameCount();
    std::vector<Ref<ISceneExit>> exits = GetComponentsInChildren<ISceneExit>();
    exits.insert(exits.end(), m_pendingExits.begin(), m_pendingExits.end());
    Log.Debug("scene {} Starting Terminate with {} exits", SceneName(), exits.size());
    m_inExit = true;
    // The back button is let go before the exits run, so that a press doesn't reach a scene on its
    // way out.
    UnSubscribeFromBackButtonEvent();

    std::vector<RoutineFactory> sequences;
    for (const Ref<ISceneExit>& exit : exits)
        if (exit) sequences.push_back(exit->ExitSequence());
    // They run on the kernel, since an exit may outlive the scene; each ends with its own object.
    const RoutineHandle running = GameApplication::Instance()->CoroutineFactory()->StartCoroutine(
        EnumerableAction::Parallelize(sequences));
    // The exits may already be over when StartCoroutine returns, and then there is nothing to wait
    // for.
    if (running.IsRunning()) co_yield Ended(running);

    m_readyToUnload = true;
    m_inExit = false;
    m_pendingExits.clear();
    Log.Debug("Terminate Done in {} seconds, {} frames",
              static_cast<float>(Clock::RealTime() - start), Clock::FrameCount() - startFrame);
}

void SceneController::Resume() {
    // Stops the routine by the name that PrepareToUnload gave it, so that it can't set
    // m_readyToUnload later. Exits already started run on the application's factory and aren't
    // stopped by this.
    StopRoutine("RunExits");
    m_inExit = false;
    m_readyToUnload = false;
    if (!m_readyToRun || !handleBackButton) return;
    // RunExits may not have let go of the button yet; removing first keeps the controller from
    // being added twice.
    UnSubscribeFromBackButtonEvent();
    SubscribeToBackButtonEvent();
}

void SceneController::OnSceneClosing() {
    if (m_readyToUnload)
        Log.Debug("scene {} received SceneClosing", SceneName());
    else
        Log.Warning("scene {} received SceneClosing without being ready!", SceneName());
}

ResourcePtr SceneController::GetResource(const std::string& name, std::type_index type, bool) {
    // The first library with a match wins, in the order they were gathered. StartScene fills the
    // list once the entries are done, so a lookup before that gives null.
    for (const Ref<IResourceLibrary>& library : m_resourceLibraries)
        if (library)
            if (ResourcePtr found = library->GetResource(name, type, false)) return found;
    return nullptr;
}

void SceneController::SubscribeToBackButtonEvent() {
    if (!GameApplication::Exists()) return;
    if (const auto service = GameApplication::Instance()->BackButtonService())
        service->AddListener(this);
}

void SceneController::UnSubscribeFromBackButtonEvent() {
    // StartScene subscribes only after setting m_readyToRun, so before that there is no listener
    // to remove.
    if (!m_readyToRun || !GameApplication::Exists()) return;
    if (const auto service = GameApplication::Instance()->BackButtonService())
        service->RemoveListener(this);
}

bool SceneController::HandleBackButtonPress() {
    GameApplication::Instance()->BackButtonService()->DefaultBackButtonAction();
    return true;
}

}  // namespace game
