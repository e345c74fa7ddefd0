#pragma once

#include <array>

#include "Picture.h"
#include "Wardrobe.h"

namespace models {

// The colour families that swatches show, by the number in the game's tables: 1 red, 2 blue, 3
// green, 4 yellow, 5 purple, 6 powder, 7 young, 8 naturals.
Colour Family(int number);

// The item's own colours, then one variant for each family: a pastel of it for the cloth, and the
// full colour or white for the trim and what is sewn on.
std::vector<Dye> Dyes(const std::vector<int>& families);
// The same in the colours that the game's table names on the swatches of this item.
std::vector<Dye> SwatchDyes(const char* category, int item, int count);

// Hair in its own colour, then dyed in those of the salon's bottles.
std::vector<Dye> HairDyes(int count);

}  // namespace models
