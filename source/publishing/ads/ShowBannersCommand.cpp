/*
 * Asks for the banners only when there are any, and doesn't wait for the promise that Show
 * returns.
 */
#include "publishing/ads/ShowBannersCommand.h"

#include "core/utilities/TextOf.h"
#include "engine/ioc/Injector.h"

namespace game {

void ShowBannersCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(bannerAds);
}

void ShowBannersCommand::Execute() {
    const bool isActive = bannerAds->IsActive();
    Log("ShowBannersCommand - Banners Active: " + TextOf(isActive));
    if (isActive) bannerAds->Show();
}

}  // namespace game
