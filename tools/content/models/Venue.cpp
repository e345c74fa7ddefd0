/*
 * Builds the outdoor scene of the ceremony as one model and adds the recipe that writes it. A
 * Garden is filled in its constructor: sky and ground become single sheets, the clouds a list of
 * their own, and everything solid is made around the origin, moved to its place and stored under a
 * name. Take then draws the pictures, sets up the materials and hands everything over as parts.
 * Scatter comes from Chance with seeds worked out from loop counters, so changing a count or the
 * order of a list also changes how later things look.
 */
#include "../Recipe.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "Paste.h"
#include "Shapes.h"

// The aisle comes along z from the gate to the altar at the world's origin. Everything stands where
// the cameras of the film see it, from the gate, from the altar and from the cake's table.
namespace models {
namespace {

constexpr float Circle = glm::two_pi<float>();

// A roof with its ridge along z; one without length is a spire.
Field Gable(const glm::vec3& middle, float wide, float high, float along, float round) {
    // Captured by value, because the field is called after Gable has returned. The middle is that
    // of the base: the surface runs from height 0 at the eaves up to `high` at the ridge.
    return [=](const glm::vec3& point) {
        const glm::vec3 p = point - middle;
        // Dividing by `lean` turns the height above the slope into a true distance. With 5.9 wide
        // and 2.3 high the slope is 0.78 and lean 1.27; at the eaves, 2.95 out and 0 up, roof
        // comes to 0.
        const float slope = high / (wide / 2), lean = std::sqrt(1 + slope * slope);
        // Taking the larger of x and z gives four slopes that meet in a point. The ends are then
        // not needed, and -1 keeps them from shaping the surface.
        const float out = along > 0 ? std::abs(p.x) : std::max(std::abs(p.x), std::abs(p.z));
        const float roof = (out * slope + p.y - high) / lean;
        const float ends = along > 0 ? std::abs(p.z) - along / 2 : -1;
        // Each plane is moved inwards by `round` and the result is grown by it again, so flat
        // faces stay where they were and only the edges become rounded. `round` therefore has to
        // be small beside the roof.
        const glm::vec3 parts(roof + round, -p.y + round, ends + round);
        return glm::length(glm::max(parts, 0.0f)) +
               std::min(std::max({parts.x, parts.y, parts.z}), 0.0f) - round;
    };
}

// The box from low to high should hold the whole shape. Callers leave some room: the chapel's roof
// reaches 5.05 high and its box 5.2.
Mesh Solid(const Field& field, const glm::vec3& low, const glm::vec3& high, float cell,
           int vertices, Paint paint) {
    return Painted(Skin(field, low, high, cell, vertices), paint);
}

class Garden {
public:
    Garden() {
        Sky();
        Ground();
        Hills();
        Chapel({0, 0, -17}, 1.25f);
        Town();
        Trees();
        Bushes();
        Garlands();
    }

    // Can be called only once on a garden, since it moves the sheets and clouds out.
    Model Take() {
        Material sky = Paste("Sky"), ground = Paste("Ground");
        sky.texture = SkyPicture();
        sky.shader = "Sky";
        ground.shader = "Background";
        ground.texture = GroundPicture();
        Material clouds = Paste("Cloud");
        clouds.shader = "Background";
        // Copied only after the ground has its shader, so that the aisle shares it; the name, the
        // picture and the clamping are then replaced. It must not be clamped, because its texture
        // coordinate runs up to 7.
        Material aisle = ground;
        aisle.name = "Aisle";
        aisle.texture = AislePicture();
        aisle.clamped = false;
        Model garden{nullptr,
                     {{"Sky", {{std::move(m_Sky), sky}}},
                      {"Ground", {{std::move(m_Ground), ground}, {std::move(m_Aisle), aisle}}}},
                     {}};
        for (Mesh& cloud : m_Clouds)
            garden.parts.push_back({"Cloud", {{std::move(cloud), clouds}}});
        for (auto& [name, mesh] : m_Things) garden.parts.push_back({name, Pieces(mesh, "Paste")});
        return garden;
    }

private:
    // Radius of the sky's dome and of the ground's disc, so that they meet at the horizon. What
    // stands in the garden has to stay inside it; the clouds are 38 away and the far hills 39.
    static constexpr float Reach = 46;

