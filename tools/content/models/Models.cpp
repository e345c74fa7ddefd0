/*
 * Collects the recipes of the single model groups in one list and moves those whose path ends in
 * .glb to the front, with the order within both halves kept.
 */
#include <algorithm>
#include <cstdlib>

#include "../Recipe.h"
#include "Cakes.h"
#include "Extras.h"
#include "Makeup.h"
#include "Party.h"
#include "People.h"
#include "Sheets.h"
#include "Wardrobe.h"

void AddModels(Recipes& recipes) {
    models::AddPeople(recipes);
    models::AddMakeup(recipes);
    models::AddExtras(recipes);
    models::AddCakes(recipes);
    models::AddParty(recipes);
    models::AddFabrics(recipes);
    models::AddPortrait(recipes);
    for (const models::Item& item : models::Wardrobe()) models::AddItem(recipes, item);
    // Models first: their variants and icons would only wait for them.
    std::stable_partition(recipes.begin(), recipes.end(),
                          [](const Recipe& recipe) { return recipe.path.ends_with(".glb"); });
    // Added after the sorting, so sheets stay last; the variable counts as set even when empty.
    if (std::getenv("SHEETS")) models::AddSheets(recipes);
}
