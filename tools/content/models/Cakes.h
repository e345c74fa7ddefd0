#pragma once

#include "../Recipe.h"

namespace models {

// The cake kitchen: cakes with their cream and patterns, ribbons, toppers, small decorations, the
// stand, the stamp, and what is painted with.
void AddCakes(Recipes& recipes);

}  // namespace models