    static std::shared_ptr<const Picture> SkyPicture() {
        // Four columns are enough, as the colour changes only with height. The pen measures in
        // widths of the picture, so 128 rows are 128 / 4 = 32 units, which is where the gradient
        // ends.
        return Picture::Drawn(4, 128, [](cairo_t* pen) {
            cairo_pattern_t* light = cairo_pattern_create_linear(0, 0, 0, 32);
            const std::pair<double, Colour> stops[] = {{0, Hex(0x9FD4F5)},
                                                       {0.55, Hex(0xBFE2F8)},
                                                       {0.85, Hex(0xE9F0F8)},
                                                       {1, Hex(0xFFEFE6)}};
            for (const auto& [at, c] : stops)
                cairo_pattern_add_color_stop_rgb(light, at, c.r, c.g, c.b);
            cairo_set_source(pen, light);
            cairo_paint(pen);
            // The pen holds a reference of its own to the pattern; this gives back the one from
            // creating it.
            cairo_pattern_destroy(light);
        });
    }

    // Mown in rings around the altar, with daisies here and there.
    static std::shared_ptr<const Picture> GroundPicture() {
        return Picture::Drawn(1024, 1024, [](cairo_t* pen) {
            const Colour light = palette::Leaf.Mix(palette::White, 0.45f),
                         dark = palette::Leaf.Mix(palette::White, 0.36f), far = Hex(0xCFEBDD);
            // Drawn from the largest disc inwards, since each covers the middle of the one before.
            // The largest has a radius of 24 * 0.0305 = 0.732, more than the 0.707 to a corner, so
            // no part of the picture stays empty.
            for (int ring = 23; ring >= 0; --ring) {
                // The stripes fade with distance and are one colour from ring 16 on. That ring
                // begins at 16 * 0.0305 = 0.488 from the middle, so the whole rim of the picture
                // is plain, which Ground() relies on.
                const Colour c = (ring % 2 ? light : dark)
                                     .Mix(far, std::min(1.0f, static_cast<float>(ring) / 16));
                cairo_set_source_rgb(pen, c.r, c.g, c.b);
                cairo_arc(pen, 0.5, 0.5, (ring + 1) * 0.0305, 0, Circle);
                cairo_fill(pen);
            }
            for (int i = 0; i < 900; ++i) {
                // At 48 units to the picture, the daisies lie between about 1 and 10.6 units from
                // the altar. The offsets keep the seeds for angle, size and distance apart for up
                // to 900 daisies; more would make sizes repeat angles.
                const double angle = Chance(i) * Circle, away = 0.02 + 0.2 * Chance(i + 5000);
                const Colour c = i % 3 ? palette::White : palette::PinkPale;
                cairo_set_source_rgba(pen, c.r, c.g, c.b, 0.85);
                cairo_arc(pen, 0.5 + away * std::cos(angle), 0.5 + away * std::sin(angle),
                          0.0006 + 0.0005 * Chance(i + 900), 0, Circle);
                cairo_fill(pen);
            }
        });
    }

