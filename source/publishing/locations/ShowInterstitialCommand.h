#pragma once

#include "kernel/ioc/GameCommand.h"
#include "publishing/locations/InterstitialSignals.h"

namespace game {

// Shows an advert if it is ready now, and tells of its begin and its end.
class ShowInterstitialCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    void OnInterstitialShowResult(LocationResult result);
    void OnInterstitialCloseResult(LocationResult result);

    const ApplicationLocation* location = nullptr;
    Ref<ILocationManager> locationManager;
    Ref<InterstitialDoneSignal> interstitialDoneSignal;
    Ref<InterstitialShownSignal> interstitialShownSignal;
    Ref<IPopupHandle> popupHandle;
};

}  // namespace game
