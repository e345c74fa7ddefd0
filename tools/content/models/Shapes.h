#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <vector>

#include "Mesh.h"

namespace models {

// 0 before `from`, 1 after `to`, soft between; the two may be in either order.
float Ease(float from, float to, float value);

// A smooth curve through the points, 0..1 from the first to the last.
glm::vec3 Along(const std::vector<glm::vec3>& points, float share);

struct TubeShape {
    int around = 8, along = 10;
    // Half width and half thickness at a share of the length.
    std::function<glm::vec2(float along)> size;
    // Which way the thickness goes at a place.
    std::function<glm::vec3(const glm::vec3& place)> outward;
    // 1 is round, less is boxier.
    float round = 1;
};
// A closed body around a curve; thin ends become tips. Its texture runs 0..1 along it.
Mesh Tube(const std::vector<glm::vec3>& path, const TubeShape& shape);

// How far a flat heart of about radius 1 reaches; a turn counts from its tip.
float HeartReach(float turn);

// A ball with its poles above and below.
Mesh Ball(const glm::vec3& middle, const glm::vec3& radii, int around = 12, int along = 8);
// A ring of round section; `axis` is what it goes around.
Mesh Ring(const glm::vec3& middle, const glm::vec3& axis, float radius, float thick,
          int around = 20, int section = 6);

// Things to sew on. They lie in the x-y plane around the origin, facing z, about one unit wide.
Mesh Bow(float tails);
// With fewer faces when it is sewn on in numbers.
Mesh Blossom(int petals, float open, bool fine = true);
Mesh Leaf();
Mesh Heart();
Mesh Star();
Mesh Gem();

}  // namespace models
