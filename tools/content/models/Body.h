#pragma once

#include "../FaceMap.h"
#include "Model.h"

namespace models {

// Skin of a colour. Its textures are drawn for very light skin, the material darkens them.
Material Skin(const char* name, const Colour& colour);
inline constexpr Colour LightSkin = Colour::Hex(0xFFFAF3);
// Where tattoos lie on the body's texture, from its lower left corner.
facemap::Point TattooPlace();

// The naked body below the jaw, as a doll has it.
Mesh BodySkin(const Figure& figure, int vertices = 2000);
// Both hands from the wrist to so many hand lengths, grown by a lift; so many vertices each.
Mesh HandSkin(const Figure& figure, float lift, float to, int vertices);

}  // namespace models
