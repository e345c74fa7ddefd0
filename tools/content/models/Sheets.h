#pragma once

#include "../Recipe.h"

namespace models {

// Contact sheets for whoever works on the models: dressed people from all sides, every clip in six
// moments, and all icons of a category. They are no part of the game; the variable SHEETS adds them
// to what the builder makes.
void AddSheets(Recipes& recipes);

}  // namespace models
