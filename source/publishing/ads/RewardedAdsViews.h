#pragma once

#include <vector>

#include "engine/object/Operations.h"
#include "presentation/sound/SoundManager.h"
#include "presentation/views/GameView.h"
#include "publishing/ads/IRewardedAds.h"
#include "publishing/ads/RewardedAdsSignals.h"

namespace game {

// A button that offers a reward for a video.
class RewardedAdsButtonView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;

    void OnClick();

protected:
    void OnRegister() override;

private:
    Ref<IRewardedAds> rewardedAds;
    Ref<RequestRewardedAdsSignal> requestRewardedAdsSignal;
    Ref<SoundManager> soundManager;
    GameElementType rewardType = GameElementType::Currency;
    std::string key;
    int amount = 1;
    bool hideIfNoVideosAvalable = false;
};

// Ties rewarded videos to a level's objects, without code.
class DravoRewardedAdsComponent : public Component {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;

    void Show();
    bool IsReady() const;
    bool IsPlaying() const;

private:
    // With whether the video was watched, for operations that want to know.
    std::vector<Call> OnLoaded, OnFailed, OnShown, OnClosed;
};

}  // namespace game