    // A white cloth with a scalloped border; it repeats along the aisle.
    static std::shared_ptr<const Picture> AislePicture() {
        return Picture::Drawn(256, 256, [](cairo_t* pen) {
            const auto colour = [&](const Colour& c) { cairo_set_source_rgb(pen, c.r, c.g, c.b); };
            colour(palette::PinkPale);
            cairo_paint(pen);
            colour(palette::White);
            cairo_rectangle(pen, 0.09, 0, 0.82, 1);
            cairo_fill(pen);
            // Nine circles for eight steps: the first and last are cut in half by the picture's
            // edges and complete each other where it repeats. With a radius of 0.05 and steps of
            // 0.125 a little pink shows between them.
            for (int i = 0; i <= 8; ++i)
                for (const double x : {0.09, 0.91}) {
                    cairo_arc(pen, x, i / 8.0, 0.05, 0, Circle);
                    cairo_fill(pen);
                }
            colour(palette::PinkPale.Mix(palette::White, 0.35f));
            for (int i = 0; i <= 8; ++i)
                for (const double x : {0.095, 0.905}) {
                    cairo_arc(pen, x, i / 8.0, 0.018, 0, Circle);
                    cairo_fill(pen);
                }
            colour(palette::PinkPale.Mix(palette::White, 0.72f));
            for (const double x : {0.2, 0.8}) {
                cairo_rectangle(pen, x - 0.006, 0, 0.012, 1);
                cairo_fill(pen);
            }
        });
    }

    void Sky() {
        m_Sky = Sheet(24, 10, [](float across, float along) {
            // Turns the opposite way from the ground's yaw, so that the front of the sheet is on
            // the inside of the dome.
            const float yaw = -across * Circle;
            // Starts a little below the horizon, at -0.1 radians or about 4.6 units down, so that
            // no gap opens above the ground's rim. At 1 it reaches straight up.
            const float pitch = (along - 0.06f) * glm::half_pi<float>() / 0.94f;
            Vertex vertex;
            vertex.position = Reach * glm::vec3(std::sin(yaw) * std::cos(pitch), std::sin(pitch),
                                                std::cos(yaw) * std::cos(pitch));
            // The horizon takes the bottom of the picture, 0.98, and everything steeper than 0.85
            // radians the top, 0.02. Staying off 0 and 1 avoids the very edge of the picture.
            vertex.uv = {0.5f, 0.98f - 0.96f * glm::clamp(pitch / 0.85f, 0.0f, 1.0f)};
            return vertex;
        });
        // Soft clouds, each turned to the garden.
        constexpr int Count = 11;
        for (int i = 0; i < Count; ++i) {
            // The scatter is at most half a step, so neighbouring clouds can't change places or
            // fall together.
            const float yaw = Circle * (static_cast<float>(i) + 0.5f * Chance(i)) / Count;
            const float high = 6 + 7 * Chance(i + 40), size = 1.3f + 1.1f * Chance(i + 80);
            const Puffs puffs{{{-1.5f, 0, 0, 0.75f},
                               {-0.5f, 0.35f, 0, 1.05f},
                               {0.6f, 0.2f, 0, 0.95f},
                               {1.6f, -0.05f, 0, 0.65f}},
                              {},
                              0.8f};
            Mesh cloud = puffs.Lumps(12, 6, Paint::Cloudy);
            // The direction passed on has no height, so a cloud turns to the middle but stays
            // upright.
            const glm::vec3 place(38 * std::sin(yaw), high, 38 * std::cos(yaw));
            m_Clouds.push_back(cloud.Move(Facing(place, {-place.x, 0, -place.z}, size)));
        }
    }

