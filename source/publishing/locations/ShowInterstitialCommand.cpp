/*
 * Runs one interstitial from request to close and turns the popup's two reports into the shown and
 * done signals. The command retains itself in Execute and is released by the close report, so it
 * depends on that report coming for failures too.
 */
#include "publishing/locations/ShowInterstitialCommand.h"

#include "core/utilities/TextOf.h"
#include "engine/ioc/Injector.h"

namespace game {

void ShowInterstitialCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(location);
    injector(locationManager);
    injector(interstitialDoneSignal);
    injector(interstitialShownSignal);
}

void ShowInterstitialCommand::Execute() {
    Log("Attempting to show Interstitial");
    Retain();
    // Without an injected location the one for scene transitions is used.
    popupHandle =
        locationManager->Get(location ? *location : ApplicationLocation::SceneTransitions);
    // Must come before Open, which may report a failed show and its close before it returns.
    popupHandle->Closed().AddListener(this, &ShowInterstitialCommand::OnInterstitialCloseResult);
    popupHandle->Open(
        Handler<LocationResult>(this, &ShowInterstitialCommand::OnInterstitialShowResult), -1);
}

void ShowInterstitialCommand::OnInterstitialShowResult(LocationResult result) {
    Log("OnLocationResult:" + TextOf(result.success));
    interstitialShownSignal->Dispatch(result);
}

void ShowInterstitialCommand::OnInterstitialCloseResult(LocationResult result) {
    popupHandle->Closed().RemoveListener(this, &ShowInterstitialCommand::OnInterstitialCloseResult);
    interstitialDoneSignal->Dispatch(result);
    Release();
}

}  // namespace game
