#pragma once

#include "../Recipe.h"

namespace models {

// What scenes need besides the wardrobe: the spa's towel, tousled and wet hair, the flower basket,
// the officiant and the guests; and the lists of clips for animators.
void AddExtras(Recipes& recipes);

}  // namespace models
