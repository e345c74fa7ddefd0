/*
 * Makes the models, pictures, materials and object templates for cakes of one or three tiers, with
 * the ribbons, decorations, toppers, stamp and stand that go with them. AddCakes only appends
 * recipes, each a path with a function that builds its file when called with a target, and each
 * builds from scratch out of the constant tables. Tier shapes come from Reach and OnTier, which
 * skins, piping, crumb and ribbons share, so that they fit each other. Templates refer to parts
 * and materials as file#name, so a name in a model and the same name in a template must change
 * together. File names count from 1 in the order of the tables.
 */
#include "../Recipe.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <map>

#include "Gltf.h"
#include "Model.h"
#include "Shapes.h"
#include "Tailor.h"

namespace models {
namespace {

namespace fs = std::filesystem;

constexpr float Circle = glm::two_pi<float>();
// A sixteenth of the circle to either side of the middle, 22.5 degrees, makes a slice of one
// eighth.
constexpr float SliceHalf = Circle / 16;
// Cut sorts whole triangles, so the slice must begin and end between two faces. An eighth of 64 is
// 8 faces, 4 on each side of the middle, and the middle itself must lie a whole number of faces
// from the front.
constexpr int Around = 64;  // faces; the slice takes an eighth of them

// ---- Tiers ----

// What a tier looks like from above.
enum class Plan { None, Round, Square, Heart, Flower };

// From the bottom up. All tiers of a level are equally large, so that ribbons fit on any cake.
struct Level {
    // The radius is that of a round tier; Reach stretches it for other plans. The bottom is the
    // sum of the heights below, as 0.17 + 0.14 = 0.31 for the third level.
    float radius, height, bottom;
    int repeats;  // of a pattern around it
};
// The repeats keep a pattern nearly square: around the lowest tier one takes 1.257 / 9 = 0.14,
// beside a straight side of 0.17 - 0.018 = 0.152. A new radius or height asks for a new count.
constexpr Level Levels[] = {
    {0.2f, 0.17f, 0, 9}, {0.145f, 0.14f, 0.17f, 8}, {0.09f, 0.115f, 0.31f, 6}};

struct Tier {
    // None means that there is no tier here.
    Plan plan = Plan::None;
    Colour colour;
};
struct Cake {
    float scale;
    // Filled from the bottom without gaps, since MakeCake and CakeTemplate stop at the first tier
    // without a plan.
    Tier tiers[3];
    // Where the middle of its slice is, counted from the front: the ceremony puts the cakes up so
    // that all slices point to the couple.
    float slice = 3 * Circle / Around;
};
// The place in this table gives the number in the file names, so a new cake belongs at the end,
// and the loop in AddCakes must count it.
const Cake Cakes[] = {
    {1.25f, {{Plan::Round, palette::PinkPale}}},
    {1.25f, {{Plan::Square, palette::Sky}}, 0},
    {1.25f, {{Plan::Heart, palette::Pink}}, 0},
    {1.25f, {{Plan::Flower, palette::Lilac}}},
    {1,
     {{Plan::Flower, palette::PinkPale},
      {Plan::Flower, palette::White},
      {Plan::Round, palette::PinkPale}}},
    {1, {{Plan::Round, palette::Sky}, {Plan::Heart, palette::White}, {Plan::Round, palette::Sky}}},
    {1,
     {{Plan::Flower, palette::Lilac},
      {Plan::Round, palette::White},
      {Plan::Round, palette::Lilac}}},
    {1,
     {{Plan::Flower, palette::Peach},
      {Plan::Round, palette::White},
      {Plan::Square, palette::Peach}}},
};

// How far a tier of radius 1 reaches; a turn counts from the front.
float Reach(Plan plan, float turn) {
    // The absolute values fold the circle into one quarter, so that pow gets no negative base for
    // the square.
    const float s = std::abs(std::sin(turn)), c = std::abs(std::cos(turn));
    switch (plan) {
        case Plan::Square:
            // A rounded square: at the front it reaches 0.88, and at 45 degrees 0.88 / 0.78, about
            // 1.13. A higher power than 7 would sharpen the corners.
            return 0.88f / std::pow(std::pow(s, 7.0f) + std::pow(c, 7.0f), 1 / 7.0f);
        case Plan::Heart:
            return HeartReach(turn);
        case Plan::Flower:
            // Eight petals, since the absolute value doubles the four waves. They reach 1.02, one
            // of them right at the front, and the root narrows the furrows between them, which go
            // down to 0.9.
            return 0.9f + 0.12f * std::sqrt(std::abs(std::cos(4 * turn)));
        default:
            return 1;
    }
}

// A tier's skin from its lower edge (0) over the rim to its middle (1).
constexpr float SideEnd = 0.5f, RimEnd = 0.6f, Rim = 0.018f;

// Finds a point on the skin in two steps: the share gives a height and an inset from the edge,
// then the plan's reach scales what is left of the radius. The lift moves the point off the skin,
// so that layers can lie over each other.
glm::vec3 OnTier(Plan plan, const Level& level, float turn, float share, float lift) {
    float inset = 0, y = 0;
    if (share < SideEnd) {
        // The upright side ends one rim below the full height, where the rounding takes over.
        y = (level.height - Rim) * share / SideEnd;
    } else if (share < RimEnd) {
        // The rim is a quarter circle: the angle runs from 0 to 90 degrees while the share goes
        // from 0.5 to 0.6, so that side, rim and top meet without a step.
        const float angle = (share - SideEnd) / (RimEnd - SideEnd) * glm::half_pi<float>();
        inset = Rim * (1 - std::cos(angle));
        y = level.height - Rim + Rim * std::sin(angle);
    } else {
        // From the inner end of the rim the inset grows to the whole radius, which brings every
        // turn to the middle at share 1.
        inset = Rim + (level.radius - Rim) * (share - RimEnd) / (1 - RimEnd);
        y = level.height;
    }
    // At the very middle the outward lift is dropped, or the points there would form a small ring
    // with a hole instead of meeting on the axis.
    const float reach = Reach(plan, turn) * (level.radius - inset) + (share < 1 ? lift : 0);
    // On the side the lift goes outward only; its upward part comes in over the rim, so that the
    // layer also clears the top.
    y += lift * Ease(SideEnd, RimEnd, share);
    return {std::sin(turn) * reach, level.bottom + y, std::cos(turn) * reach};
}

// Cream is painted as seen from above and spread out flat, so that strokes meet no seam.
constexpr float CreamRim = 0.17f, CreamEdge = 0.485f;

glm::vec2 CreamPlace(float turn, float share) {
    // The side becomes the ring between radius 0.485 and 0.17, with its lower edge outermost, and
    // rim and top share the disc inside. Halfway up the side, at share 0.25, the radius is 0.3275.
    // The plan plays no part, so one picture fits any shape of tier.
    const float radius = share < SideEnd ? glm::mix(CreamEdge, CreamRim, share / SideEnd)
                                         : CreamRim * (1 - share) / (1 - SideEnd);
    return {0.5f + radius * std::sin(turn), 0.5f + radius * std::cos(turn)};
}

// Runs from the lower edge to the middle of the top, with the sheet's seam at the back, where
// across is 0 and 1. Crumb relies on the 26 steps.
Mesh Skin(Plan plan, const Level& level, float lift) {
    return Sheet(Around, 26, [&](float across, float along) {
        const float turn = (across - 0.5f) * Circle;
        Vertex vertex;
        vertex.position = OnTier(plan, level, turn, along, lift);
        vertex.uv = CreamPlace(turn, along);
        return vertex;
    });
}

// Only the upright part of the skin. Here the picture goes once around the tier and from its lower
// edge (v = 1) to the rim; the pattern materials then repeat it.
Mesh Side(Plan plan, const Level& level, float lift) {
    return Sheet(Around, 4, [&](float across, float along) {
        Vertex vertex;
        vertex.position = OnTier(plan, level, (across - 0.5f) * Circle, along * SideEnd, lift);
        vertex.uv = {across, 1 - along};
        return vertex;
    });
}

// Turns that lie equally far apart along a tier's edge. The first is the front, where a heart has
// its tip.
std::vector<float> Dollops(Plan plan, const Level& level) {
    // Equal angles would crowd the dollops where the edge runs close to the middle, so the edge is
    // measured in small steps and divided by length.
    constexpr int Steps = 1440;
    constexpr float Gap = 0.042f;
    const auto turnOf = [](int step) { return Circle * static_cast<float>(step) / Steps; };
    // The length of the edge up to each step; the last of the 1441 entries is the whole way
    // around.
    std::vector<float> ways = {0};
    for (int i = 1; i <= Steps; ++i)
        ways.push_back(ways.back() + glm::distance(OnTier(plan, level, turnOf(i - 1), SideEnd, 0),
                                                   OnTier(plan, level, turnOf(i), SideEnd, 0)));
    // Rounded to a whole number, so that the last gap is as wide as the others. The lowest round
    // tier is 1.257 around: 1.257 / 0.042 = 29.9 gives 30 dollops, 0.0419 apart.
    const float count = std::round(ways.back() / Gap);
    std::vector<float> turns;
    // Takes the first step that has come as far as the next dollop is due. The loop ends before
    // the last entry, which is the front again and would get a second dollop.
    for (int i = 0; i < Steps; ++i)
        if (ways[i] >= static_cast<float>(turns.size()) * ways.back() / count)
            turns.push_back(turnOf(i));
    return turns;
}

Mesh Piping(Plan plan, const Level& level) {
    Mesh balls;
    for (const float turn : Dollops(plan, level)) {
        // A dollop with a tip, as a cook's hand leaves it.
        const glm::vec3 rim = OnTier(plan, level, turn, SideEnd + 0.06f, 0);
        // Two balls on the rim, the smaller one 0.0135 higher, and a third at the foot of the
        // tier.
        balls.Add(Ball(rim, {0.02f, 0.0155f, 0.02f}, 16, 5));
        balls.Add(Ball(rim + glm::vec3(0, 0.0135f, 0), {0.0115f, 0.012f, 0.0115f}, 10, 5));
        balls.Add(Ball(OnTier(plan, level, turn, 0, 0.002f), {0.0165f, 0.013f, 0.0165f}, 12, 5));
    }
    return balls;
}

// The slice around that turn, or what it leaves of the cake.
Mesh Cut(const Mesh& whole, float middleTurn, bool slice) {
    // Asked once for the slice and once for the rest with the same turn, this shares out the
    // triangles so that each lands in exactly one of the two. Triangles stay whole, so an edge
    // follows the faces of the mesh, also through a dollop.
    Mesh part;
    // From a vertex's number in the whole to its number in the part, so that triangles that shared
    // a vertex still do.
    std::map<std::uint32_t, std::uint32_t> places;
    for (std::size_t i = 0; i + 2 < whole.triangles.size(); i += 3) {
        // The sum of the corners serves as the middle, because dividing by three would not change
        // its direction.
        glm::vec3 middle(0);
        for (std::size_t k = 0; k < 3; ++k)
            middle += whole.vertices[whole.triangles[i + k]].position;
        // The turn is measured from the front (z), as in OnTier. The difference is not wrapped
        // around, so a slice must stay clear of the back, where the angle jumps from half a circle
        // to minus half.
        if ((std::abs(std::atan2(middle.x, middle.z) - middleTurn) < SliceHalf) != slice) continue;
        for (std::size_t k = 0; k < 3; ++k) {
            const std::uint32_t from = whole.triangles[i + k];
            // The new number is the count of vertices so far, so it must be taken before the
            // vertex is added.
            const auto [place, isNew] =
                places.try_emplace(from, static_cast<std::uint32_t>(part.vertices.size()));
            if (isNew) part.vertices.push_back(whole.vertices[from]);
            part.triangles.push_back(place->second);
        }
    }
    return part;
}

// What a knife lays bare.
Mesh Crumb(Plan plan, const Level& level, float middleTurn) {
    Mesh walls;
    // The walls stand on the two turns where Cut parts the faces. Their 26 steps are those of
    // Skin, so a wall's outer edge has the same corners as the skin that ends there.
    for (const float turn : {middleTurn - SliceHalf, middleTurn + SliceHalf})
        walls.Add(Sheet(26, 1, [&](float across, float along) {
            Vertex vertex;
            vertex.position = glm::mix(glm::vec3(0, level.bottom, 0),
                                       OnTier(plan, level, turn, across, 0), along);
            // Only the height picks the colour, so the layers run level through the whole wall.
            vertex.uv = {0.5f, 1 - (vertex.position.y - level.bottom) / level.height};
            return vertex;
        }));
    return walls;
}

// Serves as the name of a material. Put merges pieces by it and the templates point to it, so
// equal colours mean one name.
std::string NameOf(const Colour& colour) {
    return HexText(colour).substr(1);
}

Material Plain(const Colour& colour) {
    Material material;
    material.name = NameOf(colour);
    material.colour = colour;
    return material;
}

Material Sponge() {
    Material material;
    material.name = "Sponge";
    // The same walls go to the cake and to the slice, which show them from opposite sides.
    material.bothSides = true;
    material.texture = Picture::Drawn(16, 64, [](cairo_t* pen) {
        // Each band reaches past the lower end and the next is painted over it. The picture is
        // four units high: pink shows from 0.95 to 1.5 and from 2.45 to 3, with sponge above,
        // between and below.
        for (int i = 0; i < 5; ++i) {
            const Colour colour = i % 2 ? palette::Pink : Colour::Hex(0xFFE3A6);
            cairo_set_source_rgb(pen, colour.r, colour.g, colour.b);
            cairo_rectangle(pen, 0, i % 2 ? 0.75 * i + 0.2 : 0.75 * i, 1, 4);
            cairo_fill(pen);
        }
    });
    return material;
}

// Around a tier the shade begins so softly that no upright edge divides it.
constexpr float ShadeEdge = 0.1f, ShadeBlur = 0.5f;

// The same shade values go into the cream and pattern materials in AddCakes, so that the shade
// runs on evenly through the layers of a tier.
Material Iced(const Colour& colour) {
    Material material = Plain(colour);
    material.shadeEdge = ShadeEdge;
    material.shadeBlur = ShadeBlur;
    return material;
}

// Builds each tier in layers, cuts each of them into cake and slice, and gathers the surfaces of
// all tiers into three meshes added last.
Model MakeCake(const Cake& cake) {
    Model model;
    Mesh surfaces[3];  // where decorations lie, all without the slice, the slice
    for (int i = 0; i < 3 && cake.tiers[i].plan != Plan::None; ++i) {
        const auto& [plan, colour] = cake.tiers[i];
        const Level& level = Levels[i];
        // The lifts order the layers: skin, cream at 0.0015, pattern at 0.003 and the surface for
        // decorations at 0.004. For a flower that surface is round: on the lowest tier it reaches
        // 0.2 + 0.004 = 0.204, just as far as the petals with 0.2 * 1.02.
        const Mesh skin = Skin(plan, level, 0), cream = Skin(plan, level, 0.0015f),
                   side = Side(plan, level, 0.003f), piping = Piping(plan, level);
        // They are too large for the furrows between a flower's petals, and would sink in there.
        surfaces[0].Add(Skin(plan == Plan::Flower ? Plan::Round : plan, level, 0.004f));
        for (const bool slice : {false, true}) {
            const char* name = slice ? "Slice" : "Cake";
            // These two follow the true plan without a lift, unlike the first surface.
            surfaces[slice ? 2 : 1].Add(Cut(skin, cake.slice, slice));
            // The order of skin, piping and crumb is that of the materials which CakeTemplate
            // lists for this part.
            model.parts.push_back({fmt::format("{}{}", name, i + 1),
                                   {{Cut(skin, cake.slice, slice), Iced(colour)},
                                    {Cut(piping, cake.slice, slice), Iced(palette::White)},
                                    {Crumb(plan, level, cake.slice), Sponge()}}});
            model.parts.push_back({fmt::format("{}Cream{}", name, i + 1),
                                   {{Cut(cream, cake.slice, slice), Plain(palette::White)}}});
            model.parts.push_back({fmt::format("{}Pattern{}", name, i + 1),
                                   {{Cut(side, cake.slice, slice), Plain(palette::White)}}});
        }
    }
    const char* names[] = {"Surface", "CakeSurface", "SliceSurface"};
    for (int i = 0; i < 3; ++i)
        model.parts.push_back({names[i], {{surfaces[i], Plain(palette::White)}}});
    return model;
}

// The objects of a cake, with what makes each of them paintable.
Json CakeTemplate(const Cake& cake, int number) {
    // What follows the # is the name of a part or a material in the file that MakeCake fills, so
    // the names below must be spelled as there.
    const std::string file = fmt::format("Models/Cake/cake_{:03}#", number);
    const auto shown = [&](const std::string& name, Json materials) {
        return Json{{"type", "MeshRenderer"}, {"mesh", file + name}, {"materials", materials}};
    };
    const auto collider = [&](const char* mesh) {
        return Json{{"name", mesh},
                    {"components", {{{"type", "MeshCollider"}, {"mesh", file + mesh}}}}};
    };
    // Indexed by whether it is the slice: first what stays on the cake, then what goes under the
    // object Slice.
    Json parts[2] = {Json::array(), Json::array()};
    float top = 0;
    for (int i = 0; i < 3 && cake.tiers[i].plan != Plan::None; ++i) {
        // Ends as the height of the uppermost tier: 0.17 for a single one, 0.31 + 0.115 = 0.425
        // for three. It needs no scale, since the whole object is scaled below.
        top = Levels[i].bottom + Levels[i].height;
        for (const bool slice : {false, true}) {
            const std::string name = slice ? "Slice" : "Cake", tier = std::to_string(i + 1);
            Json& list = parts[slice];
            list.push_back(
                {{"name", name + tier},
                 {"components",
                  {shown(name + tier, {file + NameOf(cake.tiers[i].colour),
                                       file + NameOf(palette::White), file + "Sponge"})}}});
            list.push_back({{"name", name + "Cream" + tier},
                            {"components",
                             {shown(name + "Cream" + tier, {"Models/Cake/cream"}),
                              {{"type", "MeshCollider"}},
                              {{"type", "CakeColorControl"}, {"m_layerNumber", i + 1}}}}});
            list.push_back({{"name", name + "Pattern" + tier},
                            {"components",
                             {shown(name + "Pattern" + tier, {"Models/Cake/pattern_" + tier}),
                              {{"type", "MeshCollider"}},
                              {{"type", "CakePattenItem"}, {"m_layer", i + 1}}}}});
        }
    }
    // The remaining cake's objects lie directly under the root, those of the slice one level
    // deeper, so that the slice can be moved as one object.
    Json children = std::move(parts[0]);
    children.push_back({{"name", "Slice"},
                        {"components", {{{"type", "CakePiectTag"}}}},
                        {"children", std::move(parts[1])}});
    // The paths m_Collider, m_Collider_01 and m_Collider_02 below lead to these three by name.
    for (const char* mesh : {"Surface", "CakeSurface", "SliceSurface"})
        children.push_back(collider(mesh));
    // The box reaches from 0.01 below the top to 0.13 above it.
    children.push_back(
        {{"name", "Top"},
         {"position", {0, top, 0}},
         {"components",
          {{{"type", "BoxCollider"}, {"center", {0, 0.06, 0}}, {"size", {0.3, 0.14, 0.3}}},
           {{"type", "CakeTopTag"}}}}});
    return {{"scale", {cake.scale, cake.scale, cake.scale}},
            {"components",
             {{{"type", "CakeColorManager"}},
              {{"type", "CakePattenControl"}},
              {{"type", "Cake3DControl"},
               {"m_Collider", "./Surface"},
               {"m_Collider_01", "./CakeSurface"},
               {"m_Collider_02", "./SliceSurface"}}}},
            {"children", std::move(children)}};
}

// ---- Things made of coloured pieces ----

using Pieces = std::vector<Piece>;

// Scales first, then tilts around z by degrees, then moves, so neither the size nor the tilt
// shifts the place.
glm::mat4 Place(const glm::vec3& place, float scale = 1, float tilt = 0) {
    return glm::scale(
        glm::rotate(glm::translate(glm::mat4(1), place), glm::radians(tilt), glm::vec3(0, 0, 1)),
        glm::vec3(scale));
}

// Joins the mesh to the piece that has the same colour already, so a thing ends up with one piece
// and one material for each colour, however many parts it is made of.
void Put(Pieces& pieces, Mesh mesh, const Colour& colour, const glm::mat4& place = glm::mat4(1)) {
    mesh.Move(place);
    const std::string name = NameOf(colour);
    for (Piece& piece : pieces)
        if (piece.material.name == name) return piece.mesh.Add(mesh);
    pieces.push_back({std::move(mesh), Plain(colour)});
}

// Only mesh and colour are carried over; the materials are made anew by Plain, so other settings
// of a piece would be lost here.
void Put(Pieces& pieces, const Pieces& others, const glm::mat4& place) {
    for (const Piece& piece : others) Put(pieces, piece.mesh, piece.material.colour, place);
}

// A body of revolution: radii and heights from the bottom up.
Mesh Turned(const std::vector<glm::vec3>& profile) {
    return Sheet(40, static_cast<int>(profile.size()) * 4, [&](float across, float along) {
        const glm::vec3 at = Along(profile, along);
        // Held at zero or more, so that no point between those of the profile crosses the axis and
        // turns the skin inside out.
        const float turn = across * Circle, radius = std::max(at.x, 0.0f);
        Vertex vertex;
        vertex.position = {std::sin(turn) * radius, at.y, std::cos(turn) * radius};
        // The picture lies flat as seen from above, and 0.64 across fills it: a point at radius
        // 0.32 lands on its border. Only the plate of the stand shows a picture here.
        vertex.uv = glm::vec2(0.5f) + glm::vec2(vertex.position.x, vertex.position.z) / 0.64f;
        return vertex;
    });
}

// All of these are about one unit large and look to z.
Pieces Rose(const Colour& colour) {
    Pieces rose;
    for (const float side : {-1.0f, 1.0f})
        Put(rose, Leaf(), palette::Leaf, Place({side * 0.38f, -0.3f, -0.06f}, 0.55f, side * -35));
    // Petals in two rings around the middle, each a little darker.
    const Colour dark = colour.Mix(palette::PinkDeep, 0.3f);
    for (int i = 0; i < 6; ++i) {
        const float turn = Circle * static_cast<float>(i) / 6;
        Put(rose, Ball({0.27f * std::sin(turn), 0.27f * std::cos(turn), 0}, {0.22f, 0.22f, 0.1f}),
            colour);
    }
    // Half a step further around than an even ring would begin, so that these petals cover gaps of
    // the outer ring. Each ring also lies further to the front: 0, then 0.1, then 0.17 for the
    // middle.
    for (int i = 0; i < 4; ++i) {
        const float turn = Circle * (static_cast<float>(i) + 0.5f) / 4;
        Put(rose,
            Ball({0.13f * std::sin(turn), 0.13f * std::cos(turn), 0.1f}, {0.16f, 0.16f, 0.09f}),
            colour.Mix(dark, 0.5f));
    }
    Put(rose, Ball({0, 0, 0.17f}, {0.1f, 0.1f, 0.08f}), dark);
    return rose;
}

Pieces Strawberry() {
    Pieces berry;
    Put(berry,
        Turned(
            {{0, -0.5f, 0}, {0.2f, -0.36f, 0}, {0.38f, 0.05f, 0}, {0.3f, 0.3f, 0}, {0, 0.36f, 0}}),
        palette::PinkDeep);
    for (int i = 0; i < 14; ++i) {
        // A turn of 2.4, about the golden angle, with a small rise each time spreads the seeds in
        // a spiral without visible columns. They climb from -0.28 to 0.175.
        const float turn = static_cast<float>(i) * 2.4f,
                    y = -0.28f + 0.035f * static_cast<float>(i);
        // Follows the berry's profile above: from radius 0.2 at height -0.36 to 0.385 at 0.05,
        // then almost straight up. If the profile changes, this must too, or seeds float or sink
        // in.
        const float radius =
            y < 0.05f ? 0.2f + 0.185f * std::sin((y + 0.36f) / 0.41f * glm::half_pi<float>())
                      : 0.375f;
        Put(berry,
            Ball({std::sin(turn) * radius, y, std::cos(turn) * radius}, glm::vec3(0.03f), 6, 4),
            palette::Sun);
    }
    // The star looks to z, so it is tipped back by 80 degrees, before it is placed, to lie on the
    // berry like a calyx.
    Put(berry, Star(), palette::Leaf,
        glm::rotate(Place({0, 0.36f, 0}, 0.75f), glm::radians(-80.0f), glm::vec3(1, 0, 0)));
    return berry;
}

Pieces Macaroon() {
    Pieces cookie;
    for (const float side : {-1.0f, 1.0f})
        Put(cookie, Ball({0, side * 0.2f, 0}, {0.46f, 0.2f, 0.42f}, 20, 10), palette::Leaf);
    // The halves touch only at height 0, so the filling shows between them although it is a little
    // narrower.
    Put(cookie, Ball({0, 0, 0}, {0.43f, 0.11f, 0.4f}, 20, 8), palette::White);
    return cookie;
}

Pieces Butterfly() {
    Pieces fly;
    for (const float side : {-1.0f, 1.0f}) {
        // Multiplying both the place and the tilt by the side mirrors the wing.
        Put(fly, Ball({0, 0, 0}, {0.27f, 0.21f, 0.06f}), palette::Sky,
            Place({side * 0.28f, 0.17f, 0.04f}, 1, side * 35));
        Put(fly, Ball({0, 0, 0}, {0.19f, 0.16f, 0.06f}), palette::Sky,
            Place({side * 0.22f, -0.19f, 0.04f}, 1, side * -35));
        Put(fly, Ball({side * 0.3f, 0.19f, 0.09f}, {0.1f, 0.1f, 0.03f}), palette::White);
    }
    Put(fly, Ball({0, 0, 0.06f}, {0.055f, 0.32f, 0.07f}), palette::Ink);
    return fly;
}

Pieces Cherry() {
    Pieces cherry;
    for (const float side : {-1.0f, 1.0f}) {
        Put(cherry, Ball({side * 0.22f, -0.2f, 0}, glm::vec3(0.22f), 14, 10), palette::PinkDeep);
        Put(cherry, Ball({side * 0.22f - 0.07f, -0.11f, 0.18f}, glm::vec3(0.035f), 6, 4),
            palette::White);
        TubeShape stem;
        // The same thickness all along the stem. Both stems end at the same point, 0.44 up in the
        // middle.
        stem.size = [](float) { return glm::vec2(0.025f); };
        stem.outward = [](const glm::vec3&) { return glm::vec3(0, 0, 1); };
        Put(cherry,
            Tube({{side * 0.22f, -0.02f, 0}, {side * 0.14f, 0.25f, 0}, {0, 0.44f, 0}}, stem),
            palette::Leaf);
    }
    Put(cherry, Leaf(), palette::Leaf, Place({0.2f, 0.42f, 0}, 0.5f, 15));
    return cherry;
}

Pieces One(Mesh mesh, const Colour& colour) {
    Pieces pieces;
    Put(pieces, std::move(mesh), colour);
    return pieces;
}

// The numbers are those in the file names, from 1 to 9; the last one falls to the default.
Pieces Decoration(int number) {
    switch (number) {
        case 1:
            return Rose(palette::Pink);
        case 2:
            return Strawberry();
        case 3:
            return One(Heart(), palette::PinkDeep);
        case 4:
            return One(Star(), palette::Sun);
        case 5:
            return Rose(palette::Lilac);
        case 6:
            return Macaroon();
        case 7:
            return Butterfly();
        case 8:
            return One(Bow(0.45f), palette::Pink);
        default:
            return Cherry();
    }
}

// Toppers stand on the ground, in metres.
Pieces Couple() {
    const Colour brown = Colour::Hex(0x7A4A2E);
    Pieces couple;
    Put(couple,
        Turned({{0.036f, 0, 0},
                {0.026f, 0.03f, 0},
                {0.011f, 0.06f, 0},
                {0.015f, 0.08f, 0},
                {0, 0.094f, 0}}),
        palette::White, Place({-0.03f, 0, 0}));
    Put(couple,
        Turned({{0.02f, 0, 0},
                {0.02f, 0.03f, 0},
                {0.021f, 0.07f, 0},
                {0.016f, 0.094f, 0},
                {0, 0.1f, 0}}),
        palette::Ink.Mix(palette::Sky, 0.45f), Place({0.026f, 0, 0}));
    Put(couple, Heart(), palette::PinkDeep, Place({0.026f, 0.08f, 0.021f}, 0.012f));
    for (const float side : {-1.0f, 1.0f}) {
        // The left figure is the one in the dress. Each head sinks slightly into its body: the
        // dress ends at 0.094, and the head above it begins at 0.11 - 0.02 = 0.09.
        const float x = side < 0 ? -0.03f : 0.026f, y = side < 0 ? 0.11f : 0.118f;
        // No shadow runs across a face.
        Mesh head = Ball({x, y, 0}, glm::vec3(0.02f), 14, 10);
        // Turns the normals most of the way to one direction, up and to the front, so that light
        // falls almost evenly on the head. The shape stays as it is.
        head.Each([](Vertex& vertex) {
            vertex.normal =
                glm::normalize(glm::mix(vertex.normal, glm::vec3(-0.2f, 0.6f, 0.8f), 0.85f));
        });
        Put(couple, std::move(head), palette::Skins[0]);
        TubeShape smile;
        smile.size = [](float) { return glm::vec2(0.0011f); };
        smile.outward = [](const glm::vec3&) { return glm::vec3(0, 0, 1); };
        // Mouth and eyes lie just on the head's skin: 0.006 to the side and 0.0075 down, a ball of
        // radius 0.02 is 0.0175 deep. Another head size needs new depths here.
        Put(couple,
            Tube({{x - 0.006f, y - 0.0075f, 0.0176f},
                  {x, y - 0.0105f, 0.0175f},
                  {x + 0.006f, y - 0.0075f, 0.0176f}},
                 smile),
            palette::PinkDeep);
        // The hair is slightly larger than the head but set back and up. Its front ends at 0.0145,
        // behind the face at 0.02, so the face stays free.
        Put(couple, Ball({x, y + 0.006f, -0.005f}, {0.0215f, 0.0195f, 0.0195f}, 14, 10), brown);
        for (const float eye : {-1.0f, 1.0f})
            Put(couple, Ball({x + eye * 0.007f, y - 0.002f, 0.0188f}, glm::vec3(0.0024f), 6, 4),
                palette::Ink);
    }
    // Over the left head only, and set back by 0.012 for the same reason.
    Put(couple, Turned({{0.03f, -0.03f, 0}, {0.025f, 0, 0}, {0.014f, 0.018f, 0}, {0, 0.022f, 0}}),
        palette::White, Place({-0.03f, 0.115f, -0.012f}));
    return couple;
}

Pieces Crown() {
    Pieces crown;
    Mesh band = Sheet(60, 3, [](float across, float along) {
        const float turn = across * Circle;
        // 0 at a point of the crown and 1 halfway to the next, six times around. So the edge
        // swings between heights 0.085 and 0.045, and with 60 faces each point falls on a corner
        // of the mesh.
        const float point = std::abs(std::remainder(across * 6, 1.0f)) * 2;
        const float y = along * (0.045f + 0.04f * (1 - point));
        const float radius = 0.05f + y * 0.25f;
        Vertex vertex;
        vertex.position = {std::sin(turn) * radius, y, std::cos(turn) * radius};
        return vertex;
    });
    // A copy turned inside out and drawn in a little, so that the band can also be seen from
    // within. It must be taken before the band gets more triangles.
    Mesh inside = band;
    inside.Flip();
    inside.Move(glm::scale(glm::mat4(1), glm::vec3(0.97f, 1, 0.97f)));
    band.Add(inside);
    Put(crown, std::move(band), palette::Sun);
    Put(crown, Ring({0, 0.004f, 0}, {0, 1, 0}, 0.052f, 0.006f, 30), palette::Sun);
    // Six as the points, at the same turns. At a point the band has radius 0.05 + 0.085 * 0.25 =
    // 0.071, where the white balls sit; the coloured ones lie on the band below.
    for (int i = 0; i < 6; ++i) {
        const float turn = Circle * static_cast<float>(i) / 6;
        const glm::vec3 out(std::sin(turn), 0, std::cos(turn));
        Put(crown, Ball(out * 0.072f + glm::vec3(0, 0.09f, 0), glm::vec3(0.008f), 8, 6),
            palette::White);
        Put(crown, Ball(out * 0.057f + glm::vec3(0, 0.026f, 0), glm::vec3(0.009f), 8, 6),
            i % 2 ? palette::Sky : palette::PinkDeep);
    }
    return crown;
}

Pieces Hearts() {
    Pieces hearts;
    Put(hearts, Heart(), palette::Pink, Place({-0.028f, 0.065f, 0}, 0.1f, 10));
    Put(hearts, Heart(), palette::PinkDeep, Place({0.03f, 0.085f, -0.012f}, 0.105f, -10));
    for (const float side : {-1.0f, 1.0f})
        Put(hearts, Turned({{0.003f, 0, 0}, {0.003f, 0.03f, 0}, {0.003f, 0.05f, 0}}),
            palette::White, Place({side * 0.028f, 0, -0.006f}));
    return hearts;
}

Pieces Doves() {
    Pieces doves;
    for (const float side : {-1.0f, 1.0f}) {
        // Places and tilts are given for the right dove, and the side mirrors them for the left
        // one.
        const auto put = [&](Mesh mesh, const Colour& colour, const glm::vec3& place, float tilt) {
            Put(doves, std::move(mesh), colour,
                Place({side * place.x, place.y, place.z}, 1, side * tilt));
        };
        put(Ball({0, 0, 0}, {0.034f, 0.022f, 0.022f}, 14, 10), palette::White, {0.042f, 0.026f, 0},
            -18);
        put(Ball({0, 0, 0}, glm::vec3(0.0165f), 12, 9), palette::White, {0.02f, 0.052f, 0}, 0);
        put(Ball({0, 0, 0}, {0.024f, 0.007f, 0.014f}, 10, 6), palette::White, {0.08f, 0.032f, 0},
            25);
        put(Ball({0, 0, 0}, {0.024f, 0.014f, 0.006f}, 10, 6), palette::PinkPale,
            {0.05f, 0.03f, 0.021f}, 15);
        // The beak reaches 0.004 past the middle, as 0.003 - 0.007 shows, so the two beaks meet.
        put(Ball({0, 0, 0}, {0.007f, 0.0035f, 0.0035f}, 8, 5), palette::Sun, {0.003f, 0.05f, 0}, 0);
        put(Ball({0, 0, 0}, glm::vec3(0.0026f), 6, 4), palette::Ink, {0.015f, 0.055f, 0.0152f}, 0);
    }
    Put(doves, Heart(), palette::Pink, Place({0, 0.098f, 0}, 0.045f));
    return doves;
}

Pieces Roses() {
    Pieces roses;
    // Each rose is leaned back by 30 degrees before it is placed, so that it looks to the front
    // and upward.
    const auto put = [&](const Colour& colour, const glm::vec3& place, float size) {
        Put(roses, Rose(colour),
            glm::rotate(Place(place, size), glm::radians(-30.0f), glm::vec3(1, 0, 0)));
    };
    put(palette::Pink, {-0.042f, 0.028f, 0.01f}, 0.075f);
    put(palette::White, {0.042f, 0.028f, 0.01f}, 0.075f);
    put(palette::Peach, {0, 0.06f, -0.01f}, 0.088f);
    return roses;
}

Pieces Rings() {
    Pieces rings;
    for (const float side : {-1.0f, 1.0f}) {
        // The middles are 0.052 apart, less than twice the radius of 0.037, so the rings overlap.
        // The small shift in z and the opposite slant lead them through each other.
        const glm::vec3 middle(side * 0.026f, 0.045f, side * 0.006f);
        Put(rings, Ring(middle, {side * 0.25f, 0, 1}, 0.037f, 0.0065f, 32, 8), palette::Sun);
        Put(rings, Gem(), side < 0 ? palette::Sky : palette::Pink,
            Place(middle + glm::vec3(0, 0.05f, 0), 0.028f));
    }
    return rings;
}

Pieces Topper(int number) {
    // The order gives the numbers of the files, and the caller must stay within 1 to 6, as nothing
    // is checked here.
    Pieces (*const makers[])() = {Couple, Crown, Hearts, Doves, Roses, Rings};
    return makers[number - 1]();
}

// The stamp that prints patterns: its sole looks to where it prints.
Pieces Stamp() {
    Pieces stamp;
    // Both parts are modelled upright and then laid down together: what was up now points to z, so
    // the handle goes that way and the sole at 0 looks to minus z.
    const glm::mat4 lying = glm::rotate(glm::mat4(1), glm::radians(90.0f), glm::vec3(1, 0, 0));
    Put(stamp,
        Turned({{0, 0, 0}, {0.12f, 0, 0}, {0.13f, 0.02f, 0}, {0.12f, 0.06f, 0}, {0.03f, 0.07f, 0}}),
        palette::Pink, lying);
    Put(stamp,
        Turned({{0.035f, 0.06f, 0},
                {0.03f, 0.14f, 0},
                {0.055f, 0.2f, 0},
                {0.045f, 0.25f, 0},
                {0, 0.27f, 0}}),
        palette::Lilac, lying);
    return stamp;
}

// ---- Ribbons ----

enum class Print { Dots, Line, Lines, Slanted, Hearts, Stars };

struct Ribbon {
    Colour colour;
    Print print;
    Colour ink;
    Ornament knot;
    Colour knotColour;
};
// The place in the table is the second number in a ribbon's file name.
const Ribbon Ribbons[] = {
    {palette::Pink, Print::Dots, palette::White, Ornament::Bow, palette::PinkDeep},
    {palette::Sky, Print::Line, palette::White, Ornament::Bow, palette::White},
    {palette::Leaf, Print::Lines, palette::White, Ornament::Daisy, palette::White},
    {palette::Lilac, Print::Slanted, palette::White, Ornament::Heart, palette::Pink},
    {palette::Sun, Print::Hearts, palette::White, Ornament::Bow, palette::Peach},
    {palette::White, Print::Line, palette::Pink, Ornament::Bow, palette::Pink},
    {palette::Peach, Print::Stars, palette::White, Ornament::Star, palette::Sun},
};

// Paths around the middle of a motif, half a unit high.
void HeartPath(cairo_t* pen, double x, double y, double r) {
    // Down is positive here, so the path starts at the tip below, rises over one half to the notch
    // and comes back over the other.
    cairo_move_to(pen, x, y + r);
    cairo_curve_to(pen, x - r * 2, y - r * 0.3, x - r * 0.8, y - r * 1.5, x, y - r * 0.45);
    cairo_curve_to(pen, x + r * 0.8, y - r * 1.5, x + r * 2, y - r * 0.3, x, y + r);
    cairo_close_path(pen);
}

void StarPath(cairo_t* pen, double x, double y, double r) {
    for (int i = 0; i < 10; ++i) {
        // Ten corners, 36 degrees apart, by turns at the full and at 0.55 of the reach, beginning
        // with a point straight up. The first line_to begins the outline only if the path is
        // empty, so fill or stroke what came before.
        const double angle = i * 0.6283185, reach = i % 2 ? r * 0.55 : r;
        cairo_line_to(pen, x + reach * std::sin(angle), y - reach * std::cos(angle));
    }
    cairo_close_path(pen);
}

void DotPath(cairo_t* pen, double x, double y, double r) {
    // Without a new sub path, cairo would draw a line from the last point to this circle. With it,
    // several dots can share one fill.
    cairo_new_sub_path(pen);
    cairo_arc(pen, x, y, r, 0, 6.2831853);
}

// One tile, which the band repeats sideways. What touches its left edge must go on at the right
// edge.
std::shared_ptr<Picture> Printed(const Ribbon& ribbon) {
    return Picture::Drawn(64, 64, [&](cairo_t* pen) {
        cairo_set_source_rgb(pen, ribbon.colour.r, ribbon.colour.g, ribbon.colour.b);
        cairo_paint(pen);
        const Colour ink = ribbon.colour.Mix(ribbon.ink, 0.75f);
        cairo_set_source_rgb(pen, ink.r, ink.g, ink.b);
        switch (ribbon.print) {
            case Print::Dots:
                DotPath(pen, 0.5, 0.5, 0.2);
                break;
            case Print::Line:
                cairo_rectangle(pen, 0, 0.36, 1, 0.28);
                break;
            case Print::Lines:
                cairo_rectangle(pen, 0, 0.16, 1, 0.16);
                cairo_rectangle(pen, 0, 0.68, 1, 0.16);
                break;
            case Print::Slanted:
                // Each stripe moves one tile to the right on its way up. The one from 0 leaves the
                // tile at the upper right, and the one from -1 brings in that missing corner at
                // the upper left, so the stripes join from tile to tile.
                for (int i = -1; i < 2; ++i) {
                    cairo_move_to(pen, i, 1);
                    cairo_line_to(pen, i + 0.4, 1);
                    cairo_line_to(pen, i + 1.4, 0);
                    cairo_line_to(pen, i + 1, 0);
                    cairo_close_path(pen);
                }
                break;
            case Print::Hearts:
                HeartPath(pen, 0.5, 0.53, 0.27);
                break;
            case Print::Stars:
                StarPath(pen, 0.5, 0.52, 0.34);
                break;
        }
        cairo_fill(pen);
    });
}

Model MakeRibbon(Plan plan, int tier, const Ribbon& ribbon) {
    const Level& level = Levels[tier - 1];
    // Higher tiers get narrower ribbons: 0.038, 0.032 and 0.026. The lower edge lies at about a
    // quarter of the tier's height.
    const float width = 0.044f - 0.006f * static_cast<float>(tier), bottom = level.height * 0.26f;
    // A whole number, so that the print closes at the back. On the lowest tier 1.257 / 0.038 =
    // 33.07 gives 33, which keeps a tile about as wide as it is high.
    const int repeats = static_cast<int>(Circle * level.radius / width);
    const auto band = [&](float margin) {
        return Sheet(Around, 4, [&, margin](float across, float along) {
            // The bulge is 0 at both edges and 1 between them, so the cloth stands 0.004 to 0.007
            // off the tier, outside the pattern's 0.003.
            const float turn = (across - 0.5f) * Circle, bulge = std::sin(along * glm::pi<float>());
            const float reach = Reach(plan, turn) * level.radius + 0.004f + 0.003f * bulge;
            Vertex vertex;
            vertex.position = {std::sin(turn) * reach,
                               level.bottom + bottom - margin + along * (width + 2 * margin),
                               std::cos(turn) * reach};
            vertex.uv = {across * static_cast<float>(repeats), 1 - along};
            return vertex;
        });
    };
    Material cloth = Plain(palette::White);
    // The ribbon's template asks for the material by this name, whichever colours it has.
    cloth.name = "Ribbon";
    // Pure white, because a material's colour is multiplied with its texture, and the print brings
    // its own colours.
    cloth.colour = Hex(0xFFFFFF);
    cloth.texture = Printed(ribbon);
    // A bow is wider than the other knots for the same ribbon: 0.038 * 2.1, about 0.08, on the
    // lowest tier.
    const float size = width * (ribbon.knot == Ornament::Bow ? 2.1f : 1.5f);
    Mesh knot = Make(ribbon.knot);
    // Halfway up the band and at the front. The plan's reach there differs, 0.88 for a square and
    // 1.02 for a flower, so it has to be asked for.
    knot.Move(Place({0, level.bottom + bottom + width / 2, Reach(plan, 0) * level.radius + 0.012f},
                    size));
    return {nullptr,
            {{"Band", {{band(0), cloth}}},
             {"Knot", {{std::move(knot), Plain(ribbon.knotColour)}}},
             // Wider than the ribbon, for small fingers.
             {"Touch", {{band(width * 0.6f), Plain(palette::White)}}}},
            {}};
}

void AddRibbons(Recipes& recipes) {
    // Each tier that a cake has.
    std::map<std::pair<int, Plan>, bool> known;
    for (const Cake& cake : Cakes)
        for (int tier = 1; tier <= 3; ++tier) {
            const Plan plan = cake.tiers[tier - 1].plan;
            // The exchange marks the pair and tells whether it was marked before, so cakes that
            // share a tier's shape share its ribbons. The cakes above give nine pairs, and with
            // seven ribbons 63 models, each with a template.
            if (plan == Plan::None || std::exchange(known[{tier, plan}], true)) continue;
            for (int i = 0; i < static_cast<int>(std::size(Ribbons)); ++i) {
                // Plan, ribbon and tier: ribbon_002_001_003 is the first ribbon for a square third
                // tier. The plan counts as in the enum, so reordering the enum would rename files.
                const std::string name =
                    fmt::format("ribbon_{:03}_{:03}_{:03}", static_cast<int>(plan), i + 1, tier);
                const std::string file = "Models/Cake/" + name;
                // Everything is captured by value, because the recipe is kept after this loop has
                // ended.
                recipes.push_back({file + ".glb", "", [plan, tier, i](const fs::path& target) {
                                       Write(MakeRibbon(plan, tier, Ribbons[i]), target);
                                   }});
                recipes.push_back(
                    {name + ".template.json", "", [file, i](const fs::path& target) {
                         const auto shown = [&](const std::string& mesh,
                                                const std::string& material) {
                             return Json{{"type", "MeshRenderer"},
                                         {"mesh", file + "#" + mesh},
                                         {"materials", {file + "#" + material}}};
                         };
                         WriteText(
                             {{"components",
                               {shown("Band", "Ribbon"),
                                {{"type", "MeshCollider"}, {"mesh", file + "#Touch"}},
                                {{"type", "CakeRibbonTag"}}}},
                              {"children",
                               {{{"name", "Knot"},
                                 {"components", {shown("Knot", NameOf(Ribbons[i].knotColour))}}}}}},
                             target);
                     }});
            }
        }
}

// ---- What is painted with ----

constexpr int Canvas = 256;

// White where a tier takes cream. Its lower edge hangs in drops, which differ with the tier's plan.
Picture CreamMask(int plan) {
    Picture mask(Canvas, Canvas, glm::vec4(1, 1, 1, 0));
    // The plan counts from 1, Round to Flower. The numbers of drops must be whole, or the edge
    // would jump where the turn passes the back.
    const float drops = std::array{15.0f, 16.0f, 13.0f, 16.0f}[plan - 1];
    for (int y = 0; y < Canvas; ++y)
        for (int x = 0; x < Canvas; ++x) {
            const glm::vec2 at = (glm::vec2(x, y) + 0.5f) / static_cast<float>(Canvas) - 0.5f;
            const float turn = std::atan2(at.x, at.y), radius = glm::length(at);
            // The two waves shift the edge between about 0.34 and 0.46. By CreamPlace a radius of
            // 0.4 lies 27 percent up the side, so the cream covers the top and most of the side.
            const float edge =
                0.4f + 0.035f * std::cos(turn * drops) + 0.022f * std::cos(turn * 5 + 1);
            // The steep slope makes an edge that is soft over about one and a half pixels.
            mask.At(x, y).a = glm::clamp((edge - radius) * 180, 0.0f, 1.0f);
        }
    return mask;
}

// Ridges of each kind of cream, light on top. They also give it the colour of its tube: what is
// painted is darker. Half of what it is multiplied with.
Picture CreamRidges(int kind) {
    constexpr glm::vec3 glows[] = {
        {1.18f, 1.17f, 1.13f}, {1.02f, 1.06f, 1.03f}, {1.5f, 2, 1},      {1.32f, 1.22f, 1.4f},
        {1.25f, 1.07f, 1},     {1.1f, 1.04f, 1.4f},   {1, 0.98f, 1.15f}, {1.05f, 1.03f, 1}};
    // The largest factor is 2, more than a picture can hold, so all are halved.
    const glm::vec3 glow = glows[kind - 1] / 2.0f;
    Picture ridges(Canvas, Canvas);
    for (int y = 0; y < Canvas; ++y)
        for (int x = 0; x < Canvas; ++x) {
            const glm::vec2 at = (glm::vec2(x, y) + 0.5f) / static_cast<float>(Canvas) - 0.5f;
            const float turn = std::atan2(at.x, at.y), radius = glm::length(at);
            // A whole number of waves, so that the ridges close around the middle. Kinds 1 and 5
            // both have 7, but the strength below grows with kind / 4, from 0.9 to 1.8, which
            // keeps them apart.
            const float waves = static_cast<float>(5 + kind % 4 * 2);
            const float wave = std::sin(radius * 95 + static_cast<float>(1 + kind / 4) * 0.9f *
                                                          std::sin(turn * waves));
            ridges.At(x, y) = glm::vec4(glow * (0.985f + 0.03f * wave), 1);
        }
    return ridges;
}

Picture CreamBrush(int number) {
    constexpr int Size = 128;
    Picture brush(Size, Size, glm::vec4(1, 1, 1, 0));
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            // From -1 to 1 across the picture.
            const glm::vec2 at = (glm::vec2(x, y) + 0.5f) / (Size / 2.0f) - 1.0f;
            const float turn = std::atan2(at.x, at.y);
            // The number sets both how many bumps the edge has, 5 to 8, and how they are turned.
            // At 0.92 the farthest bump still stays inside the picture.
            const float edge = 0.82f + 0.1f * std::cos(turn * static_cast<float>(4 + number) +
                                                       static_cast<float>(number));
            brush.At(x, y).a = glm::clamp((edge - glm::length(at)) * 14, 0.0f, 1.0f);
        }
    return brush;
}

// How light each pattern is: the tint that is laid over it later, in CakeData.cpp, is brighter than
// white. A new pattern also needs its four tints there, and its four icons in
// pictures/sketches/cake.txt.
constexpr float lights[] = {0.44f, 0.46f, 0.5f, 0.48f, 0.5f, 0.53f, 0.62f, 0.72f};

// Four rows of four motifs.
std::shared_ptr<Picture> Design(int number) {
    const double light = lights[number - 1];
    auto design = Picture::Drawn(Canvas, Canvas, [&](cairo_t* pen) {
        // The whole picture is one unit, so now each motif has a unit square of its own.
        cairo_scale(pen, 0.25, 0.25);
        cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
        for (int i = 0; i < 16; ++i) {
            // Saved and restored for each motif, or the shifts and line widths would carry over to
            // the next.
            cairo_save(pen);
            cairo_translate(pen, i % 4, i / 4);
            cairo_set_source_rgb(pen, light, light, light);
            cairo_set_line_width(pen, 0.13);
            switch (number) {
                case 1:
                    DotPath(pen, 0.5, 0.5, 0.27);
                    break;
                case 2:
                    HeartPath(pen, 0.5, 0.55, 0.33);
                    break;
                case 3:
                    for (int k = 0; k < 5; ++k)
                        DotPath(pen, 0.5 + 0.21 * std::sin(k * 1.2566),
                                0.5 - 0.21 * std::cos(k * 1.2566), 0.17);
                    break;
                case 4:
                    StarPath(pen, 0.5, 0.53, 0.42);
                    break;
                case 5:
                    // The zigzag begins and ends at the same height, 0.65, so it runs on into the
                    // neighbouring motif. Stroking empties the path, which leaves nothing for the
                    // fill below.
                    for (const double x : {0.0, 0.5}) {
                        cairo_move_to(pen, x, 0.65);
                        cairo_line_to(pen, x + 0.25, 0.35);
                        cairo_line_to(pen, x + 0.5, 0.65);
                    }
                    cairo_stroke(pen);
                    break;
                case 6:
                    cairo_rectangle(pen, 0, 0.2, 1, 0.28);
                    for (const double x : {0.25, 0.75}) DotPath(pen, x, 0.5, 0.22);
                    break;
                case 7:
                    for (const double side : {-1.0, 1.0}) {
                        cairo_move_to(pen, 0.5, 0.5);
                        cairo_curve_to(pen, 0.5 + side * 0.2, 0.1, 0.5 + side * 0.45, 0.1,
                                       0.5 + side * 0.42, 0.5);
                        cairo_curve_to(pen, 0.5 + side * 0.45, 0.85, 0.5 + side * 0.2, 0.85, 0.5,
                                       0.5);
                    }
                    DotPath(pen, 0.5, 0.5, 0.11);
                    break;
                default:
                    cairo_set_line_width(pen, 0.08);
                    // The wave leaves the square in the direction in which it entered, so the line
                    // continues without a kink.
                    cairo_move_to(pen, 0, 0.5);
                    cairo_curve_to(pen, 0.3, 0.3, 0.7, 0.7, 1, 0.5);
                    cairo_stroke(pen);
                    DotPath(pen, 0.27, 0.24, 0.13);
                    DotPath(pen, 0.73, 0.76, 0.13);
            }
            cairo_fill(pen);
            // The flower's middle is painted last and in full white, so it stays brighter than the
            // petals under the same tint.
            if (number == 3) {
                cairo_set_source_rgb(pen, 1, 1, 1);
                DotPath(pen, 0.5, 0.5, 0.1);
                cairo_fill(pen);
            }
            cairo_restore(pen);
        }
    });
    // Where nothing is, the colour that its neighbours are mixed with.
    for (int y = 0; y < Canvas; ++y)
        for (int x = 0; x < Canvas; ++x)
            if (glm::vec4& pixel = design->At(x, y); pixel.a == 0)
                pixel = glm::vec4(glm::vec3(static_cast<float>(light)), 0);
    return design;
}

// The slopes at the edges of a design's motifs.
Picture Slopes(const Picture& design) {
    Picture slopes(Canvas, Canvas);
    // The mean opacity of 5 by 5 pixels, which turns a hard edge into a slope. Positions wrap
    // around because the design is repeated; the added Canvas keeps them from going negative, as
    // at x = -3.
    const auto height = [&](int x, int y) {
        float sum = 0;
        for (int dy = -2; dy <= 2; ++dy)
            for (int dx = -2; dx <= 2; ++dx)
                sum += design.At((x + dx + Canvas) % Canvas, (y + dy + Canvas) % Canvas).a;
        return sum / 25;
    };
    // Stored as a normal map, where 0.5 is flat. Two means that lie two pixels apart differ by at
    // most 10 / 25 = 0.4, so the values stay between 0.14 and 0.86 and nothing is cut off.
    for (int y = 0; y < Canvas; ++y)
        for (int x = 0; x < Canvas; ++x)
            slopes.At(x, y) = {0.5f + (height(x - 1, y) - height(x + 1, y)) * 0.9f,
                               0.5f + (height(x, y + 1) - height(x, y - 1)) * 0.9f, 1, 1};
    return slopes;
}

// ---- The stand ----

// One for each plan: a plate with a lace of that shape.
std::shared_ptr<Picture> Plate(int plan) {
    return Picture::Drawn(256, 256, [&](cairo_t* pen) {
        const auto colour = [&](const Colour& c) { cairo_set_source_rgb(pen, c.r, c.g, c.b); };
        // Turns run as in CreamPlace, with the front at the lower border, and so fit the way
        // Turned lays a picture on the plate.
        const auto outline = [&](double size) {
            for (int i = 0; i < 128; ++i) {
                const float turn = Circle * static_cast<float>(i) / 128;
                const double reach = size * Reach(static_cast<Plan>(plan), turn);
                cairo_line_to(pen, 0.5 + reach * std::sin(turn), 0.5 + reach * std::cos(turn));
            }
            cairo_close_path(pen);
        };
        colour(palette::Lilac.Mix(palette::White, 0.45f));
        cairo_paint(pen);
        colour(palette::White);
        // On the stand 0.425 of the picture is 0.425 * 0.64 = 0.272, slightly more than a single
        // round tier with 0.2 * 1.25 = 0.25, so the lace shows around it.
        outline(0.425);
        cairo_fill(pen);
        // Dots along the same outline give the lace its scalloped edge.
        for (int i = 0; i < 36; ++i) {
            const float turn = Circle * static_cast<float>(i) / 36;
            const double reach = 0.425 * Reach(static_cast<Plan>(plan), turn);
            DotPath(pen, 0.5 + reach * std::sin(turn), 0.5 + reach * std::cos(turn), 0.032);
        }
        cairo_fill(pen);
    });
}

Model Stand() {
    Material china = Plain(palette::White);
    china.name = "China";
    china.colour = Hex(0xFFFFFF);
    // The model carries the round lace; AddCakes writes the pictures for all four plans as files
    // of their own.
    china.texture = Plate(1);
    // The rim at 0.325 lies just beyond the picture, which ends at 0.32. Without clamping, the
    // opposite border would show there.
    china.clamped = true;
    Pieces foot;
    Put(foot,
        Turned({{0.15f, -0.2f, 0},
                {0.13f, -0.185f, 0},
                {0.05f, -0.15f, 0},
                {0.045f, -0.09f, 0},
                {0.12f, -0.03f, 0},
                {0.3f, -0.018f, 0}}),
        palette::Lilac.Mix(palette::White, 0.3f));
    // From radius 0.3 inward the plate is level at height 0, the height at which a cake begins;
    // the foot reaches 0.2 below.
    Mesh plate = Turned({{0.3f, -0.02f, 0},
                         {0.325f, -0.006f, 0},
                         {0.32f, 0.004f, 0},
                         {0.3f, 0, 0},
                         {0.2f, 0, 0},
                         {0.1f, 0, 0},
                         {0, 0, 0}});
    return {nullptr, {{"Plate", {{std::move(plate), china}}}, {"Foot", std::move(foot)}}, {}};
}

}  // namespace

