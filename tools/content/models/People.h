#pragma once

#include "../Recipe.h"
#include "Model.h"

namespace models {

// The skeleton with its places to hold and hang things.
Model Skeleton(Person person);
// The bride's body: Body, Head, Eye, Eyelash and EyeBlow, and the places for portrait cameras.
Model BrideBody();

void AddPeople(Recipes& recipes);

}  // namespace models
