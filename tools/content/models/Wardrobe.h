#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "../Recipe.h"
#include "Model.h"

namespace models {

// Colours for a model's materials by their names. A material that isn't named keeps its own.
using Dye = std::map<std::string, Colour>;

void Colourise(Model& model, const Dye& dye);

// One thing to wear, as the catalogue knows it: bridge/dress/bridge_dress_003.
struct Item {
    std::string scene, category;
    int number = 1;
    std::function<Model()> make;
    // One for each colour variant. The first colours the model file, the others are small files
    // that refer to it.
    std::vector<Dye> dyes = {{}};
    // How its picture is taken: turned by so much, in degrees, and seen from above.
    float turn = 14, above = 8;
    bool icon = true;
    // What to show around it in its picture, such as a head under a hat.
    std::function<Model()> wearer = {};
};

// Adds its models and icons.
void AddItem(Recipes& recipes, Item item);

// Everything that can be worn.
void AddWardrobe(Recipes& recipes);

}  // namespace models
