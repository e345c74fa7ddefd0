#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

namespace game {

// Somebody wants banners to be shown.
class RequestBannersSignal : public Signal<> {};

// What the banners do.
class BannerAdsWillDisplaySignal : public Signal<> {};
class BannerAdsShownSignal : public Signal<> {};
class BannerAdsHiddenSignal : public Signal<> {};
class BannerAdsClosedSignal : public Signal<> {};

}  // namespace game
