#pragma once

#include <vector>

#include "Fabric.h"
#include "Figure.h"
#include "Model.h"

namespace models {

// What somebody wears at the neck.
enum class Tie { None, Bow, Long, Cravat };

// How a suit is cut. Lengths are metres.
struct SuitCut {
    float hem = 0.2f;  // of the jacket, below the waist; 0 is a suit without one
    float tails = 0;   // how much lower it hangs behind than in front
    bool buttonedUp =
        false;  // as a uniform: closed up to a standing collar, belted, with epaulettes
    bool lapels = true;
    bool vest = false;
    int buttons = 1;
    Weave weave = Weave::Plain;
    Tie tie = Tie::Bow;
    Colour jacket, trousers, trim, vestColour, tieColour;
};

// A suit with shirt, collar and trousers. Its tie is a part of its own, which another one replaces.
std::vector<Part> Suit(const Figure& figure, const SuitCut& cut);

// Something to wear at the neck: its cloth, so wide. A bow's has no knot yet.
Mesh TieMesh(const Figure& figure, Tie kind, float width);
Mesh BowKnot(const Figure& figure, float width);
// Where its pin sits.
glm::vec3 TiePin(const Figure& figure, Tie kind);

}  // namespace models
