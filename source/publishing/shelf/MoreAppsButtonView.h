#pragma once

#include "core/tasks/IRoutineRunner.h"
#include "engine/object/Operations.h"
#include "engine/ui/CanvasGroup.h"
#include "kernel/services/ILocationManager.h"
#include "kernel/services/INetworkCheck.h"
#include "presentation/sound/SoundManager.h"
#include "presentation/views/GameView.h"
#include "publishing/shelf/AppShelfSignals.h"

namespace game {

// A stock button to the maker's other games. It looks a few times whether there is anything to
// show, and stays away until then.
class MoreAppsButtonView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;
    void OnDestroy() override;

    void OnClick();

protected:
    void OnRegister() override;

private:
    void RefreshButtonVisibility();
    void SetVisible(bool visible);
    void SetInteractable(bool interactable);
    Routine Refresh();
    void OnLocationClosed(LocationResult result);
    void OnReturn();

    bool hideIfNotReady = true;
    float checkShowAvailabilityLoopLength = 2;  // in seconds
    Ref<RequestAppShelfSignal> requestAppShelfSignal;
    Ref<SoundManager> soundManager;
    Ref<INetworkCheck> networkCheck;
    Ref<ILocationManager> locationManager;
    Ref<LocationClosedSignal> locationClosedSignal;
    Ref<IRoutineRunner> routineRunner;
    bool keepChecking = true;
    int _maxRefreshAttempts = 3;
};

}  // namespace game
