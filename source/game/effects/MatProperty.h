#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Color.h"

namespace game {

// One of a material's colours, by its name.
struct MatProperty {
    std::string propertyName;
    Color color;
};

}  // namespace game
