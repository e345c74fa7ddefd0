#pragma once

#include "kernel/services/ILocationManager.h"

namespace game {

// Somebody wants a full-screen advert; none stands for the one between scenes.
class RequestInterstitialSignal : public Signal<const ApplicationLocation*> {};
// How showing it went, and that it is over.
class InterstitialShownSignal : public LocationResultSignal {};
class InterstitialDoneSignal : public LocationResultSignal {};

}  // namespace game
