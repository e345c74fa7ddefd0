/*
 * Shows rewarded videos through the implementation held in _impl, with the game's music paused
 * before the call. On Android the questions go to a Java service; in the editor the test buttons
 * play the part of the video, and active banners are hidden until the close event. In debug mode
 * the facade also turns to those buttons when the implementation has no video ready or none
 * playing. DravoEventSystem carries the close event and the music requests, so the facade shows
 * nothing without it.
 */
#include "publishing/ads/DravoRewardedAds.h"

#include "core/utilities/TextOf.h"
#include "engine/device/Console.h"
#include "publishing/ads/DravoRewardedAdsButtons.h"
#include "publishing/locations/IDravoLocationManagerService.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

// None outside of the wrapper's debug mode.
Ref<DravoRewardedAdsButtons> TestButtons() {
    return DravoMgr::Instance()->DebugMode() ? DravoRewardedAdsButtons::Instance() : nullptr;
}

}  // namespace

bool AndroidDravoRewardedAds::Setup() {
    if (!_sm) {
        Console::Error("AndroidDravoServiceManager::SetupRewardedAds NULL Dravo Service Manager ");
        return false;
    }
    RegisterDravoDelegate(*_sm, "com.morvane.dravosdk.engine.EngineRewardedAdsDelegate",
                          "setRewardedAdsDelegate");
    return true;
}

// Without the Java object the answer is false, which makes DravoRewardedAds::ShowAd let the music
// go on.
bool AndroidDravoRewardedAds::ShowAd() {
    if (GetEngineJavaObject()) return Ask<bool>("showAd");
    Console::Warning("_rewardedAdsService null !!!");
    return false;
}

bool EngineEditorDravoRewardedAds::Setup() {
    Console::Log("EngineEditorDravoRewardedAds::Setup ");
    return true;
}

bool EngineEditorDravoRewardedAds::IsAdReady() {
    Console::Log("EngineEditorDravoRewardedAds::IsAdReady ");
    return true;
}

bool EngineEditorDravoRewardedAds::IsAdPlaying() {
    Console::Log("EngineEditorDravoRewardedAds::IsAdPlaying " + TextOf(_isPlaying));
    return _isPlaying;
}

// Listens for the close before the buttons open, so that it can't be missed. Without the hub or
// the buttons it returns false and has changed nothing.
bool EngineEditorDravoRewardedAds::ShowAd() {
    Console::Log("EngineEditorDravoRewardedAds::ShowAd ");
    const auto hub = DravoEventSystem::Instance();
    const auto buttons = DravoRewardedAdsButtons::Instance();
    if (!hub || !buttons) return false;
    hub->onRewardedAdDidClosedWithResultEvent.Add(this, &EngineEditorDravoRewardedAds::OnClosed);
    // A second show finds them hidden by the first.
    _isBannerWasShown |= AskDravo(&DravoMgr::GetBannersService, false, [](IDravoBanners& banners) {
        const bool isActive = banners.IsActive();
        if (isActive) banners.Hide();
        return isActive;
    });
    _isPlaying = true;
    buttons->Show();
    return true;
}

void EngineEditorDravoRewardedAds::OnClosed(bool rewarded) {
    if (const auto hub = DravoEventSystem::Instance())
        hub->onRewardedAdDidClosedWithResultEvent.Remove(this,
                                                         &EngineEditorDravoRewardedAds::OnClosed);
    Console::Log("EngineEditorDravoRewardedAds::adClosed ! rewarded: " + TextOf(rewarded));
    // The flag is cleared as it is read, so a later close doesn't bring back banners that its own
    // show didn't hide.
    if (std::exchange(_isBannerWasShown, false))
        AskDravo(&DravoMgr::GetBannersService, false,
                 [](IDravoBanners& banners) { return banners.Show(); });
    _isPlaying = false;
}

bool DravoRewardedAds::ShowAd() {
    const auto hub = DravoEventSystem::Instance();
    if (!hub) return false;  // nobody would hear of its end
    const auto holdMusic = [&](bool pause) {
        hub->PauseGameMusicEventNotification(LocationAttributes::PlaysMusic, pause,
                                             DravoEventSystem::MUSIC_PAUSE_CALLER_REWARDED_ADS);
    };
    if (!_impl->IsAdReady())
        if (const auto buttons = TestButtons()) buttons->Show();
    // The pause precedes the call, so each way out without an accepted show has to undo it, a
    // throw included. After an accepted show the music is still paused on return.
    holdMusic(true);
    bool isAccepted = false;
    try {
        isAccepted = _impl->ShowAd();
    } catch (...) {
        holdMusic(false);
        throw;
    }
    if (!isAccepted) holdMusic(false);
    return isAccepted;
}

// The checkbox of the test buttons counts only when _impl says no: in debug mode, false from _impl
// and a ticked AdIsReady give true.
bool DravoRewardedAds::IsAdReady() {
    if (_impl->IsAdReady()) return true;
    const auto buttons = TestButtons();
    return buttons && buttons->AdIsReady();
}

bool DravoRewardedAds::IsAdPlaying() {
    if (!DravoEventSystem::Instance()) return false;  // it has ended with its activity
    if (_impl->IsAdPlaying()) return true;
    const auto buttons = TestButtons();
    return buttons && buttons->AdIsPlaying();
}

}  // namespace game
