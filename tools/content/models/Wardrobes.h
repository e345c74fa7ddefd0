#pragma once

#include <algorithm>
#include <vector>

#include "Fabric.h"
#include "Wardrobe.h"

namespace models {

// What the wardrobes are sewn with: a material of a weave, and a model of one object.
Material Cloth(const char* name, const Colour& colour, Weave weave = Weave::Plain,
               bool folds = false);
Model Worn(Person person, const std::string& name, std::vector<Piece> pieces);

void AddBrideItems(std::vector<Item>& items);
void AddGroomItems(std::vector<Item>& items);
void AddGirlItems(std::vector<Item>& items);
void AddDesignItems(std::vector<Item>& items);

}  // namespace models
