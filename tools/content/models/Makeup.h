#pragma once

#include "../Recipe.h"

namespace models {

// Everything that is laid on faces and skin: makeup with its masks and brush, the spa's layers, and
// tattoos.
void AddMakeup(Recipes& recipes);

}  // namespace models