    void Ground() {
        m_Ground = Sheet(32, 4, [](float across, float along) {
            // Steps get shorter towards the altar: along 0, 0.25, 0.5, 0.75 and 1 give 46, 30.2,
            // 17.3, 7.2 and 0. The finest triangles are thus where the cameras are close.
            const float yaw = across * Circle, away = Reach * (1 - along) * (1 - along * 0.5f);
            Vertex vertex;
            vertex.position = {away * std::sin(yaw), -0.012f, away * std::cos(yaw)};
            // The picture covers 48 by 48 units with the altar in its middle; the disc is 92
            // across, so the coordinates leave 0..1 beyond 24 units.
            vertex.uv = glm::vec2(0.5f) + glm::vec2(vertex.position.x, vertex.position.z) / 48.0f;
            return vertex;
        });
        // Beyond its picture the ground has the colour of the picture's rim.
        m_Ground.Each([](Vertex& vertex) {
            vertex.uv = glm::clamp(vertex.uv, glm::vec2(0.002f), glm::vec2(0.998f));
        });
        // Runs from z 13.2 down to -1.5, slightly above the ground so that the two don't flicker
        // through each other. Seven repeats over 14.7 units are 2.1 each, the same as the width,
        // so the square picture isn't stretched.
        m_Aisle = Sheet(1, 14, [](float across, float along) {
            Vertex vertex;
            vertex.position = {across * 2.1f - 1.05f, -0.004f, 13.2f - 14.7f * along};
            vertex.uv = {across, along * 7};
            return vertex;
        });
    }

    // Something that stands by itself, so that it costs nothing where no camera looks.
    void Put(const char* name, Mesh mesh) { m_Things.emplace_back(name, std::move(mesh)); }

    // Far and near hills take turns, 20 degrees apart with up to 8 degrees of scatter. They are
    // sunk by 1.2 so that their lower edges are hidden in the ground.
    void Hills() {
        for (int i = 0; i < 18; ++i) {
            const float yaw = Circle * (static_cast<float>(i) + 0.4f * Chance(i + 7)) / 18;
            const bool far = i % 2 == 0;
            const float away = far ? 39.0f : 32.0f, wide = 9 + 4 * Chance(i + 20);
            const glm::vec3 place(away * std::sin(yaw), -1.2f, away * std::cos(yaw));
            Put("Hill",
                Painted(Ball({}, {wide, (far ? 6.0f : 3.4f) + 1.2f * Chance(i + 60), 4}, 16, 7),
                        far ? Paint::HillFar : Paint::HillNear)
                    .Move(Facing(place, {-place.x, 0, -place.z}, 1)));
        }
    }

    // Looks towards z.
    void Chapel(const glm::vec3& place, float size) {
        Mesh chapel;
        const auto put = [&](Mesh mesh, const glm::vec3& at = {}) {
            // Read from right to left: `at` is in the chapel's own units and is scaled along with
            // the mesh, while `place` is in the world's. The heart on the spire, at 8.2, ends up
            // 8.2 * 1.25 = 10.25 high.
            const glm::mat4 move = glm::translate(glm::mat4(1), place) *
                                   glm::scale(glm::mat4(1), glm::vec3(size)) *
                                   glm::translate(glm::mat4(1), at);
            chapel.Add(mesh.Move(move));
        };
        put(Block({}, {5, 2.9f, 5}, 0.12f, Paint::Wall));
        put(Solid(Gable({0, 2.75f, 0}, 5.9f, 2.3f, 5.6f, 0.14f), {-3.2f, 2.5f, -3}, {3.2f, 5.2f, 3},
                  0.15f, 260, Paint::Roof));
        put(Block({0, 3.4f, 1.2f}, {1.5f, 2.5f, 1.5f}, 0.1f, Paint::Wall));
        put(Solid(Gable({0, 5.8f, 1.2f}, 2.1f, 2.2f, 0, 0.1f), {-1.2f, 5.6f, 0}, {1.2f, 8.2f, 2.4f},
                  0.12f, 160, Paint::Roof));
        // Scales while the mesh is still at the origin; after placing it, the scale would move it
        // as well.
        const auto flat = [&](Mesh mesh, Paint paint, const glm::vec3& at, const glm::vec3& scale) {
            put(Painted(mesh.Move(glm::scale(glm::mat4(1), scale)), paint), at);
        };
        flat(Ball({}, glm::vec3(1), 16, 10), Paint::Gold, {0, 1, 2.42f}, {0.82f, 1.35f, 0.16f});
        // Set 0.08 further forward than the gold shape behind it and only 0.02 thinner, so it
        // stands out in front and leaves the gold as a frame.
        flat(Ball({}, glm::vec3(1), 16, 10), Paint::Roof, {0, 0.9f, 2.5f}, {0.62f, 1.22f, 0.14f});
        for (const float side : {-1.0f, 1.0f})
            flat(Ball({}, glm::vec3(1), 14, 8), Paint::Pane, {side * 1.65f, 1.5f, 2.45f},
                 {0.36f, 0.72f, 0.1f});
        flat(Heart(), Paint::Pink, {0, 3.55f, 2.85f}, {1.1f, 1.1f, 0.6f});
        flat(Ball({}, glm::vec3(1), 14, 10), Paint::Gold, {0, 4.75f, 1.95f}, {0.34f, 0.38f, 0.16f});
        flat(Heart(), Paint::Gold, {0, 8.2f, 1.2f}, {0.6f, 0.6f, 0.5f});
        Put("Chapel", std::move(chapel));
    }

