/*
 * Turns the SDK's banner calls and events into promises and signals for the game. Show and Hide
 * hand out the pending promise and pass the request on; the hub's events later resolve it and
 * dispatch the injected signals. The signals must be injected before OnInjected, as the handlers
 * hooked up there dispatch them.
 */
#include "publishing/ads/DravoBannerAdsProvider.h"

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

template <class R, class F>
R Ask(R fallback, F&& ask) {
    return AskDravo(&DravoMgr::GetBannersService, fallback, std::forward<F>(ask));
}

}  // namespace

void DravoBannerAdsProvider::Inject(Injector& injector) {
    injector(m_shown);
    injector(m_hidden);
    injector(m_willDisplay);
    injector(m_closed);
}

void DravoBannerAdsProvider::OnInjected() {
    const auto hub = DravoEventSystem::Instance();
    if (!hub) return;
    hub->onBannerShownEvent.Add(this, &DravoBannerAdsProvider::OnShown);
    hub->onBannerHiddenEvent.Add(this, &DravoBannerAdsProvider::OnHidden);
    hub->onBannerCloseEvent.Add(this, [this] { m_closed->Dispatch(); });
    hub->onBannerWillDisplayEvent.Add(this, [this] { m_willDisplay->Dispatch(); });
}

Promise<> DravoBannerAdsProvider::Show() {
    Console::Log("DravoBannerAdsProvider: showing banner ads");
    // Taken first: the report may come within the call.
    const Promise<> promise = showBannersPromise;
    Ask(false, [](IDravoBanners& banners) { return banners.Show(); });
    return promise;
}

Promise<> DravoBannerAdsProvider::Hide() {
    Console::Log("DravoBannerAdsProvider: hiding banner ads");
    const Promise<> promise = hideBannersPromise;
    // IDravoBanners::Hide gives no value, while Ask needs one of the fallback's type, so the
    // lambda returns true; the result isn't used.
    Ask(false, [](IDravoBanners& banners) {
        banners.Hide();
        return true;
    });
    return promise;
}

void DravoBannerAdsProvider::OnShown() {
    _isShowingBanners = true;
    // The member gets a fresh promise before the old one is resolved, so a Show() made from a
    // continuation waits for the next report. Requests made before this report share one promise.
    std::exchange(showBannersPromise, {}).Resolve();
    m_shown->Dispatch();
}

void DravoBannerAdsProvider::OnHidden() {
    _isShowingBanners = false;
    std::exchange(hideBannersPromise, {}).Resolve();
    m_hidden->Dispatch();
}

bool DravoBannerAdsProvider::IsAlignedToTop() {
    return Ask(false, [](IDravoBanners& banners) { return banners.IsAlignedToTop(); });
}

float DravoBannerAdsProvider::GetAdHeight() {
    return Ask(0.0f, [](IDravoBanners& banners) { return banners.GetAdHeight(); });
}

bool DravoBannerAdsProvider::IsActive() {
    return Ask(false, [](IDravoBanners& banners) { return banners.IsActive(); });
}

float DravoBannerAdsProvider::GetAdHeightInPercentage() {
    // The result is a share of the screen's height, not a number up to 100: at 320 dpi the scale
    // is 2, so a banner of 60 on a screen of 1200 gives 2 * 60 / 1200 = 0.1. Counting the screen
    // as at least 1 avoids a division by zero.
    const float dpi = Application::ScreenDpi(), scale = dpi / 160, height = GetAdHeight();
    const auto screen = static_cast<float>(std::max(Application::ScreenHeight(), 1));
    const float share = scale * height / screen;
    Console::Log(fmt::format(
        " ScreenDPI: {} BannerScale: {} Banner Height: {} Screen Height: {} Banner Percent:  {}",
        dpi, scale, height, screen, share));
    return share;
}

}  // namespace game
