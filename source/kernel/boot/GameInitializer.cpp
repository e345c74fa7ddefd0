/*
 * Carries the application from its first scene to the opening one. OnCreate obtains the kernel,
 * runs the preparing services and, once they have reported, takes one of two paths: without a
 * splash screen this component runs the kernel's start-up routine and the kernel's InitDone
 * triggers the scene switch; with one, the screen's queue runs the routine and the screen's own
 * Done triggers the switch. When a service reports failure or no scene manager is found, the
 * application quits with code 1.
 */
#include "kernel/boot/GameInitializer.h"

#include <fmt/format.h>

#include "core/logging/CoreLogger.h"
#include "engine/device/Application.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/boot/ISplashScreen.h"

namespace game {
namespace {

// Belongs to no object, so a name given before the next GameInitializer exists is kept until its
// OnCreate takes it.
std::string otherScene;

}  // namespace

void GameInitializer::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("openingScene", openingScene);
    fields("readAhead", readAhead);
}

void GameInitializer::OpenInstead(const std::string& scene) {
    otherScene = scene;
}

void GameInitializer::OnCreate() {
    // Takes the name and clears it in one step, so the replacement holds for a single start.
    if (!otherScene.empty()) openingScene = std::exchange(otherScene, {});
    const std::string nextScene = openingScene;
    const Ref<ISplashScreen> splash = GetComponentInChildren<ISplashScreen>();
    const Ref<GameApplication> kernel = GameApplication::CreateOrGet();
    // A new one is known only from its start on.
    const bool existedBefore = GameApplication::Exists();

    // The handlers outlive this object: they hold copies only.
    if (!splash) GameApplication::InitDone().Add([nextScene] { SwitchTo(nextScene); });

    const std::vector<Ref<IApplicationPreInit>> services =
        GetComponentsInChildren<IApplicationPreInit>();
    // The report can come inside Run, when there are no services or all are ready at once;
    // InitDone must have its handler before this call.
    std::make_shared<ServiceInitializer>()->Run(
        services, Handler<bool>(this, [this, kernel, splash](bool ok) {
            if (!ok)
                Fail();
            else if (splash)
                StartBehind(*splash, *kernel);
            else
                StartDirectly(*kernel);
        }));
    if (existedBefore) CoreLogger::LogError("GameApplication initialization called twice!");
}

void GameInitializer::Fail() {
    CoreLogger::LogError("Init", "failed to start the application");
    Application::Quit(1);
}

void GameInitializer::SwitchTo(const std::string& scene) {
    // Without one, the first picture would stay for ever.
    const Ref<ISceneManager> scenes = GameApplication::Instance()->SceneManager();
    if (!scenes) return Fail();
    scenes->SwitchScene(scene);
}

void GameInitializer::StartDirectly(GameApplication& kernel) {
    StartRoutine(kernel.Init(false));
}

void GameInitializer::StartBehind(ISplashScreen& splash, GameApplication& kernel) {
    // Stands for failure until the task reports, so a screen that is done without having run the
    // start-up ends in Fail.
    const auto ending = std::make_shared<TaskEnding>(TaskEnding::Exception);
    const RoutineFactory init = [&kernel] { return kernel.Init(false); };
    splash.Queue().Enqueue(init, "Build Game Application")->Done().Add([ending](TaskEnding how) {
        *ending = how;
    });
    // Keeps its own copy of the scene name and calls only static methods, so it needs nothing of
    // this object when the screen is done.
    splash.Done().Add([ending, nextScene = openingScene] {
        const Ref<IGameApplication> instance = GameApplication::Instance();
        if (!TaskEndingExtensions::IsOk(*ending) || !instance) return Fail();
        const Ref<ISceneManager> scenes = instance->SceneManager();
        CoreLogger::LogDebug("GameApplication.Instance == " + instance.As<Object>()->ClassName());
        CoreLogger::LogDebug("GameApplication.Instance.SceneManager ==" +
                             (scenes ? scenes.As<Object>()->ClassName() : "null"));
        SwitchTo(nextScene);
    });
    // Only now: a screen that finds its queue empty is over before it has begun.
    splash.ManualStart();
}

std::shared_ptr<GameInitializer::ServiceInitializer> GameInitializer::ServiceInitializer::Run(
    const std::vector<Ref<IApplicationPreInit>>& services, Handler<bool> doneHandler) {
    m_done.Add(std::move(doneHandler));
    // Counted before the first one starts: it may report inside its Init.
    _numServices = services.size();
    for (const Ref<IApplicationPreInit>& service : services) {
        const auto self = shared_from_this();
        const auto reported = std::make_shared<bool>(false);
        // Holding self keeps this object alive, as OnCreate stores no pointer to it. The flag is
        // one per service, so a second report from one can't be counted in the place of another's.
        service->Done().Add([self, reported](bool result) {
            if (!std::exchange(*reported, true)) self->OnReport(result);
        });
        service->Init();
    }
    // Nobody would call OnReport here, so the initial result, true, goes out directly.
    if (services.empty()) m_done.Invoke(_currentResult);
    return shared_from_this();
}

void GameInitializer::ServiceInitializer::OnReport(bool result) {
    // A failure doesn't cut the waiting short: if three services report true, false, true, the
    // result turns false at the second and goes out at the third.
    _currentResult = _currentResult && result;
    if (++_servicesDone == _numServices) m_done.Invoke(_currentResult);
}

}  // namespace game