    // Small houses of the toy town beyond the gate.
    void Town() {
        const Paint roofs[] = {Paint::Roof, Paint::RoofSky, Paint::RoofSun, Paint::RoofLilac};
        for (int i = 0; i < 9; ++i) {
            // From -0.95 to 0.97 radians around the z axis, a fan behind the gate with the fifth
            // house almost in line with the aisle.
            const float yaw = -0.95f + 0.24f * static_cast<float>(i);
            const float away = 21 + 3 * Chance(i + 3), size = 1.2f + 0.35f * Chance(i + 11);
            Mesh house = Block({}, {2.2f, 1.9f, 2}, 0.12f, Paint::Wall);
            house.Add(Solid(Gable({0, 1.75f, 0}, 2.8f, 1.3f, 2.5f, 0.12f), {-1.6f, 1.5f, -1.4f},
                            {1.6f, 3.3f, 1.4f}, 0.14f, 110, roofs[i % 4]));
            for (const float side : {-0.55f, 0.55f})
                house.Add(
                    Painted(Ball({side, 1.05f, 1}, {0.26f, 0.36f, 0.06f}, 10, 6), Paint::Pane));
            const glm::vec3 place(away * std::sin(yaw), 0, away * std::cos(yaw) - 1);
            Put("House", house.Move(Facing(place, {-place.x, 0, -place.z}, size)));
        }
    }

    void Tree(const glm::vec3& place, float size, Paint bloom, int seed) {
        TubeShape trunk;
        trunk.along = 3;
        trunk.size = [](float along) { return glm::vec2(0.13f - 0.04f * along); };
        // A direction across the tube, needed to orient its rings. It must not run along the tube:
        // the trunk goes up, so z will do.
        trunk.outward = [](const glm::vec3&) { return glm::vec3(0, 0, 1); };
        Mesh tree =
            Painted(Tube({{0, -0.1f, 0}, {0.03f, 0.7f, 0}, {0, 1.5f, 0}}, trunk), Paint::Trunk);
        const Puffs crown{{{0, 2.15f, 0, 0.92f},
                           {-0.45f, 1.85f, 0.1f, 0.66f},
                           {0.48f, 1.9f, -0.05f, 0.64f},
                           {0.05f, 2.75f, 0, 0.6f}},
                          {0, 2.15f, 0}};
        tree.Add(crown.Skin(22, 13, seed % 2 ? Paint::Crown : Paint::CrownLight));
        for (int i = 0; i < 12; ++i) {
            // Steps of 0.618 of a turn spread the flowers without rows, whatever their number.
            // Heights go from -0.35 to 1 radian, leaving out the underside and the very top.
            // Multiplying the seed by 31 keeps the trees' numbers apart as long as there are no
            // more than 31 flowers.
            const glm::vec3 at =
                crown.Edge(Circle * (0.618f * static_cast<float>(i) + Chance(seed)),
                           -0.35f + 1.35f * Chance(seed * 31 + i));
            tree.Add(Flower(bloom).Move(Facing(at, Slope(crown, at), 0.27f)));
        }
        // Scaled and turned about its own trunk before it is moved, so the place is not affected.
        // The turn hides that the crowns have the same shape.
        const glm::mat4 move = glm::translate(glm::mat4(1), place) *
                               glm::rotate(glm::mat4(1), Chance(seed + 9) * Circle, {0, 1, 0}) *
                               glm::scale(glm::mat4(1), glm::vec3(size));
        Put("Tree", tree.Move(move));
    }

