/*
 * Builds the arches, the ornaments beside the aisle and the petal carpets of a wedding venue out
 * of simple shapes, and adds recipes for their models and icons. Small functions put one thing
 * together as a mesh, and tables list the variants with their colours. AddDecor walks these
 * tables, and an entry's place in its table, counted from one, becomes the number in its file
 * names. The recipes are handed functions that refer to the table entries, so the tables must
 * outlive them, which they do as constants of the namespace.
 */
#include "../Recipe.h"

#include <fmt/format.h>

#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "Paste.h"
#include "Shapes.h"
#include "Wardrobe.h"

namespace models {
namespace {

constexpr float Circle = glm::two_pi<float>();

// The whole mesh becomes a single part, and its pieces take the same name.
Model Made(const char* name, const Mesh& mesh) {
    return {nullptr, {{name, Pieces(mesh, name)}}, {}};
}

// Matrices apply from the right: the mesh is scaled first, then turned about the upright axis by
// radians, then shifted. So the place is not affected by the size.
glm::mat4 At(const glm::vec3& place, float turn = 0, float size = 1) {
    return glm::translate(glm::mat4(1), place) * glm::rotate(glm::mat4(1), turn, {0, 1, 0}) *
           glm::scale(glm::mat4(1), glm::vec3(size));
}

// Equally thick from end to end. The outward direction is +z everywhere, which suits the paths
// given here, as they run upwards or across and not mainly along z.
Mesh Rod(const std::vector<glm::vec3>& path, float thick, int along, Paint paint) {
    TubeShape shape;
    shape.along = along;
    shape.size = [thick](float) { return glm::vec2(thick); };
    shape.outward = [](const glm::vec3&) { return glm::vec3(0, 0, 1); };
    return Painted(Tube(path, shape), paint);
}

// ---- Arches: over the gate, and once more behind the altar ----

// From the left foot over the top to the right one.
std::vector<glm::vec3> Curve(bool heart) {
    // Only the left half is written down, ending at the middle, x = 0. The heart's half climbs to
    // 2.72 and comes down to 2.2 there, which makes the notch once it is mirrored.
    std::vector<glm::vec3> half;
    if (heart)
        half = {{-1.12f, 0, 0},     {-1.22f, 0.7f, 0}, {-1.4f, 1.45f, 0}, {-1.32f, 2.2f, 0},
                {-0.95f, 2.68f, 0}, {-0.5f, 2.72f, 0}, {-0.16f, 2.5f, 0}, {0, 2.2f, 0}};
    else
        half = {{-1.25f, 0, 0},    {-1.27f, 0.65f, 0}, {-1.26f, 1.3f, 0},
                {-1.1f, 1.95f, 0}, {-0.66f, 2.48f, 0}, {0, 2.68f, 0}};
    std::vector<glm::vec3> path = half;
    // Starts at the last point but one, so that the middle isn't there twice, which would leave a
    // step of no length. The heart's 8 points become 15, the round arch's 6 become 11.
    for (std::size_t i = half.size() - 1; i-- > 0;)
        path.push_back({-half[i].x, half[i].y, half[i].z});
    return path;
}

// Flowers take turns in two colours along the rod, 13 in the first and 12 in the second, and the
// same again on the back.
Mesh FlowerArch(bool heart, Paint frame, Paint flowers, Paint others = Paint::White) {
    const std::vector<glm::vec3> path = Curve(heart);
    Mesh arch = Rod(path, 0.075f, 34, frame);
    constexpr int Count = 25;
    for (int i = 0; i < Count; ++i) {
        // The half keeps the flowers off the feet: shares run from 0.02 to 0.98. The steps of 0.01
        // to either side, from which the direction is taken, therefore stay on the path too.
        const float share = (static_cast<float>(i) + 0.5f) / Count;
        const glm::vec3 at = Along(path, share);
        const glm::vec3 ahead =
            glm::normalize(Along(path, share + 0.01f) - Along(path, share - 0.01f));
        // At right angles to the path, within the plane of the arch. Going up the left leg it is
        // +x and at the top it is -y, so it points into the opening, and subtracting it leads away
        // from there.
        const glm::vec3 out = glm::cross(ahead, glm::vec3(0, 0, 1));
        // Largest at the top, with leaves beside them, on both faces.
        const float size = 0.34f + 0.16f * std::sin(share * glm::pi<float>()) + 0.07f * (i % 2);
        // Goes through -0.05, 0 and 0.05. The flowers that lean do so by side * lean, at most 0.2
        // against 1, or about 11 degrees, towards the side to which they are shifted.
        const float side = 0.05f * (static_cast<float>(i % 3) - 1);
        // Every other one lies flat and higher, so that no petal cuts through another.
        const float high = i % 2 ? 0.16f : 0.075f, lean = i % 2 ? 0.0f : 4.0f;
        for (const float face : {1.0f, -1.0f}) {
            arch.Add(Flower(i % 2 ? others : flowers, true)
                         .Move(Facing(at + out * side + glm::vec3(0, 0, face * high),
                                      glm::vec3(0, 0, face) + out * side * lean, size,
                                      static_cast<float>(i))));
            // Leaves go with the odd flowers, which lie at 0.16. At 0.04 the leaf stays well below
            // the petals, and 0.2 off the path it shows beyond the rod.
            if (i % 2 == 0) continue;
            Mesh leaf = FlatLeaf(Paint::Leaf);
            // An angle seen from behind runs the other way, hence the sign of the face in the
            // turn.
            arch.Add(leaf.Move(Facing(at - out * 0.2f + glm::vec3(0, 0, face * 0.04f), {0, 0, face},
                                      0.3f, face * std::atan2(out.y, out.x))));
        }
    }
    return arch;
}

// There is no rod: the balloons themselves make the arch. The path is about 6.7 long, so 50 of
// them follow each other at 0.13, which is less than a radius, and the row closes.
Mesh BalloonArch() {
    const Paint colours[] = {Paint::Pink, Paint::White, Paint::Sky, Paint::Sun, Paint::Lilac};
    const std::vector<glm::vec3> path = Curve(false);
    Mesh arch;
    constexpr int Count = 50;
    for (int i = 0; i < Count; ++i) {
        const glm::vec3 at = Along(path, (static_cast<float>(i) + 0.5f) / Count);
        // 2.1 radians are about 120 degrees, so three balloons in a row go once around the path.
        // The depth below runs at another pace, 1.3 times the turn, which hides the repetition.
        const float turn = 2.1f * static_cast<float>(i), radius = 0.15f + 0.06f * Chance(i);
        const glm::vec3 place = at + glm::vec3(0.12f * std::cos(turn), 0.1f * std::sin(turn),
                                               0.13f * std::sin(turn * 1.3f));
        arch.Add(Painted(Ball(place, {radius, radius * 1.08f, radius}, 14, 7), colours[i % 5]));
    }
    return arch;
}

// Leaves all over, and a few large flowers.
Mesh GreenArch() {
    const std::vector<glm::vec3> path = Curve(false);
    Mesh arch = Rod(path, 0.11f, 34, Paint::Crown);
    constexpr int Count = 84;
    for (int i = 0; i < Count; ++i) {
        const glm::vec3 at = Along(path, (static_cast<float>(i) + 0.5f) / Count);
        // 2.4 radians are close to the golden angle of 137.5 degrees, with which directions hardly
        // ever repeat. Bouquet and Topiary spread their flowers by it as well.
        const float turn = 2.4f * static_cast<float>(i);
        // The depth changes its sign with each leaf, so front and back are covered alike. It is
        // never zero, which the flowers below rely on, as they face along way.z alone.
        const glm::vec3 way =
            glm::normalize(glm::vec3(std::cos(turn), 0.7f * std::sin(turn), i % 2 ? 0.9f : -0.9f));
        Mesh leaf = FlatLeaf(i % 3 ? Paint::Leaf : Paint::Crown);
        arch.Add(leaf.Move(Facing(at + way * 0.12f, way, 0.34f, turn)));
        // Two out of six get a flower, one in front and one behind: 28 in all. Of each twelve, 0
        // and 1 are peach, 6 and 7 white.
        if (i % 6 > 1) continue;
        arch.Add(Flower(i % 12 > 5 ? Paint::White : Paint::Peach)
                     .Move(Facing(at + way * 0.17f, {0, 0, way.z}, 0.36f, turn)));
    }
    return arch;
}

// The order counts, as it gives the numbers: an entry put in between would rename those after it.
const std::function<Mesh()> Arches[] = {
    [] { return FlowerArch(false, Paint::Wall, Paint::Pink); },
    [] { return FlowerArch(false, Paint::Gold, Paint::Sun); },
    [] { return FlowerArch(true, Paint::Pink, Paint::Pink); },
    GreenArch,
    BalloonArch,
    [] { return FlowerArch(true, Paint::Wall, Paint::Lilac); },
    [] { return FlowerArch(false, Paint::Sky, Paint::Sky); },
};

// ---- Along the aisle ----

// A vase, a pot or a bowl: radius and height, from the foot up.
Mesh Pot(const std::vector<glm::vec2>& profile, Paint paint) {
    // One row of the sheet for each step between two points, so the profile needs at least two. A
    // vessel is closed only where its profile reaches radius 0.
    const int rows = static_cast<int>(profile.size()) - 1;
    return Painted(Sheet(18, rows,
                         [&](float across, float along) {
                             // Each row falls on a point of the profile. With 9 points there are 8
                             // rows, and row 3 comes as 0.375, which gives point 3. Rounding
                             // matters, as a product of 2.9999 would otherwise be cut to 2.
                             const glm::vec2& at = profile[std::lround(along * rows)];
                             const float turn = across * Circle;
                             Vertex vertex;
                             vertex.position = {at.x * std::sin(turn), at.y, at.x * std::cos(turn)};
                             return vertex;
                         }),
                   paint);
}

Mesh Bouquet(const glm::vec3& middle, float radius, Paint one, Paint other) {
    Mesh flowers;
    for (int i = 0; i < 15; ++i) {
        // Evenly over a dome.
        const float up = 1 - 1.05f * (static_cast<float>(i) + 0.5f) / 15,
                    turn = 2.4f * static_cast<float>(i);
        // Here up falls from 0.965 to -0.015, so the root is always of a positive number. With
        // this distance from the axis, way has length 1.
        const float out = std::sqrt(1 - up * up);
        const glm::vec3 way(out * std::sin(turn), up, out * std::cos(turn));
        // Neighbours lie at different heights, so that no petal cuts through another.
        const float high = radius * (1 + 0.03f * static_cast<float>(i % 7));
        // Five flowers each in white and in the two colours given.
        const Paint petals = i % 3 == 0 ? Paint::White : i % 3 == 1 ? one : other;
        flowers.Add(Flower(petals, true).Move(Facing(middle + way * high, way, radius, turn)));
        Mesh leaf = FlatLeaf(Paint::Leaf);
        // Only the last six, from i = 9 on, get a leaf. Their up is at most 0.335, so the leaves
        // make a collar around the lower edge.
        if (i > 8)
            flowers.Add(leaf.Move(Facing(middle + way * radius * 0.9f - glm::vec3(0, 0.06f, 0), way,
                                         radius * 0.9f, turn)));
    }
    return flowers;
}

// The last two points are as high as the rim and run inwards to 0, which puts a flat lid on the
// vase. The bouquet's middle lies 0.06 above that.
Mesh Vase(Paint one, Paint other) {
    Mesh vase = Pot({{0, 0},
                     {0.1f, 0},
                     {0.075f, 0.05f},
                     {0.055f, 0.22f},
                     {0.06f, 0.34f},
                     {0.12f, 0.46f},
                     {0.14f, 0.56f},
                     {0.1f, 0.56f},
                     {0, 0.56f}},
                    Paint::Wall);
    vase.Add(Bouquet({0, 0.62f, 0}, 0.2f, one, other));
    return vase;
}

Mesh Lantern() {
    Mesh lantern = Block({0, 0, 0}, {0.34f, 0.06f, 0.34f}, 0.02f, Paint::Gold);
    lantern.Add(Block({0, 0.52f, 0}, {0.34f, 0.06f, 0.34f}, 0.02f, Paint::Gold));
    for (const float x : {-0.13f, 0.13f})
        for (const float z : {-0.13f, 0.13f})
            lantern.Add(Rod({{x, 0.05f, z}, {x, 0.3f, z}, {x, 0.53f, z}}, 0.017f, 1, Paint::Gold));
    // This roof and the candle below begin at a radius other than 0 and so have no floor.
    lantern.Add(Pot({{0.16f, 0.57f}, {0.05f, 0.68f}, {0, 0.69f}}, Paint::Gold));
    lantern.Add(Painted(Ring({0, 0.75f, 0}, {0, 0, 1}, 0.06f, 0.014f, 14, 5), Paint::Gold));
    lantern.Add(Pot({{0.07f, 0.05f}, {0.07f, 0.3f}, {0, 0.3f}}, Paint::Wall));
    // The flame reaches down to 0.38 - 0.075 = 0.305, just above the candle's top at 0.3.
    lantern.Add(Painted(Ball({0, 0.38f, 0}, {0.035f, 0.075f, 0.035f}, 10, 7), Paint::Peach));
    lantern.Add(Painted(Bow(0.6f), Paint::Pink).Move(At({0, 0.56f, 0.19f}, 0, 0.24f)));
    return lantern;
}

// Low enough to float below the faces of the guests.
Mesh Balloons() {
    Mesh all = Pot({{0, 0}, {0.1f, 0}, {0.11f, 0.05f}, {0.04f, 0.1f}, {0, 0.1f}}, Paint::Gold);
    const std::pair<glm::vec3, Paint> balloons[] = {{{-0.15f, 0.72f, 0.02f}, Paint::Sky},
                                                    {{0.16f, 0.8f, -0.02f}, Paint::Lilac},
                                                    {{0, 0.58f, 0.12f}, Paint::Sun}};
    for (const auto& [at, paint] : balloons) {
        // All strings start at 0.08, inside the foot, whose top is at 0.1, and end in the middle
        // of their balloon, so neither end shows. The point between lies a little outside the
        // straight line, which makes the string bow outwards.
        all.Add(Rod({{0, 0.08f, 0}, at * glm::vec3(0.6f, 0.6f, 0.6f), at}, 0.007f, 4, Paint::Wall));
        all.Add(Painted(Ball(at, {0.14f, 0.17f, 0.14f}, 14, 10), paint));
    }
    all.Add(Rod({{0, 0.08f, 0}, {0, 0.5f, 0}, {0, 0.92f, 0}}, 0.007f, 2, Paint::Wall));
    all.Add(Painted(Heart(), Paint::Pink).Move(At({0, 1.04f, 0.03f}, 0, 0.42f)));
    return all;
}

Mesh Candles() {
    Mesh all = Pot({{0, 0},
                    {0.2f, 0},
                    {0.22f, 0.04f},
                    {0.05f, 0.05f},
                    {0.045f, 0.26f},
                    {0.22f, 0.32f},
                    {0.22f, 0.35f},
                    {0, 0.35f}},
                   Paint::Gold);
    // These are not places: y is the candle's own height, and only x and z say where it stands in
    // the bowl.
    const glm::vec3 candles[] = {
        {0.02f, 0.34f, -0.06f}, {-0.11f, 0.22f, 0.05f}, {0.11f, 0.17f, 0.06f}};
    for (const glm::vec3& c : candles) {
        all.Add(Pot({{0.045f, 0}, {0.045f, c.y}, {0.02f, c.y + 0.01f}, {0, c.y}}, Paint::Wall)
                    .Move(At({c.x, 0.34f, c.z})));
        // The candle stands at 0.34 and its rim ends 0.01 above c.y, at 0.35 + c.y. The flame's
        // lower end is at 0.4 + c.y - 0.05, the same height.
        all.Add(Painted(Ball({c.x, 0.4f + c.y, c.z}, {0.022f, 0.05f, 0.022f}, 8, 6), Paint::Peach));
    }
    for (int i = 0; i < 8; ++i) {
        const float turn = Circle * static_cast<float>(i) / 8;
        // Not of length 1, but x and z alone are, and only these set the place on the bowl's rim.
        // The height of 0.4 tips the flowers up by about 22 degrees.
        const glm::vec3 way(std::sin(turn), 0.4f, std::cos(turn));
        all.Add(Flower(i % 2 ? Paint::Pink : Paint::White)
                    .Move(Facing({0.2f * way.x, 0.36f, 0.2f * way.z}, way, 0.14f)));
    }
    return all;
}

Mesh Topiary() {
    Mesh all = Pot({{0, 0}, {0.12f, 0}, {0.17f, 0.24f}, {0.19f, 0.24f}, {0.19f, 0.3f}, {0, 0.3f}},
                   Paint::Pink);
    // The trunk starts below the pot's top at 0.3 and ends at 0.6, inside the crown, which reaches
    // down to 0.52.
    all.Add(Rod({{0, 0.28f, 0}, {0, 0.45f, 0}, {0, 0.6f, 0}}, 0.03f, 1, Paint::Trunk));
    all.Add(Painted(Ball({0, 0.78f, 0}, glm::vec3(0.26f), 18, 12), Paint::Crown));
    for (int i = 0; i < 16; ++i) {
        const float up = 1 - 2 * (static_cast<float>(i) + 0.5f) / 16,
                    turn = 2.4f * static_cast<float>(i);
        const float out = std::sqrt(1 - up * up);
        const glm::vec3 way(out * std::sin(turn), up, out * std::cos(turn));
        // Set at 0.25 from the crown's middle, slightly less than its radius of 0.26, so that no
        // flower floats.
        all.Add(
            Flower(i % 2 ? Paint::White : Paint::Pink)
                .Move(Facing({way.x * 0.25f, 0.78f + way.y * 0.25f, way.z * 0.25f}, way, 0.13f)));
    }
    return all;
}

const std::function<Mesh()> Ornaments[] = {
    [] { return Vase(Paint::Pink, Paint::Lilac); },
    Lantern,
    [] { return Vase(Paint::Sky, Paint::Sky); },
    Balloons,
    Candles,
    Topiary,
};

// Four pairs of the same, from the guests at the gate to the altar. Each is drawn as finely as it
// is seen.
Model Rows(const Mesh& one) {
    // Eight parts rather than one, since a single part would have one distance for the whole
    // aisle.
    Model rows;
    for (const float side : {-1.0f, 1.0f})
        for (const float z : {5.75f, 4.4f, 3.1f, 1.15f}) {
            Mesh copy = one;
            // Move changes the mesh itself, hence the copy. The two sides turn by 0.25 radians in
            // opposite directions, about 14 degrees.
            copy.Move(At({side * 1.42f, 0, z}, side * 0.25f));
            rows.parts.push_back({"Ornament", Pieces(copy, "Ornament")});
        }
    return rows;
}

// ---- On the aisle ----

struct Carpet {
    // Every third flower takes the colour of the others, the rest that of the petals.
    Paint cloth, petals, others;
};
const Carpet Carpets[] = {
    {Paint::PalePink, Paint::White, Paint::Pink}, {Paint::PaleLilac, Paint::Pink, Paint::White},
    {Paint::Wall, Paint::Pink, Paint::Peach},     {Paint::PaleSky, Paint::White, Paint::Pink},
    {Paint::PaleSun, Paint::Peach, Paint::White}, {Paint::PaleLeaf, Paint::White, Paint::Pink}};

// In lengths that are each drawn as finely as they are seen.
// First the flowers, then the cloth.
std::vector<Mesh> Strewn(const Carpet& carpet, float from, float to, int flowers, int lengths) {
    constexpr float Low = 0.0005f;  // below the shadows of whoever walks there
    // The flowers' meshes come first because they are filled by index later, while the cloth is
    // appended. With 6 lengths, 0 to 5 hold flowers and 6 to 11 the cloth below them.
    std::vector<Mesh> parts(static_cast<std::size_t>(lengths));
    for (int part = 0; part < lengths; ++part) {
        // Its edge runs in small waves, as lace does.
        Mesh cloth = Sheet(2, 150 / lengths, [=](float across, float along) {
            // Counted over the whole carpet and not within the length, so that neighbouring
            // lengths share their edge and the waves run on across it.
            const float share = (static_cast<float>(part) + along) / static_cast<float>(lengths);
            // 75 waves on 150 rows are two rows a wave, so the rows fall on 0 and 0.03 in turn.
            // This needs a number of lengths that divides 150, as 1 and 6 do; otherwise rows miss
            // the crests.
            const float wave = 0.03f * std::abs(std::sin(share * 75 * glm::pi<float>()));
            Vertex vertex;
            vertex.position = {(across - 0.5f) * 2 * (0.78f + wave), Low,
                               glm::mix(from, to, share)};
            return vertex;
        });
        parts.push_back(Painted(std::move(cloth), carpet.cloth));
    }
    for (int i = 0; i < flowers; ++i) {
        // Thickest along the edges, so that the bride's way stays free.
        const float side = i % 2 ? 1.0f : -1.0f, in = Chance(i) * Chance(i + 300);
        // Must stay below 1, as it also picks the length: 0.55 of 6 lengths gives 3.3 and so part
        // 3. A share of 1 would put the flower into the first cloth.
        const float share = Chance(i + 700);
        const glm::vec3 at(side * (0.8f - 0.75f * in), 0.006f, glm::mix(from, to, share));
        const float size = 0.11f + 0.09f * Chance(i + 90);
        parts[static_cast<std::size_t>(share * static_cast<float>(lengths))].Add(
            Flower(i % 3 ? carpet.petals : carpet.others)
                .Move(Facing(at, {0, 1, 0}, size, static_cast<float>(i))));
    }
    return parts;
}

}  // namespace

void AddDecor(Recipes& recipes) {
    const auto add = [&](const char* kind, int number, std::function<Model()> make) {
        recipes.push_back(
            {fmt::format("Models/Ceremony/{}_{}.glb", kind, number), "",
             [make = std::move(make)](const auto& target) { Write(make(), target); }});
    };
    const auto icon = [&](const char* kind, int number, std::function<Mesh()> make, float above) {
        AddIcon(recipes, fmt::format("sprite/wedding_venue_tools_{}{:03}", kind, number),
                [make = std::move(make)] { return Made("Icon", make()); },
                {.turn = 12, .above = above});
    };
    int number = 0;
    // The model is added first, as this counts the number up, and the icon then uses the same one.
    // Models have the plain number in their names, icons three digits.
    for (const auto& arch : Arches) {
        add("arch", ++number, [&arch] { return Made("Arch", arch()); });
        icon("arches", number, arch, 4);
    }
    number = 0;
    for (const auto& ornament : Ornaments) {
        add("ornament", ++number, [&ornament] { return Rows(ornament()); });
        icon("aisledecors", number, ornament, 8);
    }
    number = 0;
    for (const Carpet& carpet : Carpets) {
        add("petals", ++number, [&carpet] {
            Model aisle;
            for (const Mesh& part : Strewn(carpet, 12.6f, -1.1f, 220, 6))
                aisle.parts.push_back({"Petals", Pieces(part, "Petals")});
            return aisle;
        });
        icon(
            "aislepetals", number,
            [&carpet] {
                // A short piece with its flowers closer together, about 26 to the unit of length
                // instead of 16, as the icon shows it from near. One length gives two meshes,
                // flowers and cloth, which are joined for a single part. Lying flat, it is seen
                // from much higher than the upright things.
                std::vector<Mesh> parts = Strewn(carpet, 0.9f, -0.9f, 46, 1);
                parts.back().Add(parts.front());
                return parts.back();
            },
            52);
    }
}

}  // namespace models
