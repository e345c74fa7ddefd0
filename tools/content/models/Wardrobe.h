#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "../Recipe.h"
#include "Model.h"
#include "Stance.h"

namespace models {

// Colours for a model's materials by their names. A material that isn't named keeps its own.
using Dye = std::map<std::string, Colour>;

void Colourise(Model& model, const Dye& dye);

// A model that several files show: made when the first of them asks for it.
using Shared = std::function<const Model&()>;
Shared Once(std::function<Model()> make);

// How the picture of a thing is taken.
struct View {
    float turn = 14, above = 8;    // degrees around it
    float middle = 0, height = 0;  // what of the world is seen; the thing itself when 0
    Shared wearer = {};
    bool wearerShown = true;  // otherwise the wearer only hides what is behind
    Stance stance = {};
    bool posed = false;                         // in that stance, otherwise at rest
    std::function<void(Vertex&)> arrange = {};  // moves parts together
};

// One thing to wear, as the catalogue knows it: bridge/dress/bridge_dress_003.
struct Item {
    std::string scene, category;
    int number = 1;
    std::function<Model()> make;
    // One for each colour variant. The first colours the model file, the others are small files
    // that refer to it.
    std::vector<Dye> dyes = {{}};
    bool icon = true;
    int iconNumber = 0;  // when its picture stands for others too
    View view = {};
};

Picture Photograph(Model model, const View& view, int width, int height);
// A picture for a list, with its facts beside it.
void AddIcon(Recipes& recipes, const std::string& path, std::function<Model()> make,
             const View& view);

// Adds their models and icons.
void AddItems(Recipes& recipes, const std::vector<Item>& items);

// The bride in her first dress, for pictures of what she wears on her head.
Model DressedBride(int hairStyle);

std::vector<Item> BrideItems();
std::vector<Item> GroomItems();
std::vector<Item> GirlItems();
std::vector<Item> DesignItems();
// Everything that can be worn.
const std::vector<Item>& Wardrobe();

}  // namespace models
