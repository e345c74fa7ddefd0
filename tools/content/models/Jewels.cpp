/*
 * Builds the ceremony's rings, their box and a blurred background from code, and adds the recipes
 * that write them. A ring is a band with claws, a large stone and small ones, all cut by Stone at
 * unit size and then scaled and moved into place. The box is made of shells, closed outlines
 * stacked along a profile, with the lid and its lining turned by one shared matrix. The background
 * is painted with cairo from numbers that depend only on each spot's index.
 */
#include "../Recipe.h"

#include <fmt/format.h>

#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "Fabric.h"
#include "Model.h"
#include "Shapes.h"
#include "Wardrobe.h"

namespace models {
namespace {

constexpr float Circle = glm::two_pi<float>();

struct RingLook {
    Colour metal, stone;
    int petals;  // small stones around the large one
    bool heart = false;
};
const RingLook Rings[] = {
    {palette::Sun, palette::Sky, 0},         {palette::Sun, palette::Pink, 6},
    {Hex(0xF4EEFA), palette::Lilac, 0},      {palette::Sun, palette::Leaf, 8},
    {Hex(0xF0809C), Hex(0xCDE9FF), 0, true}, {Hex(0xF4EEFA), palette::PinkDeep, 0, true},
};

// A cut stone, a unit wide, its table towards y: the table, which shines, or all around it, where
// every face has a tone of its own. Ink would break where those part: it is that of a smooth copy
// inside.
Mesh Stone(bool heart, bool table = false) {
    constexpr int Sides = 8;
    Mesh stone;
    // A point of the outline at an angle from z towards x, drawn in by `wide` and lifted to
    // `high`. A round stone reaches 0.5, which makes it a unit across.
    const auto corner = [&](float turn, float wide, float high) {
        const float reach = heart ? 0.62f * HeartReach(turn + glm::pi<float>()) : 0.5f;
        return glm::vec3(std::sin(turn) * reach * wide, high, std::cos(turn) * reach * wide);
    };
    // Gives each triangle three vertices of its own, so that its normal is shared with no
    // neighbour and the facet stays flat. The normal follows from the order of the corners:
    // swapping two would turn it inwards.
    const auto face = [&](const glm::vec3& a, const glm::vec3& b, const glm::vec3& c) {
        const glm::vec3 normal = glm::normalize(glm::cross(b - a, c - a));
        const auto first = static_cast<std::uint32_t>(stone.vertices.size());
        for (const glm::vec3& place : {a, b, c}) {
            Vertex vertex;
            vertex.position = place;
            vertex.normal = normal;
            vertex.uv = {0.5f, 0.5f};
            vertex.ink = 0;
            stone.vertices.push_back(vertex);
        }
        stone.AddTriangle(first, first + 1, first + 2);
    };
    const int sides = heart ? 20 : Sides;
    for (int i = 0; i < sides; ++i) {
        const float from = Circle * static_cast<float>(i) / sides, to = Circle * (i + 1.0f) / sides,
                    middle = (from + to) / 2;
        // The upper corners sit half a step off the lower ones. With eight sides the first step
        // runs from 0 to 45 degrees, so `m` lies at 22.5 and `before` at -22.5, which is the last
        // step's `m`; the facets close without gaps.
        const glm::vec3 a = corner(from, 1, 0), b = corner(to, 1, 0),
                        m = corner(middle, 0.62f, 0.2f),
                        before = corner(from - (to - from) / 2, 0.62f, 0.2f);
        if (table) {
            // The table is a fan around its centre, on the same upper corners as the facets, so
            // both meshes meet exactly.
            face(before, m, {0, 0.2f, 0});
            continue;
        }
        face(a, b, m);
        face(a, m, before);
        face(b, a, {0, -0.42f, 0});
    }
    if (table) return stone;
    // Only the body gets here, so the call for the table below can't recurse further. The table is
    // added before smoothing so that the copy is closed on top. The origin lies within the stone,
    // so scaling by 0.98 draws every side inwards, a half width of 0.5 to 0.49, and keeps the copy
    // behind the facets.
    Mesh inside = stone;
    inside.Add(Stone(heart, true));
    inside.Smooth();
    inside.Each([](Vertex& vertex) {
        vertex.position *= 0.98f;
        vertex.ink = 1;
    });
    stone.Add(inside);
    return stone;
}

Material Shiny(const char* name, const Colour& colour, const Colour& shade) {
    Material material;
    material.name = name;
    material.colour = colour;
    material.shade = shade;
    return material;
}

// A unit across, its stone above.
Model MakeRing(const RingLook& look) {
    constexpr float Wide = 0.5f, Thick = 0.085f;
    // The tube's middle runs at 0.415 and its thickness adds 0.085, so the outer edge lies at 0.5.
    Mesh band = Ring({0, 0, 0}, {0, 0, 1}, Wide - Thick, Thick, 40, 10);
    for (int i = 0; i < 4; ++i) {
        // The half step puts the claws at 45, 135, 225 and 315 degrees. They start at a height of
        // 0.44, inside the band, so no gap shows at their feet.
        const float turn = Circle * (static_cast<float>(i) + 0.5f) / 4;
        TubeShape claw;
        claw.along = 2;
        claw.around = 6;
        claw.size = [](float) { return glm::vec2(0.022f); };
        claw.outward = [](const glm::vec3&) { return glm::vec3(0, 0, 1); };
        const glm::vec3 out(std::sin(turn), 0, std::cos(turn));
        band.Add(Tube({{0, Wide - 0.06f, 0},
                       glm::vec3(0, Wide + 0.06f, 0) + out * 0.12f,
                       glm::vec3(0, Wide + 0.2f, 0) + out * 0.185f},
                      claw));
    }
    // Without petals the stone's tip ends at 0.67 - 0.42 * 0.42, about 0.494, just inside the
    // band's outer edge. With petals it is smaller, to leave room for them.
    const glm::mat4 place = glm::translate(glm::mat4(1), {0, Wide + 0.17f, 0}) *
                            glm::scale(glm::mat4(1), glm::vec3(look.petals ? 0.3f : 0.42f));
    Mesh stone = Stone(look.heart).Move(place), table = Stone(look.heart, true).Move(place);
    Mesh small;
    // Eight petals just fit: neighbours on a circle of 0.2 are then 0.153 apart and each is 0.15
    // wide. Nine would overlap.
    for (int i = 0; i < look.petals; ++i) {
        const float turn = Circle * static_cast<float>(i) / static_cast<float>(look.petals);
        for (const bool shines : {false, true})
            small.Add(Stone(false, shines)
                          .Move(glm::translate(glm::mat4(1), {0.2f * std::sin(turn), Wide + 0.14f,
                                                              0.2f * std::cos(turn)}) *
                                glm::scale(glm::mat4(1), glm::vec3(0.15f))));
    }
    // Read from the right: scale, lift onto the band, then tilt about the ring's centre. So the
    // stones stay on the band and point outwards, about 29 degrees to either side of the top.
    for (const float side : {-1.0f, 1.0f})
        for (const bool shines : {false, true})
            small.Add(Stone(false, shines)
                          .Move(glm::rotate(glm::mat4(1), side * -0.5f, {0, 0, 1}) *
                                glm::translate(glm::mat4(1), {0, Wide + 0.01f, 0}) *
                                glm::scale(glm::mat4(1), glm::vec3(0.13f))));
    // Body and table are separate pieces because the table has a lighter material. There is no
    // figure, so a ring can't be photographed in a posed view.
    return {nullptr,
            {{"Ring",
              {{std::move(band), Shiny("Metal", look.metal.Mix(palette::White, 0.15f),
                                       look.metal.Mix(palette::PinkDeep, 0.32f))},
               {std::move(stone), Shiny("Stone", look.stone.Mix(palette::White, 0.15f),
                                        look.stone.Mix(palette::Lilac, 0.15f))},
               {std::move(table), Shiny("Table", look.stone.Mix(palette::White, 0.6f),
                                        look.stone.Mix(palette::White, 0.45f))},
               {std::move(small), Shiny("Small", palette::White, Hex(0xD9C8F2))}}}},
            {}};
}

// Open, a unit wide; the ring stands in its cushion, around the origin.
Model Box() {
    // Each row gives a half width and a height, and the points between them make a box with round
    // corners. A row of zero width closes the shell.
    const auto shell = [](const std::vector<glm::vec2>& rows) {
        const int last = static_cast<int>(rows.size()) - 1;
        return Sheet(32, last, [&](float across, float along) {
            const glm::vec2& row = rows[std::lround(along * last)];
            const float turn = across * Circle, s = std::sin(turn), c = std::cos(turn);
            // The fifth power lies between a circle and a square: the reach is 1 along the axes
            // and about 1.23 on the diagonals, where a circle has 1 and a square 1.41.
            const float reach =
                std::pow(std::pow(std::abs(s), 5.0f) + std::pow(std::abs(c), 5.0f), -0.2f);
            Vertex vertex;
            vertex.position = {s * reach * row.x, row.y, c * reach * row.x * 0.86f};
            vertex.uv = {vertex.position.x, 0.1f};
            return vertex;
        });
    };
    // From the middle of the bottom outwards, up the wall, over the rim and a little way down
    // inside.
    const std::vector<glm::vec2> half = {{0, -0.36f},   {0.44f, -0.36f}, {0.5f, -0.3f},
                                         {0.5f, 0.02f}, {0.47f, 0.04f},  {0.44f, 0.02f}};
    Mesh outside = shell(half);
    // The lid stands open behind it.
    Mesh lid = shell({{0, -0.2f},
                      {0.44f, -0.2f},
                      {0.5f, -0.14f},
                      {0.5f, 0.02f},
                      {0.47f, 0.04f},
                      {0.44f, 0.02f}});
    // Read from the right: the lid's front edge, at 0.5 * 0.86 = 0.43, moves to the origin, the
    // lid turns about it, and that edge then goes just behind the box. The opposite edge ends up
    // about 0.87 high.
    const glm::mat4 open = glm::translate(glm::mat4(1), {0, 0.05f, -0.46f}) *
                           glm::rotate(glm::mat4(1), glm::radians(72.0f), {1, 0, 0}) *
                           glm::translate(glm::mat4(1), {0, 0, -0.43f});
    outside.Add(lid.Move(open));
    // Its edge, at 0.455, lies under the box's rim, which folds in to 0.44, so no gap shows
    // between them.
    Mesh cushion = shell({{0.455f, -0.02f}, {0.42f, 0.03f}, {0.2f, 0.06f}, {0, 0.06f}});
    Mesh lining = shell({{0.45f, 0.0f}, {0.4f, 0.04f}, {0, 0.05f}});
    // The same matrix as the lid's, or the lining would come away from it.
    cushion.Add(lining.Move(open));
    Mesh heart = Heart();
    heart.Move(glm::translate(glm::mat4(1), {0, -0.17f, 0.43f}) *
               glm::scale(glm::mat4(1), {0.3f, 0.3f, 0.16f}));
    return {nullptr,
            {{"Box",
              {{std::move(outside), Cloth("Velvet", palette::Pink)},
               {std::move(cushion), Cloth("Cushion", palette::White)},
               {std::move(heart), Cloth("Heart", palette::Sun)}}}},
            {}};
}

// What a camera sees out of focus: the garden's colours, and round lights where flowers were.
Picture SoftGround() {
    const Colour spots[] = {palette::PinkPale, palette::White, Hex(0xFFE3B0), palette::Pink};
    const Colour above = Hex(0xBFE4F8), middle = Hex(0xFFF0EA), below = Hex(0xBCE6C6);
    const auto drawn = Picture::Drawn(1024, 640, [&](cairo_t* pen) {
        // Lengths are in picture widths, so the lower edge is at 640 / 1024 = 0.625. The slight
        // shift in x tilts the bands of colour.
        cairo_pattern_t* ground = cairo_pattern_create_linear(0, 0, 0.05, 0.625);
        const std::pair<double, Colour> stops[] = {
            {0, above}, {0.52, middle}, {0.72, below}, {1, below}};
        for (const auto& [at, c] : stops)
            cairo_pattern_add_color_stop_rgb(ground, at, c.r, c.g, c.b);
        cairo_set_source(pen, ground);
        cairo_paint(pen);
        cairo_pattern_destroy(ground);
        // A scattered number from 0 up to 1, the same for the same seed, so the picture can be
        // made again. Taking off the floor works below zero too: -3.2 gives 0.8.
        const auto draw = [](int seed) {
            const double value = std::sin(seed * 12.9898 + 2.7) * 43758.5453;
            return value - std::floor(value);
        };
        for (int i = 0; i < 130; ++i) {
            // Two hanging garlands of them, the rest anywhere.
            const double x = draw(i),
                         sag = 0.1 + 0.13 * std::sin(x * 6.2831853 * 1.5 + (i % 2) * 2);
            // Every third spot falls anywhere; the others follow a garland, odd ones on the lower,
            // 0.27 further down.
            const double y =
                i % 3 ? sag + 0.1 * draw(i + 500) + (i % 2) * 0.27 : 0.625 * draw(i + 400);
            // The product of two numbers favours small spots: two middling draws of 0.5 add only a
            // quarter of the range.
            const double radius = 0.012 + 0.034 * draw(i + 900) * draw(i + 950);
            const Colour& c = spots[i % 4];
            // Strongest near the rim and fading out just beyond, as lights out of focus look,
            // rather than brightest in the middle.
            cairo_pattern_t* spot = cairo_pattern_create_radial(x, y, 0, x, y, radius);
            cairo_pattern_add_color_stop_rgba(spot, 0, c.r, c.g, c.b, 0.36);
            cairo_pattern_add_color_stop_rgba(spot, 0.8, c.r, c.g, c.b, 0.5);
            cairo_pattern_add_color_stop_rgba(spot, 0.92, c.r, c.g, c.b, 0.4);
            cairo_pattern_add_color_stop_rgba(spot, 1, c.r, c.g, c.b, 0);
            cairo_set_source(pen, spot);
            cairo_arc(pen, x, y, radius, 0, Circle);
            cairo_fill(pen);
            cairo_pattern_destroy(spot);
        }
    });
    return *drawn;
}

}  // namespace

void AddJewels(Recipes& recipes) {
    // The bound has to match the length of `Rings`, which is indexed directly. The recipes capture
    // `i` by value because they run after the loop has moved on; file names count from one.
    for (int i = 0; i < 6; ++i) {
        recipes.push_back({fmt::format("Models/Ceremony/ring_{}.glb", i + 1), "",
                           [i](const auto& target) { Write(MakeRing(Rings[i]), target); }});
        AddIcon(recipes, fmt::format("UI/Ceremony/ring_{}", i + 1),
                [i] { return MakeRing(Rings[i]); }, {.turn = 24, .above = 16});
    }
    recipes.push_back(
        {"Models/Ceremony/ring_box.glb", "", [](const auto& target) { Write(Box(), target); }});
    recipes.push_back(
        {"Places/Ceremony/soft.png", "", [](const auto& target) { SoftGround().Write(target); }});
}

}  // namespace models
