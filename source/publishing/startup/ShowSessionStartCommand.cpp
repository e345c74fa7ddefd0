#include "publishing/startup/ShowSessionStartCommand.h"

#include "core/utilities/TextOf.h"
#include "data/database/MVPlayerPrefs.h"
#include "engine/ioc/Injector.h"

namespace game {

void ShowSessionStartCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(generalParamtersConfigModel);
    injector(locationManager);
    injector(requestBannersSignal);
}

void ShowSessionStartCommand::Execute() {
    Log("ShowSessionStartCommand: Attempting to show start if available");
    const bool isShownAtFirst =
        generalParamtersConfigModel->GetBool("ShowSessionStartOnFirstSession", true);
    Log("ShowSessionStartOnFirstSession :" + TextOf(isShownAtFirst));
    const int launches = MVPlayerPrefs::GetValue("TimesLaunched", 1);
    Log("App Launch count : " + TextOf(launches));
    if (launches < 2 && !isShownAtFirst) {
        Log("ShowSessionStartCommand: skipping show in first game session");
        return;
    }
    Retain();
    popupHandle = locationManager->Get(ApplicationLocation::AppLoaded);
    popupHandle->Closed().AddListener(this, &ShowSessionStartCommand::OnLocationClosed);
    popupHandle->Open(Handler<LocationResult>(this, &ShowSessionStartCommand::OnLocationResult),
                      generalParamtersConfigModel->GetFloat("SessionStartTimeOut", 10));
}

void ShowSessionStartCommand::OnLocationResult(LocationResult result) {
    Log("ShowSessionStartCommand - result: " + TextOf(result.success));
}

void ShowSessionStartCommand::OnLocationClosed(LocationResult) {
    popupHandle->Closed().RemoveListener(this, &ShowSessionStartCommand::OnLocationClosed);
    Log("ShowSessionStartCommand - SessionStart Location closed");
    Log("ShowSessionStartCommand - after attempt to show session start, requesting banners to "
        "show");
    requestBannersSignal->Dispatch();
    Release();
}

}  // namespace game
