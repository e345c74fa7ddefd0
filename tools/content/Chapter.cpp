#include "Recipe.h"

// What the builder calls in each chapter's module.
extern "C" __attribute__((visibility("default"))) void AddChapter(Recipes& recipes) {
    CHAPTER(recipes);
}
