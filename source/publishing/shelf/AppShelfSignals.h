#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

namespace game {

// A parent wants to see the maker's other games.
class RequestAppShelfSignal : public Signal<> {};
// Whether the button that leads there may be seen.
class ShowOrHideMoreAppsSignal : public Signal<bool> {};

}  // namespace game
