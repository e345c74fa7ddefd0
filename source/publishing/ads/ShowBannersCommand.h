#pragma once

#include "kernel/ioc/GameCommand.h"
#include "publishing/ads/IBannerAds.h"

namespace game {

// Shows banners, if the game has any.
class ShowBannersCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<IBannerAds> bannerAds;
};

}  // namespace game
