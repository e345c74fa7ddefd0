#pragma once

#include "../Recipe.h"

namespace models {

// What the couple eats its cake with: the table, the knife, and plates and bites that stay in their
// hands while they eat.
void AddParty(Recipes& recipes);

}  // namespace models
