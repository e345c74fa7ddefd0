#pragma once

#include <cmath>

#include "core/Namespace.h"

namespace game {

class GeomUtils {
public:
    // The same direction from -360 to 360, where both ends stay as they are; 0 for what is no
    // angle.
    static float ClampDegrees(float angle) {
        if (!std::isfinite(angle)) return 0;
        if (std::abs(angle) <= 360) return angle;
        const float rest = std::fmod(angle, 360.0f);
        return rest == 0 ? std::copysign(360.0f, angle) : rest;
    }
};

}  // namespace game