    void Trees() {
        const Paint blooms[] = {Paint::Pink, Paint::White, Paint::Peach, Paint::Lilac};
        // The middle number is the tree's size, not a height; the trees stand at height 0. Add new
        // places at the end, as the position in the list sets the seed and with it the bloom,
        // crown and turn of each tree.
        const glm::vec3 places[] = {// beside the aisle
                                    {-5.4f, 1.05f, 9.4f},
                                    {5.4f, 1.05f, 9.8f},
                                    {-4.9f, 0.95f, 4.6f},
                                    {5, 1, 4.2f},
                                    {-6.6f, 1.15f, 0.4f},
                                    // around the altar and behind the cake's table
                                    {3.9f, 1, -4.9f},
                                    {5.6f, 1.15f, -1.2f},
                                    {7.2f, 1.2f, -8},
                                    {-5.4f, 1.2f, -9.5f},
                                    {-9, 1.2f, -6},
                                    // beyond the gate
                                    {-4.4f, 1.1f, 15},
                                    {4.4f, 1.15f, 15.6f},
                                    {-10, 1.3f, 13},
                                    {10, 1.3f, 12.4f}};
        int seed = 1;
        for (const glm::vec3& place : places) {
            Tree({place.x, 0, place.z}, place.y, blooms[seed % 4], seed);
            ++seed;
        }
    }

    void Bush(const glm::vec3& place, float turn, Paint bloom, int seed) {
        const Puffs leaves{
            {{-0.62f, 0.24f, 0, 0.36f}, {-0.1f, 0.33f, 0.03f, 0.44f}, {0.48f, 0.27f, 0, 0.4f}},
            {-0.05f, 0.25f, 0}};
        Mesh bush = leaves.Lumps(18, 8, Paint::Crown);
        for (int i = 0; i < 11; ++i) {
            // Eleven even steps, shifted together by less than one step for each bush.
            const glm::vec3 at = leaves.Edge(Circle * (static_cast<float>(i) + Chance(seed)) / 11,
                                             0.15f + Chance(seed + i * 7));
            bush.Add(
                Flower(i % 3 ? bloom : Paint::White).Move(Facing(at, Slope(leaves, at), 0.17f)));
        }
        Put("Bush", bush.Move(glm::translate(glm::mat4(1), place) *
                              glm::rotate(glm::mat4(1), turn, {0, 1, 0})));
    }

    void Bushes() {
        const Paint blooms[] = {Paint::Pink, Paint::Lilac, Paint::Peach};
        int seed = 0;
        // The seed runs on through both sides and into the half circle, from 0 to 18, so that
        // colours keep alternating and no two bushes share a seed. The quarter turn lays the long
        // side of a bush along the aisle.
        for (const float side : {-1.0f, 1.0f})
            for (int i = 0; i < 6; ++i, ++seed)
                Bush({side * (2.75f + 0.1f * static_cast<float>(i % 2)), 0,
                      0.9f + 1.95f * static_cast<float>(i)},
                     glm::half_pi<float>(), blooms[seed % 3], seed);
        // A half circle behind the altar.
        for (int i = 0; i < 7; ++i, ++seed) {
            // From 105 to 255 degrees, centred on 180, which is away from the gate. Using the same
            // angle as the bush's turn sets its long side along the circle.
            const float yaw = glm::radians(105.0f + 25 * static_cast<float>(i));
            Bush({3.1f * std::sin(yaw), 0, 3.1f * std::cos(yaw)}, yaw, blooms[seed % 3], seed);
        }
    }

