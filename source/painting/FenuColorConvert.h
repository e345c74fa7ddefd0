#pragma once

#include <glm/vec3.hpp>

#include "core/Namespace.h"
#include "engine/object/Color.h"

namespace game {

// Colours by hue, saturation and lightness, all from 0 to 1.
class FenuColorConvert {
public:
    static Color Hsl2Rgb(float hue, float saturation, float lightness);
    static Color Hsl2Rgb(const glm::vec3& hsl) { return Hsl2Rgb(hsl.x, hsl.y, hsl.z); }
    static glm::vec3 Rgb2Hsl(const Color& color);

private:
    static float H2Rgb(float t1, float t2, float h);
};

}  // namespace game
