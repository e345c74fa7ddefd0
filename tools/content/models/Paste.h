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

// A cushion with few faces that the light makes round: half of its width at each of its corners,
// which run around z.
Mesh Pad(const std::vector<glm::vec2>& rim, float thick);
Mesh Pad(int corners, const glm::vec2& size, float thick);
// A leaf along x, a unit long.
Mesh FlatLeaf(Paint paint);
// A flower with few faces, a unit wide, facing z.
Mesh Bloom(Paint petals, Paint heart = Paint::Sun);
// A generous one for what is seen closely.
Mesh FullBloom(Paint petals, bool fine = false);

// Puts something at a place so that its z looks that way, turned about itself by `spin`.
glm::mat4 Facing(const glm::vec3& place, const glm::vec3& way, float size, float spin = 0);

}  // namespace models
