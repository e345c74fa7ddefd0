/*
 * Opens the AppLoaded location at the start of a session, unless the settings rule it out, and
 * asks for banners when it has closed. Settings and launch count are checked before Retain, so a
 * skipped show leaves nothing to release. After that OnLocationClosed ends the command, called by
 * the handle or, when no result has come in time, by GiveUp.
 */
#include "publishing/startup/ShowSessionStartCommand.h"

#include <algorithm>

#include "core/utilities/TextOf.h"
#include "data/database/MVPlayerPrefs.h"
#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "kernel/settings/VeskSettingsData.h"
#include "publishing/privacy/BirthYear.h"

namespace game {

void ShowSessionStartCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(generalParamtersConfigModel);
    injector(locationManager);
    injector(requestBannersSignal);
    injector(routineRunner);
}

void ShowSessionStartCommand::Execute() {
    Log("ShowSessionStartCommand: Attempting to show start if available");
    const bool isShownAtFirst =
        generalParamtersConfigModel->GetBool("ShowSessionStartOnFirstSession", true);
    Log("ShowSessionStartOnFirstSession :" + TextOf(isShownAtFirst));
    // Before adverts can know of a child, each launch is the first.
    const int launches = BirthYear::Get() ? MVPlayerPrefs::GetValue("TimesLaunched", 1) : 1;
    Log("App Launch count : " + TextOf(launches));
    // With the setting false, launch 1 is skipped and launch 2 goes on; with it true the count
    // doesn't matter.
    if (launches < 2 && !isShownAtFirst) {
        Log("ShowSessionStartCommand: skipping show in first game session");
        return;
    }
    if (Application::Facts().isEditor &&
        !VeskSettingsData::Instance().IsShowingSessionStartInEditor()) {
        Log("ShowSessionStartCommand: skipping show in Engine Editor");
        return;
    }
    Retain();
    popupHandle = locationManager->Get(ApplicationLocation::AppLoaded);
    popupHandle->Closed().AddListener(this, &ShowSessionStartCommand::OnLocationClosed);
    const float timeOut = generalParamtersConfigModel->GetFloat("SessionStartTimeOut", 10);
    popupHandle->Open(Handler<LocationResult>(this, &ShowSessionStartCommand::OnLocationResult),
                      timeOut);
    // Open may have answered already, and then no clock is needed.
    if (!m_hasResult) routineRunner->StartCoroutine(GiveUp(timeOut));
}

// Some handles never answer: the banners must not wait for them.
Routine ShowSessionStartCommand::GiveUp(float timeOut) {
    // A negative time-out counts as 0: a value of 10 waits 10 seconds plus AnswerTime, -1 just
    // AnswerTime.
    co_yield RealSeconds(std::max(timeOut, 0.0f) + AnswerTime);
    // No answer is treated as a close. A result that has come, even a failed one, leaves the
    // ending to the handle's Closed.
    if (!m_hasResult) OnLocationClosed({});
}

void ShowSessionStartCommand::OnLocationResult(LocationResult result) {
    m_hasResult = true;
    Log("ShowSessionStartCommand - result: " + TextOf(result.success));
}

void ShowSessionStartCommand::OnLocationClosed(LocationResult) {
    // Removed first, so that a late close after GiveUp doesn't ask for banners and release the
    // command again.
    popupHandle->Closed().RemoveListener(this, &ShowSessionStartCommand::OnLocationClosed);
    Log("ShowSessionStartCommand - SessionStart Location closed");
    Log("ShowSessionStartCommand - after attempt to show session start, requesting banners to "
        "show");
    requestBannersSignal->Dispatch();
    Release();
}

}  // namespace game
