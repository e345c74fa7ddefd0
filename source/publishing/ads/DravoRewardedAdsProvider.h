#pragma once

#include <optional>

#include "engine/object/Object.h"
#include "kernel/signals/FrameworkSignals.h"
#include "publishing/ads/IRewardedAds.h"
#include "publishing/ads/RewardedAdsSignals.h"

namespace game {

// Rewarded videos as the game asks for them. Every request has an answer of its own, and a video
// pays only the last request that the SDK has accepted: one reward for one video.
class DravoRewardedAdsProvider : public Object, public IRewardedAds {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override;

    // Fails while a video plays.
    Promise<bool> ShowAd() override;
    bool IsAdReady() override;
    bool IsAdPlaying() override;

private:
    void OnClosed(bool watched);

    Ref<RewardedAdReadySignal> rewardedAdReadySignal;
    Ref<RewardedAdWillShowSignal> rewardedAdWillShowSignal;
    Ref<RewardedAdClosedSignal> rewardedAdClosedSignal;
    std::optional<Promise<bool>> adClosedPromise;  // of the request that the next close answers
};

}  // namespace game
