/*
 * Connects rewarded videos to objects of a level in two ways. The button view only dispatches a
 * request with its configured reward and leaves the showing to others. The component asks the
 * SDK's service itself and runs its configured calls when the hub reports an event.
 */
#include "publishing/ads/RewardedAdsViews.h"

#include "engine/ioc/Injector.h"
#include "engine/ui/Button.h"
#include "presentation/sound/SoundMapping.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

void RewardedAdsButtonView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("rewardType", rewardType);
    fields("key", key);
    fields("amount", amount);
    fields("hideIfNoVideosAvalable", hideIfNoVideosAvalable);
}

void RewardedAdsButtonView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(rewardedAds);
    injector(requestRewardedAdsSignal);
    injector(soundManager);
}

void RewardedAdsButtonView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnClick", this, &RewardedAdsButtonView::OnClick);
}

void RewardedAdsButtonView::OnRegister() {
    MainView::OnRegister();
    // Asked once, at registration. With no video ready the object is hidden or, if it has a
    // Button, left visible but disabled.
    if (rewardedAds->IsAdReady()) return;
    if (hideIfNoVideosAvalable)
        GetObject().SetActive(false);
    else if (const auto button = GetComponent<Button>())
        button->SetInteractable(false);
}

void RewardedAdsButtonView::OnClick() {
    soundManager->PlaySound(SoundMapping::Map()->GeneralButtonClick, SoundLayer::Main, false);
    requestRewardedAdsSignal->Dispatch({rewardType, key, amount});
}

void DravoRewardedAdsComponent::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("OnLoaded", OnLoaded);
    fields("OnFailed", OnFailed);
    fields("OnShown", OnShown);
    fields("OnClosed", OnClosed);
}

void DravoRewardedAdsComponent::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("Show", this, &DravoRewardedAdsComponent::Show);
}

void DravoRewardedAdsComponent::OnFirstFrame() {
    const auto hub = DravoEventSystem::Instance();
    if (!hub) return;
    // The listener keeps a reference to the member list, so it runs the calls that are there when
    // the event comes, and it must not outlive the component. It loops over a copy, so a call may
    // change the list.
    const auto run = [](const std::vector<Call>& calls) {
        return [&calls] {
            for (const Call& call : std::vector(calls)) call.Run();
        };
    };
    hub->onRewardedAdIsReadyEvent.Add(this, run(OnLoaded));
    hub->onRewardedAdIsNotReadyEvent.Add(this, run(OnFailed));
    hub->onRewardedAdWillShowEvent.Add(this, run(OnShown));
    hub->onRewardedAdDidClosedWithResultEvent.Add(this, [this](bool watched) {
        // Each call is a copy too: the result written into its value, "true" or "false", doesn't
        // replace the configured one.
        for (Call call : std::vector(OnClosed)) {
            call.value = watched ? "true" : "false";
            call.Run();
        }
    });
}

// Does nothing unless a video is ready. The answer of the service is dropped; the outcome arrives
// through the hub's events.
void DravoRewardedAdsComponent::Show() {
    if (IsReady())
        AskDravo(&DravoMgr::GetRewardedAdsService, false,
                 [](IDravoRewardedAds& ads) { return ads.ShowAd(); });
}

bool DravoRewardedAdsComponent::IsReady() const {
    return AskDravo(&DravoMgr::GetRewardedAdsService, false,
                    [](IDravoRewardedAds& ads) { return ads.IsAdReady(); });
}

bool DravoRewardedAdsComponent::IsPlaying() const {
    return AskDravo(&DravoMgr::GetRewardedAdsService, false,
                    [](IDravoRewardedAds& ads) { return ads.IsAdPlaying(); });
}

}  // namespace game
