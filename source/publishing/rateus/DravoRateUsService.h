#pragma once

#include "engine/object/Object.h"
#include "engine/object/Ref.h"
#include "engine/routine/Clock.h"
#include "publishing/rateus/IDravoRateUs.h"
#include "publishing/sdk/IDravoServiceManager.h"

namespace game {

// Asks for a rating when the player has been pleased often enough, not too soon after the last
// time, and never again for whoever said so. A new version of the game counts from the beginning.
class DravoRateUsService : public Object, public IDravoRateUs {
public:
    explicit DravoRateUsService(const Ref<IDravoServiceManager>& manager);

    void dravoStartedEvent() override {}
    bool SmallSatisfactionPointReached() override;
    bool LargeSatisfactionPointReached() override;
    bool ShouldShowRateUs() override { return ShouldShow(true); }
    // Opens the game's page in the store.
    void Show(bool userAction) override;
    void NeverShow() override;

private:
    void UpdateInfo();
    void SetPoints(int points);
    bool ShouldShow(bool resetPoints);

    int _satisfactionPointsThreshold = 0;
    int _coolDown = 0;  // in minutes
    int _satisfactionPoints = 0;
    bool _neverShow = false;
    Date _lastDisplayed = Date::min();
};

}  // namespace game
