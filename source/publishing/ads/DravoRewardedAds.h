#pragma once

#include "publishing/ads/IDravoRewardedAds.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

class AndroidDravoRewardedAds : public AndroidDravoService<IDravoRewardedAds> {
public:
    explicit AndroidDravoRewardedAds(const Ref<IDravoServiceManager>& manager)
        : AndroidDravoService(manager, "getRewardedAdsService") {}

    bool Setup() override;
    bool ShowAd() override;
    bool IsAdReady() override { return Ask<bool>("isAdReady"); }
    bool IsAdPlaying() override { return Ask<bool>("isAdPlaying"); }
    Ref<IDravoRewardedAds> GetImplementation() override { return this; }
};

class IphoneDravoRewardedAds : public Object, public IDravoRewardedAds {
public:
    void dravoStartedEvent() override {}
    bool Setup() override { return false; }
    bool ShowAd() override { return false; }
    bool IsAdReady() override { return false; }
    bool IsAdPlaying() override { return false; }
    Ref<IDravoRewardedAds> GetImplementation() override { return this; }
};

// Opens the test buttons, which decide how the video ends.
class EngineEditorDravoRewardedAds : public Object, public IDravoRewardedAds {
public:
    void dravoStartedEvent() override {}
    bool Setup() override;
    bool ShowAd() override;
    bool IsAdReady() override;
    bool IsAdPlaying() override;
    Ref<IDravoRewardedAds> GetImplementation() override { return this; }

private:
    void OnClosed(bool rewarded);

    bool _isPlaying = false;
    bool _isBannerWasShown = false;
};

// The SDK's rewarded videos on the platform that the game runs on. The game's music is off while
// one plays. In the wrapper's debug mode the test buttons stand in for what the SDK lacks.
class DravoRewardedAds : public DravoFacade<IDravoRewardedAds> {
public:
    explicit DravoRewardedAds(const Ref<IDravoServiceManager>& manager)
        : DravoFacade(MakeVariant<AndroidDravoRewardedAds, IphoneDravoRewardedAds,
                                  EngineEditorDravoRewardedAds>(manager, "DravoRewardedAds")) {}

    bool Setup() override { return _impl->Setup(); }
    bool ShowAd() override;
    bool IsAdReady() override;
    bool IsAdPlaying() override;
    Ref<IDravoRewardedAds> GetImplementation() override { return _impl; }
};

}  // namespace game
