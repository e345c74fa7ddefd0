#include "../Recipe.h"

void AddModels(Recipes&) {}
