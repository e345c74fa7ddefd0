#pragma once

#include "engine/ioc/Command.h"
#include "kernel/services/ILocationManager.h"
#include "publishing/ads/IBannerAds.h"

namespace game {

// Shows the maker's other games, with the banners away meanwhile.
class ShowAppShelfCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    void HandleShowResult(LocationResult result);
    void HandleCloseResult(LocationResult result);

    Ref<ILocationManager> locationManager;
    Ref<IBannerAds> bannerAds;
    Ref<RequestBannersSignal> requestBannersSignal;
    Ref<IPopupHandle> popupHandle;
    bool bannersWereShown = false;
};

}  // namespace game
