#include "../Recipe.h"

void AddSounds(Recipes&) {}
