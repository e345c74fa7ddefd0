#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Promise.h"

namespace game {

// Videos that the player chooses to watch for a reward.
class IRewardedAds {
public:
    virtual ~IRewardedAds() = default;
    // Resolved with whether the video was watched to its end.
    virtual Promise<bool> ShowAd() = 0;
    virtual bool IsAdReady() = 0;
    virtual bool IsAdPlaying() = 0;
};

}  // namespace game
