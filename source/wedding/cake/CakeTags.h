#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Mark parts of models: the top of a cake, the slice that can be cut out of it, and the tip of the
// tool that prints patterns.
class CakeTopTag : public Component {};
class CakePiectTag : public Component {};
class CakePattenPointTag : public Component {};

}  // namespace game
