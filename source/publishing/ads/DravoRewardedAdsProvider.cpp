/*
 * Turns the SDK's rewarded video events into the game's signals and answers each ShowAd with a
 * promise. The promise of an accepted request waits in adClosedPromise until the hub reports the
 * close, and OnClosed resolves it with the result. Requests therefore depend on OnInjected having
 * found the hub and added its listeners.
 */
#include "publishing/ads/DravoRewardedAdsProvider.h"

#include "core/utilities/TextOf.h"
#include "engine/ioc/Injector.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

template <class F>
bool Ask(F&& ask) {
    return AskDravo(&DravoMgr::GetRewardedAdsService, false, std::forward<F>(ask));
}

}  // namespace

void DravoRewardedAdsProvider::Inject(Injector& injector) {
    injector(rewardedAdReadySignal);
    injector(rewardedAdWillShowSignal);
    injector(rewardedAdClosedSignal);
}

// The listeners use the signals unchecked, so these have to be injected first. Ready and not ready
// share one signal and differ in its bool.
void DravoRewardedAdsProvider::OnInjected() {
    const auto hub = DravoEventSystem::Instance();
    if (!hub) return;
    hub->onRewardedAdIsReadyEvent.Add(this, [this] { rewardedAdReadySignal->Dispatch(true); });
    hub->onRewardedAdIsNotReadyEvent.Add(this, [this] { rewardedAdReadySignal->Dispatch(false); });
    hub->onRewardedAdWillShowEvent.Add(this, [this] { rewardedAdWillShowSignal->Dispatch(); });
    hub->onRewardedAdDidClosedWithResultEvent.Add(this, &DravoRewardedAdsProvider::OnClosed);
}

bool DravoRewardedAdsProvider::IsAdReady() {
    return Ask([](IDravoRewardedAds& ads) { return ads.IsAdReady(); });
}

bool DravoRewardedAdsProvider::IsAdPlaying() {
    const bool isPlaying = Ask([](IDravoRewardedAds& ads) { return ads.IsAdPlaying(); });
    Console::Log("DravoRewardedAdsProvider.IsAdPlaying:" + TextOf(isPlaying));
    return isPlaying;
}

Promise<bool> DravoRewardedAdsProvider::ShowAd() {
    Console::Log("DravoRewardedAdsProvider.ShowAd");
    const Promise<bool> promise;
    // Refused before adClosedPromise is touched, so the request that waits for the running video
    // keeps its place.
    if (IsAdPlaying()) {
        promise.Fail("Attempted to show a rewarded video while a video is playing");
        return promise;
    }
    // In place before the SDK is asked, which may answer within the call.
    const auto older = std::exchange(adClosedPromise, promise);
    // In debug mode test buttons may stand in for a video that the SDK doesn't have.
    const bool isAccepted =
        Ask([](IDravoRewardedAds& ads) { return ads.ShowAd() || ads.IsAdPlaying(); });
    // Say A waits and B asks. If B is refused, B gets false and A waits on; if B is accepted, A
    // gets false and the close answers B. The comparison keeps A from overwriting what a close or
    // another request left there during the call.
    if (!isAccepted) {
        if (adClosedPromise == promise) adClosedPromise = older;
        promise.Resolve(false);
    } else if (older) {
        older->Resolve(false);
    }
    return promise;
}

void DravoRewardedAdsProvider::OnClosed(bool watched) {
    Console::Log("DravoRewardedAdsProvider.onRewardedAdDidClosedWithResultEvent - Ad watched:" +
                 TextOf(watched));
    // Taken out first: whoever hears of it may ask for the next video at once.
    const auto promise = std::exchange(adClosedPromise, std::nullopt);
    // The signal's listeners hear of the close before the one who asked. With no request waiting,
    // the signal is all that goes out.
    rewardedAdClosedSignal->Dispatch(watched);
    if (promise) promise->Resolve(watched);
}

}  // namespace game
