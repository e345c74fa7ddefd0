#pragma once

#include <glm/vec2.hpp>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"
#include "wedding/cake/CakeItemInfo.h"

namespace game {

// A shape or a topper was chosen.
class CakeItemSingal : public Signal<CakeItemInfo> {};
// Cream of a colour comes onto a layer, at those texture coordinates; and the stroke is over.
class CakeColorSingal : public Signal<int, int, glm::vec2> {};
class CakeColorEndSingal : public Signal<> {};
class CakeTopperConfirmSingal : public Signal<> {};

}  // namespace game
