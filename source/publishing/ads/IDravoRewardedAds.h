#pragma once

#include "engine/object/Ref.h"
#include "publishing/sdk/IDravoService.h"

namespace game {

// The SDK's videos that the player watches for a reward.
class IDravoRewardedAds : public IDravoService {
public:
    virtual bool Setup() = 0;
    // Whether the SDK will show one.
    virtual bool ShowAd() = 0;
    virtual bool IsAdReady() = 0;
    virtual bool IsAdPlaying() = 0;
    virtual Ref<IDravoRewardedAds> GetImplementation() = 0;
};

}  // namespace game
