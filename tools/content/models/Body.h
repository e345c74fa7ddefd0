#pragma once

#include "Model.h"

namespace models {

Material Skin(const char* name, const Colour& colour);
// The naked body below the jaw, as a doll has it.
Mesh BodySkin(const Figure& figure);

}  // namespace models
