#pragma once

#include "publishing/sdk/IDravoService.h"

namespace game {

// Knows when the player may be asked to rate the game.
class IDravoRateUs : public IDravoService {
public:
    virtual bool SmallSatisfactionPointReached() = 0;
    virtual bool LargeSatisfactionPointReached() = 0;
    virtual bool ShouldShowRateUs() = 0;
    virtual void Show(bool userAction) = 0;
    virtual void NeverShow() = 0;
};

}  // namespace game
