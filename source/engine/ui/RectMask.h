#pragma once

#include "engine/object/Component.h"

namespace engine {

// Shows and catches what lies below its object only inside the object's rectangle, which must not
// be turned.
class RectMask : public Component {};

}  // namespace engine
