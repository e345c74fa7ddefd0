/*
 * Moves views out of the way of a banner, and lets a level show banners and react to them. The
 * adjusting view works out its height anew whenever a banner is shown or hidden. The component
 * passes the SDK's banner events on to the calls set up in the level, and passes Show and Hide to
 * the SDK.
 */
#include "publishing/ads/BannerViews.h"

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

constexpr float CanvasHeight = 10;  // in units of the level

}  // namespace

void AdjustToBannersHeightView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(bannerAds);
    injector(bannerAdsShownSignal);
    injector(bannerAdsHiddenSignal);
}

void AdjustToBannersHeightView::OnFirstFrame() {
    GameView::OnFirstFrame();
    // Must be read before the first UpdatePosition, which overwrites the position. Later updates
    // start from this value, so repeated signals don't add up.
    originalY = GetTransform().GetPosition().y;
    UpdatePosition();
    bannerAdsShownSignal->AddListener(this, &AdjustToBannersHeightView::UpdatePosition);
    bannerAdsHiddenSignal->AddListener(this, &AdjustToBannersHeightView::UpdatePosition);
}

void AdjustToBannersHeightView::UpdatePosition() {
    const auto log = [this](const char* when) {
        if (!Application::Facts().isDebugBuild) return;
        const glm::vec3 place = GetTransform().GetPosition();
        Console::Log(fmt::format("adjust to banner - {} ; position {} : ({},{},{})", GetName(),
                                 when, place.x, place.y, place.z));
    };
    log("before");
    glm::vec3 place = GetTransform().GetPosition();
    // The banner covers a share of the screen, and so of the canvas, which fills it.
    place.y = originalY;
    // The share is a fraction of the canvas: 0.1 lifts the view by 0.1 * 10 = 1 unit.
    if (bannerAds->IsShowing()) place.y += bannerAds->GetAdHeightInPercentage() * CanvasHeight;
    GetTransform().SetPosition(place);
    log("after");
}

void DravoBannersComponent::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("keepAlive", keepAlive);
    fields("showAutomatically", showAutomatically);
    fields("OnShown", OnShown);
    fields("OnHidden", OnHidden);
}

void DravoBannersComponent::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("Show", this, &DravoBannersComponent::Show);
    operations("Hide", this, &DravoBannersComponent::Hide);
}

void DravoBannersComponent::OnFirstFrame() {
    if (keepAlive) GetObject().Persist();
    const auto hub = DravoEventSystem::Instance();
    // Without the event system there is no automatic showing either.
    if (!hub) return;
    const auto run = [](const std::vector<Call>& calls) {
        return [&calls] {
            // The list is read when the event comes, not when the listener is added. Running a
            // copy lets a call change the list without upsetting the loop.
            for (const Call& call : std::vector(calls)) call.Run();
        };
    };
    hub->onBannerShownEvent.Add(this, run(OnShown));
    hub->onBannerHiddenEvent.Add(this, run(OnHidden));
    hub->onDravoReady.Add(this, &DravoBannersComponent::ShowByItself);
    // Tried at once as well, since the SDK may have become ready before this component began to
    // listen.
    ShowByItself();
}

void DravoBannersComponent::Show() {
    AskDravo(&DravoMgr::GetBannersService, false,
             [](IDravoBanners& banners) { return banners.Show(); });
}

void DravoBannersComponent::Hide() {
    TellDravo(&DravoMgr::GetBannersService, [](IDravoBanners& banners) { banners.Hide(); });
}

}  // namespace game