    // Pennants between poles along both sides of the aisle.
    void Garlands() {
        const Paint flags[] = {Paint::Pink, Paint::White, Paint::Sky, Paint::Sun, Paint::Lilac};
        TubeShape pole;
        pole.around = 6;
        pole.along = 1;
        pole.size = [](float) { return glm::vec2(0.035f); };
        pole.outward = [](const glm::vec3&) { return glm::vec3(0, 0, 1); };
        constexpr float High = 2.75f, Step = 3.9f;
        for (const float side : {-1.0f, 1.0f}) {
            const float x = side * 3.15f;
            Mesh garland;
            for (int i = 0; i < 4; ++i) {
                const float z = -0.2f + Step * static_cast<float>(i);
                garland.Add(
                    Painted(Tube({{x, 0, z}, {x, High / 2, z}, {x, High, z}}, pole), Paint::Wall));
                garland.Add(
                    Painted(Ball({x, High + 0.05f, z}, glm::vec3(0.1f), 8, 6), Paint::Gold));
                // Four poles carry three spans, so nothing hangs after the last one.
                if (i == 3) continue;
                const auto hung = [&](float share) {
                    // A parabola that is 0 at both poles and deepest in the middle: at share 0.5
                    // the factor 4 * 0.25 is 1, so the line hangs 0.55 lower, at 2.2.
                    return glm::vec3(x, High - 0.55f * 4 * share * (1 - share), z + Step * share);
                };
                TubeShape line;
                line.around = 4;
                line.along = 8;
                line.size = [](float) { return glm::vec2(0.011f); };
                // The line runs along z, so its direction across is x here and not z as for the
                // poles.
                line.outward = [](const glm::vec3&) { return glm::vec3(1, 0, 0); };
                garland.Add(
                    Painted(Tube({hung(0), hung(0.25f), hung(0.5f), hung(0.75f), hung(1)}, line),
                            Paint::Wall));
                for (int flag = 0; flag < 11; ++flag) {
                    // The half keeps the pennants clear of the poles. They are 3.9 / 11 = 0.35
                    // apart and 0.24 wide, so they don't touch.
                    const glm::vec3 at = hung((static_cast<float>(flag) + 0.5f) / 11);
                    // Two sides, since both are seen.
                    for (const float face : {-1.0f, 1.0f}) {
                        Mesh cloth = Sheet(1, 2, [&](float across, float along) {
                            Vertex vertex;
                            // Along 0 is the tip, 0.27 below the line and without width; along 1
                            // is the upper edge, 0.12 to each side. `face` also mirrors the width,
                            // which turns the front of each side outwards, and sets the sides
                            // 0.012 apart so that they don't coincide.
                            vertex.position = at + glm::vec3(face * 0.006f, -0.27f * (1 - along),
                                                             face * -0.12f * (across * 2 - 1) *
                                                                 std::pow(along, 0.8f));
                            return vertex;
                        });
                        garland.Add(Painted(std::move(cloth), flags[(flag + i) % 5]));
                    }
                }
            }
            Put("Garland", std::move(garland));
        }
    }

    Mesh m_Sky, m_Ground, m_Aisle;
    std::vector<Mesh> m_Clouds;
    // Names may repeat, as with the trees. Only the pointer is kept, so a name has to be a literal
    // or outlive the garden.
    std::vector<std::pair<const char*, Mesh>> m_Things;
};

}  // namespace

// The garden is built when the recipe is run, not when it is added.
void AddVenue(Recipes& recipes) {
    recipes.push_back({"Models/Ceremony/garden.glb", "",
                       [](const auto& target) { Write(Garden().Take(), target); }});
}

}  // namespace models
