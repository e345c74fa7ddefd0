#include <cstdlib>

#include "../Recipe.h"
#include "People.h"
#include "Sheets.h"
#include "Wardrobe.h"

void AddModels(Recipes& recipes) {
    models::AddPeople(recipes);
    for (const models::Item& item : models::Wardrobe()) models::AddItem(recipes, item);
    if (std::getenv("SHEETS")) models::AddSheets(recipes);
}
