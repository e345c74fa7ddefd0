#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "Model.h"

// What scenery is made of: simple bodies in soft colours, all of which share one small picture.
namespace models {

// Each runs from its light above to its shade below, as on sugar paste.
enum class Paint {
    Cloudy,
    Crown,
    CrownLight,
    Trunk,
    HillNear,
    HillFar,
    Wall,
    Roof,
    RoofSky,
    RoofLilac,
    RoofSun,
    Pane,
    Gold,
    Pink,
    White,
    Lilac,
    Peach,
    Sun,
    Sky,
    Leaf,
    PalePink,
    PaleLilac,
    PaleSky,
    PaleSun,
    PaleLeaf,
    Count
};

Material Paste(const char* name);
// What a mesh is made of: paste, and the cards of its flowers and leaves.
std::vector<Piece> Pieces(const Mesh& mesh, const char* name);
// Gives the whole mesh one colour, from its highest to its lowest point.
Mesh Painted(Mesh mesh, Paint paint);

// The same number in 0..1 for a seed, everywhere and always.
float Chance(int seed);

// A box with round edges that stands at a place.
Mesh Block(const glm::vec3& at, const glm::vec3& size, float round, Paint paint);

// Balls that melt into each other: clouds, crowns, bushes. `middle` sees all of their outside.
struct Puffs {
    std::vector<glm::vec4> balls;
    glm::vec3 middle{0};
    float squash = 1;

    float operator()(const glm::vec3& point) const;
    glm::vec3 Edge(float yaw, float pitch) const;
    Mesh Skin(int around, int along, Paint paint) const;
    // The balls as they are, rounder for the same number of faces, with a line where two meet.
    Mesh Lumps(int around, int along, Paint paint) const;
};

// A flower, a unit wide, facing z, and a leaf along x. They are painted on little cards, which stay
// round however closely one looks; `fine` ones are also arched more finely.
Mesh Flower(Paint petals, bool fine = false);
Mesh FlatLeaf(Paint paint);

// Puts something at a place so that its z looks that way, turned about itself by `spin`.
glm::mat4 Facing(const glm::vec3& place, const glm::vec3& way, float size, float spin = 0);

}  // namespace models
