/*
 * Starts the publishing SDK and turns its events into the game's signals. Init hooks up the
 * listeners, tries the setup under Guarded and resolves its promise also when the setup fails, so
 * that whoever waits isn't held up. Later a ready event dispatches the session start, and a resume
 * event can dispatch a restart.
 */
#include "publishing/startup/DravoCoreInitializer.h"

#include "core/utilities/TextOf.h"
#include "engine/ioc/Injector.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

void DravoCoreInitializer::Inject(Injector& injector) {
    injector(dravoSessionStartSignal);
    injector(dravoRestartAppSignal);
    injector(firstSceneLoadedSignal);
}

Promise<> DravoCoreInitializer::Init() {
    firstSceneLoadedSignal->AddOnce(this, [this](const std::string&) { _firstSceneLoaded = true; });
    if (const auto hub = DravoEventSystem::Instance()) {
        // Added before InitDravoCore, so that a ready event raised during the setup isn't missed.
        hub->onDravoReady.Add(this, &DravoCoreInitializer::OnDravoReady);
        hub->onResumeEvent.Add(this, &DravoCoreInitializer::OnDravoResumed);
    }
    if (DravoMgr::IsSupported())
        Guarded("starting the publishing SDK", [this] { InitDravoCore(); });
    // Whatever has happened: the game needs nothing of the SDK.
    initializedPromise.Resolve();
    return initializedPromise;
}

void DravoCoreInitializer::InitDravoCore() {
    Console::Log("--------- Initializing Dravo Core");
    if (!DravoMgr::Instance()->Setup())
        return Console::Error("The publishing SDK can't start: the game goes on without.");
    // Resolved before AppIsReady, so that trouble in that call can't hold up whoever waits.
    initializedPromise.Resolve();
    DravoMgr::Instance()->AppIsReady();
}

void DravoCoreInitializer::OnDravoReady() {
    Console::Log("DravoCoreInitialzer : Dravo is Ready - attempting to display session start");
    dravoSessionStartSignal->Dispatch();
}

void DravoCoreInitializer::OnDravoResumed(AppLifeCycleResumeState state) {
    Console::Log(fmt::format("Dravo.OnDravoResumed :{}, First scene loaded: {}", EnumText(state),
                             TextOf(_firstSceneLoaded)));
    Guarded("telling the publishing SDK that the game is ready",
            [] { DravoMgr::Instance()->AppIsReady(); });
    if (state != AppLifeCycleResumeState::ALCRS_RESTART_APP) return;
    Console::Log("OnDravoResumed.AppRestart -" + TextOf(_firstSceneLoaded));
    // A restart asked for before the first scene has loaded is dropped, since the flag is then
    // still false.
    if (_firstSceneLoaded) dravoRestartAppSignal->Dispatch();
}

}  // namespace game
