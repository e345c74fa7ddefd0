/*
 * Opens the MoreApps location if it is ready, hides the banners once it has opened, and asks for
 * them again when it closes. The command is retained from before the opening until
 * HandleCloseResult.
 */
#include "publishing/shelf/ShowAppShelfCommand.h"

#include "core/logging/CoreLogger.h"
#include "engine/ioc/Injector.h"

namespace game {

void ShowAppShelfCommand::Inject(Injector& injector) {
    injector(locationManager);
    injector(bannerAds);
    injector(requestBannersSignal);
}

void ShowAppShelfCommand::Execute() {
    CoreLogger::LogDebug("ShowAppShelfCommand",
                         "ShowAppShelfCommand : Attempting to show app shelf");
    if (!locationManager->IsReady(ApplicationLocation::MoreApps)) {
        CoreLogger::LogWarning("ShowAppShelfCommand",
                               "ShowAppShelfCommand - Will not show app shelf, location not ready");
        return;
    }
    Retain();
    popupHandle = locationManager->Get(ApplicationLocation::MoreApps);
    // Added before Open, so that a close that comes at once is heard too.
    popupHandle->Closed().AddListener(this, &ShowAppShelfCommand::HandleCloseResult);
    popupHandle->Open(Handler<LocationResult>(this, &ShowAppShelfCommand::HandleShowResult), -1);
}

void ShowAppShelfCommand::HandleShowResult(LocationResult result) {
    // Banners that weren't showing leave bannersWereShown false, so closing doesn't ask for any
    // that weren't there before.
    if (!result.success || !bannerAds->IsShowing()) return;
    bannerAds->Hide();
    bannersWereShown = true;
}

void ShowAppShelfCommand::HandleCloseResult(LocationResult) {
    popupHandle->Closed().RemoveListener(this, &ShowAppShelfCommand::HandleCloseResult);
    if (bannersWereShown) requestBannersSignal->Dispatch();
    Release();
}

}  // namespace game
