#include "../Recipe.h"

void AddPictures(Recipes&) {}
