/*
 * Makes the props of the ceremony from formulas and takes the ways of hand-held things from the
 * baked clips of the people. Table, Knife, Plate and Beam return models without a figure, so their
 * parts are written without skins. Eating and RingGiven replay the clips frame by frame, read
 * places from the posed bones and return tracks of keys as JSON. AddParty only registers recipes;
 * meshes are built and clips baked when a recipe runs.
 */
#include "../Recipe.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <stdexcept>

#include "Acting.h"
#include "Fabric.h"
#include "People.h"
#include "Shapes.h"
#include "Wardrobe.h"

namespace models {
namespace {

// A line around the middle: how far out it is across and along, how high, and
// how deep its folds are.
struct Hoop {
    // Reaches are measured from the middle, so 0.5 across makes a hoop 1 wide.
    float across, along, height, fold = 0;
};

// Cloth or china that goes from hoop to hoop, the lowest first. 2 is round, more has corners.
Mesh Draped(const std::vector<Hoop>& hoops, int folds, float corners = 2) {
    // Needs at least two hoops, as each row lies between two neighbours. The order from the lowest
    // up makes the faces look outward; turned round, they would look in.
    const int rows = static_cast<int>(hoops.size()) - 1;
    // Eight steps for each fold are enough to show its wave. Where the hoops have no folds, the
    // number only sets how round the shape is: 5 gives 40 steps.
    return Sheet(folds * 8, rows * 3, [&](float across, float along) {
        const float place = along * static_cast<float>(rows);
        // At the very end place equals rows, which would ask for a hoop past the last. With five
        // hoops, along = 1 gives place 4, held at row 3 with a share of 1, which is the last hoop
        // itself.
        const int row = std::min(static_cast<int>(place), rows - 1);
        const float share = place - static_cast<float>(row);
        const Hoop &from = hoops[static_cast<std::size_t>(row)],
                   &to = hoops[static_cast<std::size_t>(row) + 1];
        const float turn = across * glm::two_pi<float>();
        const float x = std::sin(turn), z = std::cos(turn);
        // Pushes the point from the circle out to a rounded square. With 2 corners the factor is 1
        // everywhere. With 6 it is about 1.26 on the diagonal, which moves x and z from 0.71 to
        // 0.89, while the middles of the sides stay at 1.
        const float reach =
            std::pow(std::pow(std::abs(x), corners) + std::pow(std::abs(z), corners), -1 / corners);
        // Added to the reach rather than multiplied, so folds are equally deep on long and short
        // sides. The number of folds is whole, so the wave meets itself where the hoop closes.
        const float wave =
            glm::mix(from.fold, to.fold, share) * std::cos(turn * static_cast<float>(folds));
        Vertex vertex;
        vertex.position = {x * (reach * glm::mix(from.across, to.across, share) + wave),
                           glm::mix(from.height, to.height, share),
                           z * (reach * glm::mix(from.along, to.along, share) + wave)};
        // The pattern is laid on from above. Height is added so that it also runs down the front
        // and back, where z hardly changes and it would be drawn out into stripes.
        vertex.uv = {vertex.position.x / TileWidth,
                     (vertex.position.z + vertex.position.y) / TileWidth};
        return vertex;
    });
}

Material DottedCloth() {
    Material material;
    material.name = "Dots";
    material.texture = Picture::Drawn(64, 64, [](cairo_t* pen) {
        const auto colour = [&](const Colour& c) { cairo_set_source_rgb(pen, c.r, c.g, c.b); };
        colour(palette::PinkPale.Mix(palette::White, 0.45f));
        cairo_paint(pen);
        colour(palette::White);
        // Two dots on the diagonal make staggered rows when the tile repeats. They reach from 0.14
        // to 0.36 and from 0.64 to 0.86, so no edge of the tile cuts them.
        for (const double middle : {0.25, 0.75}) {
            cairo_arc(pen, middle, middle, 0.11, 0, glm::two_pi<double>());
            cairo_fill(pen);
        }
    });
    return material;
}

// Long enough to fill the view from above. The cake's stand is lifted by a drum, so that the cake
// comes to its place at 0.75.
Model Table() {
    constexpr float Top = 0.5f;
    constexpr float Corners = 6;
    // Folds fade out towards the edge of the table, and the last hoop has no size, which closes
    // the top in one point.
    Mesh cloth = Draped({{0.5f, 1.15f, 0.02f, 0.02f},
                         {0.48f, 1.12f, 0.3f, 0.01f},
                         {0.46f, 1.1f, Top - 0.015f},
                         {0.445f, 1.085f, Top},
                         {0, 0, Top}},
                        28, Corners);
    // The same folds and corners as the cloth keep the waves of both in step.
    Mesh lace = Draped({{0.468f, 1.108f, Top - 0.08f, 0.008f}, {0.464f, 1.104f, Top - 0.014f}}, 28,
                       Corners);
    // Ends at 0.62, which leaves 0.13 for the stand below the cake.
    Mesh drum = Draped({{0.19f, 0.19f, Top},
                        {0.19f, 0.19f, Top + 0.11f},
                        {0.18f, 0.18f, Top + 0.12f},
                        {0, 0, Top + 0.12f}},
                       5);
    return {nullptr,
            {{"Table",
              {{std::move(cloth), DottedCloth()},
               {std::move(lace), Cloth("Lace", palette::White)},
               {std::move(drum), Cloth("Drum", palette::Pink)}}}},
            {}};
}

// Lies along z, its handle behind the origin and its edge down.
Model Knife() {
    const auto bar = [](float from, float to, const glm::vec2& half, float round) {
        TubeShape shape;
        shape.along = 12;
        shape.round = round;
        shape.outward = [](const glm::vec3&) { return glm::vec3(0, 1, 0); };
        shape.size = [=](float along) {
            // Rounds off both ends: the size starts at about 0.53 of the full one, because 14 *
            // 0.02 is 0.28, and is full from about 0.05 to 0.95 of the length. The extra 0.02
            // keeps it from shrinking to nothing.
            return half * std::sqrt(std::min(1.0f, 14 * std::min(along + 0.02f, 1.02f - along)));
        };
        return Tube({{0, 0, from}, {0, 0, (from + to) / 2}, {0, 0, to}}, shape);
    };
    // Starts a little behind the origin, inside the handle, so no gap shows between them.
    Mesh blade = bar(-0.005f, 0.24f, {0.003f, 0.021f}, 0.6f);
    Mesh handle = bar(-0.13f, 0, {0.014f, 0.016f}, 1);
    Mesh bow = Bow(0.5f);
    // Shrinks the bow to 0.06 of its size and turns it a quarter about x, so that its y runs along
    // the blade and its z points down, then lifts it by 0.02.
    bow.Move(glm::mat4{{0.06f, 0, 0, 0}, {0, 0, 0.06f, 0}, {0, -0.06f, 0, 0}, {0, 0.02f, 0, 1}});
    return {nullptr,
            {{"Knife",
              {{std::move(blade), Cloth("Blade", Hex(0xE9E4F5))},
               {std::move(handle), Cloth("Handle", palette::Pink)},
               {std::move(bow), Cloth("Bow", palette::PinkDeep)}}}},
            {}};
}

Model Plate() {
    // One sheet makes both sides: from the foot outward along the underside, over the rim at
    // 0.085, and back in to the middle, 0.004 above the underside where the floor begins.
    return {nullptr,
            {{"Plate",
              {{Draped({{0.03f, 0.03f, 0},
                        {0.055f, 0.055f, 0.002f},
                        {0.085f, 0.085f, 0.012f},
                        {0.082f, 0.082f, 0.014f},
                        {0.055f, 0.055f, 0.006f},
                        {0, 0, 0.006f}},
                       5),
                Cloth("China", palette::White)}}}},
            {}};
}

// Warm light that falls along z, in layers, so that it has no edge.
Model Beam() {
    Material light;
    light.name = "Light";
    light.shader = "Toon/Light";
    // Keeps the bright start of the gradient from bleeding into its clear end.
    light.clamped = true;
    light.texture = Picture::Drawn(4, 64, [](cairo_t* pen) {
        // The picture is 16 times as high as wide, and the gradient runs over that whole height.
        cairo_pattern_t* fading = cairo_pattern_create_linear(0, 0, 0, 16);
        cairo_pattern_add_color_stop_rgba(fading, 0, 1, 0.93, 0.72, 0.05);
        cairo_pattern_add_color_stop_rgba(fading, 0.7, 1, 0.93, 0.72, 0.035);
        cairo_pattern_add_color_stop_rgba(fading, 1, 1, 0.93, 0.72, 0);
        cairo_set_source(pen, fading);
        cairo_paint(pen);
        // The pen holds its own reference to the pattern, so this only gives up ours.
        cairo_pattern_destroy(fading);
    });
    Mesh cones;
    for (const float wide : {0.25f, 0.4f, 0.55f})
        cones.Add(Sheet(20, 1, [wide](float across, float along) {
            // All three cones start 0.04 wide and end at 0.29, 0.44 and 0.59, so the light is
            // strongest in the middle, where they lie inside each other.
            const float turn = across * glm::two_pi<float>(), reach = 0.04f + wide * along;
            Vertex vertex;
            vertex.position = {reach * std::cos(turn), reach * std::sin(turn), 4.4f * along};
            vertex.uv = {0.5f, 0.02f + 0.96f * along};
            return vertex;
        }));
    return {nullptr, {{"Beam", {{std::move(cones), light}}}}, {}};
}

// All frames of a clip of the ceremony.
std::vector<Locals> FramesOf(const std::string& setName, const std::string& clipName) {
    for (const ClipSet& set : ClipSets())
        for (const Clip& clip : set.clips)
            if (set.name == setName && clip.name == clipName)
                return Bake(Figure::Of(set.person), clip);
    throw std::runtime_error("no clip " + clipName);
}

// A place on the ring finger, from its knuckle (0) to its first joint (1).
glm::vec3 OnFinger(const Pose& pose, bool right, float share) {
    // The fourth column of a bone's matrix is its place. Shares above 1 go on past the joint in
    // the same direction.
    return glm::vec3(glm::mix(pose[static_cast<int>(Side(Bone::FingersL, right))][3],
                              pose[static_cast<int>(Side(Bone::FingersTipL, right))][3], share));
}

// Between the tips of thumb and first finger.
glm::vec3 InPinch(const Pose& pose, Person person, bool right) {
    const Figure& figure = Figure::Of(person);
    const auto tip = [&](Bone left, const glm::vec3& inHand) {
        const Bone bone = Side(left, right);
        // The matrix expects points relative to the bone, so the fingertip is first placed on the
        // figure at rest and the joint taken off.
        return glm::vec3(pose[static_cast<int>(bone)] *
                         glm::vec4(figure.FromHand(inHand, right) - figure.Joint(bone), 1));
    };
    return glm::mix(tip(Bone::ThumbL, {-0.1f, 0.73f, 0.51f}),
                    tip(Bone::FirstTipL, {-0.07f, 1.15f, 0.285f}), 0.5f);
}

// The level's x goes the other way.
Json Key(std::size_t frame, const glm::vec3& place) {
    // A key is the time in seconds followed by the three values.
    return {static_cast<float>(frame) / FramesPerSecond, -place.x, place.y, place.z};
}

// The ways of the couple's hands while they eat.
Json Eating() {
    struct Hand {
        const char *node, *set;
        Person person;
        bool right;
        float above = 0;  // a plate lies on the fingers, not among them
    };
    constexpr Hand hands[] = {
        {"BrideBite", "wedding_bride_002_animator", Person::Bride, true},
        {"BridePlate", "wedding_bride_002_animator", Person::Bride, false, 0.026f},
        {"GroomBite", "wedding_groom_002_animator", Person::Groom, false},
        {"GroomPlate", "wedding_groom_002_animator", Person::Groom, true, 0.03f}};
    Json tracks = Json::array();
    for (const Hand& hand : hands) {
        Json keys = Json::array();
        for (const Locals& locals : FramesOf(hand.set, "wedding_eatcake"))
            keys.push_back(Key(
                keys.size(), OnFinger(World(locals), hand.right, 0) + glm::vec3(0, hand.above, 0)));
        tracks.push_back({{"node", hand.node}, {"kind", "Position"}, {"keys", std::move(keys)}});
    }
    return {{"tracks", std::move(tracks)}};
}

// The ring's way: in his fingers at first, then onto hers, with the stone on the back of her hand.
Json RingGiven() {
    const char* clip = "wedding_camera014_01daijiezhi";
    const std::vector<Locals> groom = FramesOf("wedding_groom_001_animator", clip),
                              bride = FramesOf("wedding_bride_001_animator", clip);
    constexpr float Arrives = 1.9f, Sits = 2.5f;
    Json places = Json::array();
    glm::vec3 finger(0), way(0), out(0, 0.35f, 0.94f);
    // Both clips have to last at least until Sits, as their frames are read without a check. After
    // the loop, finger and way still hold the last frame's values, and the final angles are made
    // from that way.
    for (std::size_t i = 0; static_cast<float>(i) <= Sits * FramesPerSecond; ++i) {
        const float share = Ease(Arrives, Sits, static_cast<float>(i) / FramesPerSecond);
        const Pose hers = World(bride[i]);
        finger = OnFinger(hers, false, 1.25f);
        way = glm::normalize(OnFinger(hers, false, 1) - OnFinger(hers, false, 0));
        places.push_back(
            Key(i, glm::mix(InPinch(World(groom[i]), Person::Groom, false) + glm::vec3(0, 0.01f, 0),
                            finger, share)));
    }
    // Her finger goes through it. The level's x goes the other way.
    way.x = -way.x;
    // These angles fit a turn that applies roll first, then pitch, then yaw, with the hole of the
    // ring along its z. A finger along z gives 0 for both, one along x a yaw of 90 degrees. The
    // arcsine needs way at length one.
    const float yaw = std::atan2(way.x, way.z), pitch = -std::asin(way.y);
    const glm::vec3 aside(std::cos(yaw), 0, -std::sin(yaw)), up = glm::cross(way, aside);
    // Aside and up are the ring's x and y before it rolls. The roll turns its y, where the stone
    // sits, as far towards out as it can go around the finger.
    const float roll = std::atan2(-glm::dot(out, aside), glm::dot(out, up));
    // Unlike Key this doesn't mirror x, so angles must already be in the level's space.
    const auto key = [](float time, const glm::vec3& value) {
        return Json{time, value.x, value.y, value.z};
    };
    // Before that it shows what it is: round, and larger than it will fit.
    const glm::vec3 worn = glm::degrees(glm::vec3(pitch, yaw, roll));
    // Places need a key for each frame because they follow moving hands. Angles and scale get by
    // with three: the ring holds its pose until 1.6 seconds and its size of 2.2 until 1.9, and
    // both settle at 2.5 as it reaches her finger.
    return {{"tracks",
             {{{"kind", "Position"}, {"keys", std::move(places)}},
              {{"kind", "Angles"},
               {"ease", "InOutSine"},
               {"keys", {key(0, {-8, 12, 0}), key(Arrives - 0.3f, {-8, 12, 0}), key(Sits, worn)}}},
              {{"kind", "Scale"},
               {"ease", "InOutSine"},
               {"keys",
                {key(0, glm::vec3(2.2f)), key(Arrives, glm::vec3(2.2f)),
                 key(Sits, glm::vec3(1.25f))}}}}}};
}

}  // namespace

void AddParty(Recipes& recipes) {
    const std::pair<const char*, Model (*)()> models[] = {
        {"table", Table}, {"knife", Knife}, {"plate", Plate}, {"beam", Beam}};
    // The function pointer is copied into the recipe, because the array is gone when it runs. The
    // model made there lives until Write returns, as its writer needs.
    for (const auto& [name, make] : models)
        recipes.push_back({std::string("Models/Ceremony/") + name + ".glb", "",
                           [make = make](const auto& target) { Write(make(), target); }});
    const std::pair<const char*, Json (*)()> clips[] = {{"Eating", Eating},
                                                        {"RingGiven", RingGiven}};
    for (const auto& [name, make] : clips)
        recipes.push_back({std::string("Ceremony/") + name + ".clip.json", "",
                           [make = make](const auto& target) { WriteText(make(), target); }});
}

}  // namespace models
