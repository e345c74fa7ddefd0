/*
 * Keeps a position and its translation apart, and adds them anew on each call.
 */
#pragma once

#include <glm/vec3.hpp>

#include "core/Namespace.h"

namespace game {

struct TranslatedPosition {
    glm::vec3 Position;
    glm::vec3 Translation;

    glm::vec3 FinalPosition() const { return Position + Translation; }
};

}  // namespace game