void AddCakes(Recipes& recipes) {
    // Nothing is built here: the function is stored and does its work when it is called with a
    // target.
    const auto add = [&](std::string path, std::function<void(const fs::path&)> make) {
        recipes.push_back({std::move(path), "", std::move(make)});
    };
    const auto addPieces = [&](const std::string& path, std::function<Pieces()> make,
                               glm::mat4 place) {
        // The function and the matrix are copied into the recipe, since both are gone once
        // addPieces returns.
        add(path + ".glb", [=](const fs::path& target) {
            Pieces pieces;
            Put(pieces, make(), place);
            Write({nullptr, {{"Model", std::move(pieces)}}, {}}, target);
        });
    };
    for (int i = 1; i <= 8; ++i) {
        // Refers to an entry of the constant table, not to a local, so the recipes below may keep
        // the reference.
        const Cake& cake = Cakes[i - 1];
        add(fmt::format("Models/Cake/cake_{:03}.glb", i),
            [&cake](const fs::path& target) { Write(MakeCake(cake), target); });
        add(fmt::format("cake/cakedesign_cake_{:03}.template.json", i),
            [&cake, i](const fs::path& target) { WriteText(CakeTemplate(cake, i), target); });
        // The kinds of cream share this loop only because there are eight of them too, as many as
        // CreamRidges has colours.
        add(fmt::format("cake_colormat_{}.png", i),
            [i](const fs::path& target) { CreamRidges(i).Write(target); });
    }
    // The length of the table sets how many designs there are. Design and Slopes count from 1 as
    // well, and each recipe draws its design anew, so neither depends on the other's file.
    for (int i = 1; i <= static_cast<int>(std::size(lights)); ++i) {
        const std::string design = fmt::format("cakedesign_decoration_2d_{:03}", i);
        add(design + ".png", [i](const fs::path& target) { Design(i)->Write(target); });
        add(design + "_nm.png", [i](const fs::path& target) { Slopes(*Design(i)).Write(target); });
    }
    // One mask and one plate for each plan. The brushes only happen to be four as well.
    for (int i = 1; i <= 4; ++i) {
        add(fmt::format("cakedesign_cake_{:03}.png", i),
            [i](const fs::path& target) { CreamMask(i).Write(target); });
        add(fmt::format("brush/brush_cream_{:03}.png", i),
            [i](const fs::path& target) { CreamBrush(i).Write(target); });
        add(fmt::format("Models/Cake/plate_{}.png", i),
            [i](const fs::path& target) { Plate(i)->Write(target); });
    }
    // CakeTemplate gives this material to the cream of each tier, on the cake and on its slice.
    add("Models/Cake/cream.material.json", [](const fs::path& target) {
        WriteText(
            {{"shader", "Cake/Frosting"}, {"_ShadeEdge", ShadeEdge}, {"_ShadeBlur", ShadeBlur}},
            target);
    });
    for (int i = 1; i <= 3; ++i)
        add(fmt::format("Models/Cake/pattern_{}.material.json", i), [i](const fs::path& target) {
            // One material for each tier, as the repeats differ: 9, 8 and 6 times around. The name
            // ends in the tier's number, which CakeTemplate appends in the same way.
            WriteText({{"shader", "Cake/Pattern"},
                       {"_ShadeEdge", ShadeEdge},
                       {"_ShadeBlur", ShadeBlur},
                       {"_MainTex", {{"scale", {Levels[i - 1].repeats, 1}}}}},
                      target);
        });
    AddRibbons(recipes);

    // Decorations come lying on their backs, as they are put on a surface, and so high that no
    // cream pokes through them on a rim.
    const glm::mat4 lying =
        glm::scale(glm::rotate(glm::translate(glm::mat4(1), glm::vec3(0, -0.014f, 0)),
                               glm::radians(90.0f), glm::vec3(1, 0, 0)),
                   glm::vec3(0.085f));
    for (int i = 1; i <= 9; ++i)
        addPieces(
            fmt::format("cake/cakedesign_decoration_3d_{:03}", i), [i] { return Decoration(i); },
            lying);
    // Toppers are already modelled upright and in their final size, so they are not moved.
    for (int i = 1; i <= 6; ++i)
        addPieces(
            fmt::format("cake/cakedesign_decoration_topper_{:03}", i), [i] { return Topper(i); },
            glm::mat4(1));
    addPieces("Models/Cake/stamp", Stamp, glm::mat4(1));
    add("Models/Cake/stand.glb", [](const fs::path& target) { Write(Stand(), target); });
}

}  // namespace models
