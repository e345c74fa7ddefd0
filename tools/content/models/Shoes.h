#pragma once

#include "Model.h"

namespace models {

enum class Footwear { Flats, Pumps, Straps, Boots, Trainers, Sandals, Laced };

// A pair of shoes; what is of another colour than the shoe itself is its trim.
std::vector<Piece> Shoes(const Figure& figure, Footwear kind, const Colour& colour,
                         const Colour& trim, const Mesh& ornament = {});

}  // namespace models
