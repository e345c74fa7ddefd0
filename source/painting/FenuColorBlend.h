#pragma once

#include <functional>

#include "core/Namespace.h"
#include "engine/object/Color.h"

namespace game {

// Ways to lay one colour over another.
class FenuColorBlend {
public:
    using BlendAlgorithm = std::function<Color(const Color& a, const Color& b)>;

    static Color Multiply(const Color& a, const Color& b) { return Color(a.Vector() * b.Vector()); }
};

}  // namespace game
