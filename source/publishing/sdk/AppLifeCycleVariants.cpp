/*
 * Finds out what a return to the application means and tells the hub when the SDK counts as ready.
 * The Android variant asks the Java object. The editor's variant measures the pause itself, and
 * sends OnDravoReady once the game is ready, or the timeout has spoken for it, and no splash is
 * left to wait for.
 */
#include "publishing/sdk/AppLifeCycleVariants.h"

#include "core/utilities/StringExtensions.h"
#include "engine/routine/Clock.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoLocalConfig.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

using enum AppLifeCycleResumeState;

AppLifeCycleResumeState AndroidDravoAppLifeCycleManager::OnResume() {
    const JavaObject lifeCycle = GetEngineJavaObject();
    if (!lifeCycle) {
        Console::Error("AndroidDravoAppLifeCycleManager::OnResume null !");
        return ALCRS_RESUME;
    }
    // Stays as it is when the Java call throws, so a failure counts as a plain resume.
    int ordinal = static_cast<int>(ALCRS_RESUME);
    try {
        ordinal = lifeCycle.Call<JavaObject>("onResume").Call<int>("ordinal");
    } catch (const std::exception& error) {
        Console::Error(fmt::format("On Resume exception {}", error.what()));
    }
    const auto state = static_cast<AppLifeCycleResumeState>(ordinal);
    return EnumName(state).empty() ? ALCRS_RESUME : state;
}

void AndroidDravoAppLifeCycleManager::AppIsReady() {
    if (GetEngineJavaObject())
        Ask("appIsReady");
    else
        Console::Warning("Not calling android appIsReady !");
}

AppLifeCycleResumeState AndroidDravoAppLifeCycleManager::GetResumeStateFromString(
    const std::string& text) {
    for (const auto state : {ALCRS_NONE, ALCRS_RESUME, ALCRS_NEW_SESSION, ALCRS_RESTART_APP}) {
        const std::string_view name = EnumName(state);
        // Either text may contain the other, so "NEW_SESSION" finds ALCRS_NEW_SESSION. An empty
        // text is contained in every name and gives the first, ALCRS_NONE.
        if (name.find(text) != std::string::npos || text.find(name) != std::string::npos)
            return state;
    }
    Console::Error("Didn't match android AppLifeCycleResumeState value of " + text);
    return ALCRS_RESUME;
}

void EngineEditorDravoAppLifeCycleManager::OnPaused() {
    _pausedTime = Clock::RealTime();
}

AppLifeCycleResumeState EngineEditorDravoAppLifeCycleManager::OnResume() {
    const double paused = Clock::RealTime() - _pausedTime;
    // The first resume takes the initial ALCRS_NONE; the exchange leaves ALCRS_RESUME for those
    // after it.
    AppLifeCycleResumeState state = std::exchange(_nextState, ALCRS_RESUME);
    // A pause of 400 passes this test alone. One of 3000 passes both, and the later assignment
    // wins, so their order matters.
    if (paused >= 360) state = ALCRS_NEW_SESSION;
    if (paused >= 3000) state = ALCRS_RESTART_APP;
    return state;
}

void EngineEditorDravoAppLifeCycleManager::AppIsReady() {
    _appIsReady = true;
    SendReady();
}

void EngineEditorDravoAppLifeCycleManager::SplashIsDone() {
    _splashIsDone = true;
    SendReady();
}

void EngineEditorDravoAppLifeCycleManager::SendReady() {
    if (!_appIsReady) return;
    const std::string isSplashOn = StringExtensions::ToLower(
        DravoLocalConfig(_sm->ConfigJson()).GetString({"splash", "enabled"}));
    if (!_splashIsDone && isSplashOn == "yes" && _sm->GetSplashService()) return;
    // Tells a timeout that is still running that the message has gone out.
    _callAppIsReadyForTimeOut = false;
    if (const auto hub = DravoEventSystem::Instance()) hub->GetObject().Call("OnDravoReady");
}

void EngineEditorDravoAppLifeCycleManager::SetConfigParams(std::int64_t, std::int64_t,
                                                           std::int64_t dravoReadyTimeout) {
    _callAppIsReadyForTimeOut = true;
    if (const auto hub = DravoEventSystem::Instance())
        hub->StartRoutine(CallAppIsReady(static_cast<double>(dravoReadyTimeout)));
}

Routine EngineEditorDravoAppLifeCycleManager::CallAppIsReady(double seconds) {
    co_yield Seconds(seconds);
    if (!_callAppIsReadyForTimeOut) co_return;
    // Stands in for the game's word only. A splash that isn't done still holds the message back in
    // SendReady.
    _appIsReady = true;
    SendReady();
}

}  // namespace game
