#pragma once

#include "core/Namespace.h"

namespace game {

enum class RateUsDialogResult { Rate = 0, Later = 1, Close = 2 };

// Knows when the player may be asked to rate the game, and opens its page in the store.
class IRateUsService {
public:
    virtual ~IRateUsService() = default;
    // The player was pleased, a little or a lot. True when it is time to ask.
    virtual bool SmallSatisfactionPointReached() = 0;
    virtual bool LargeSatisfactionPointReached() = 0;
    // A yes uses up the points that led to it.
    virtual bool ShouldShowRateUs() = 0;
    virtual void Show() = 0;
    // Never: the player is not to be asked again.
    virtual void DialogResultEvent(RateUsDialogResult result, bool never) = 0;
    virtual void SetActive(bool active) = 0;
};

}  // namespace game
