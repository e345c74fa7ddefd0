#pragma once

#include "Model.h"

namespace models {

// A few big locks over a close cap. Lengths are in half head widths from the middle of the skull.
struct HairStyle {
    struct Lock {
        std::vector<glm::vec3> path;
        float width = 0.2f, thick = 0.1f;
        bool mirrored = false;  // also on the other side
        float tip = 1;          // 1 runs out into a point, 0 ends round
    };
    std::vector<Lock> locks;
    struct Puff {  // a bun or a curl
        glm::vec3 middle, radii;
        bool mirrored = false;
    };
    std::vector<Puff> puffs = {};
    float brow = 0.62f;   // how low the cap comes on the forehead
    float nape = -0.62f;  // and behind
};

// Styles count from 1.
const HairStyle& BrideHair(int style);
const HairStyle& GroomHair(int style);
const HairStyle& GirlHair();

// Hair of its own colour, which the game can dye.
Material HairMaterial(const Colour& colour);
// The picture of such hair.
std::shared_ptr<Picture> HairPicture(const Colour& colour);
Mesh Hair(const Figure& figure, const HairStyle& style);
// How what is in the hair at a point moves with it.
Weights CarryHair(const Figure& figure, const glm::vec3& point);

}  // namespace models
