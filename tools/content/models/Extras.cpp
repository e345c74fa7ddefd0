/*
 * Adds the recipes for props and hair, each a path with a function that makes the file at a
 * target. AddExtras only stores these functions; when one is called later, it runs a builder from
 * above and has the result written. The builders for the bride share one Figure, so towel, hair
 * and drops fit the same body. Wet hair and drops both go through WriteBlown and carry the same
 * clips, which lets them move together.
 */
#include "../Recipe.h"

#include <fmt/format.h>

#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "Acting.h"
#include "Hair.h"
#include "People.h"
#include "Shapes.h"
#include "Stances.h"
#include "Tailor.h"
#include "Wardrobe.h"

namespace models {
namespace {

const Figure& Bride() {
    return Figure::Of(Person::Bride);
}

// Around the body, and another around the hair.
Model Towel() {
    // High enough to be seen above the tray.
    constexpr Neckline Wrapped = {52, 49, 40, 22, 15, 12};
    const Tailor tailor(Bride());
    const SkirtCut skirt{.silhouette = silhouettes::Coat, .hem = 0.62f};
    // It stays around her when she lifts an arm: what lies at her sides goes with her chest.
    const auto hold = [](Mesh mesh) {
        // Bones are looked up as if the point lay at half its distance from the middle: cloth at x
        // 0.2 follows what moves the body at 0.1, further from the arms.
        return mesh.Carry(
            [](const glm::vec3& point) { return Bride().Carry(point * glm::vec3(0.5f, 1, 1)); });
    };
    Mesh towel = hold(tailor.Bodice(Wrapped, 0.012f, tailor.Waist() - 0.004f));
    towel.Add(tailor.Skirt(skirt, 0.016f));
    const HairStyle turban = {
        .buns = {},
        .bands =
            {{{{-0.75f, 0.35f, 0.65f},
               {-0.3f, 0.78f, 0.92f},
               {0.35f, 1.05f, 0.7f},
               {0.7f, 1.2f, 0.1f}},
              0.34f,
              0.2f},
             {{{0.8f, 0.3f, 0.6f}, {0.45f, 0.75f, 0.86f}, {-0.1f, 1.12f, 0.6f}, {-0.4f, 1.3f, 0}},
              0.34f,
              0.2f},
             {{{0.95f, 0.2f, 0.1f}, {0.85f, 0.9f, 0.0f}, {0.3f, 1.35f, -0.1f}}, 0.4f, 0.2f, true},
             {{{0.5f, -0.4f, -0.85f}, {0.6f, 0.5f, -0.9f}, {0.2f, 1.25f, -0.4f}},
              0.42f,
              0.2f,
              true},
             {{{-0.62f, 0.95f, -0.15f},
               {-0.3f, 1.34f, -0.15f},
               {0.1f, 1.42f, -0.15f},
               {0.45f, 1.34f, -0.15f},
               {0.75f, 0.95f, -0.15f}},
              0.4f,
              0.28f}},
        .cap = true};
    Mesh head = Hair(Bride(), turban);
    // Lit as one shape, so that calm shadows follow the head and not the corners of each fold.
    const glm::vec3 middle(0, Bride().Measures().head, 0);
    // The normal is 0.45 the direction from the head's centre and 0.55 the fold's own, made unit
    // length again after mixing. A fixed v of 0.1 reads the whole turban from one row of the
    // texture.
    head.Each([&](Vertex& vertex) {
        const glm::vec3 whole = glm::normalize(vertex.position - middle);
        vertex.normal = glm::normalize(glm::mix(whole, vertex.normal, 0.55f));
        vertex.uv = {vertex.position.x / TileWidth, 0.1f};
    });
    Mesh trim = hold(tailor.Edging(Wrapped, 0.016f, 0.02f));
    trim.Add(tailor.SkirtBand(skirt, 0.86f, 0.95f, 0.02f));
    // Unlike the room, so that her head stands out.
    Material turbanCloth = Cloth("Turban", palette::PinkPale);
    turbanCloth.shade = palette::Pink.Mix(palette::White, 0.3f);  // fresh, not grey
    return Worn(Person::Bride, "Towel",
                {{std::move(towel), Cloth("Cloth", palette::White)},
                 {std::move(trim), Cloth("Trim", palette::Pink)},
                 {std::move(head), turbanCloth}});
}

// Hangs by its handles from where z points up, its long side along y.
Model ShoppingBag() {
    constexpr float Height = 0.34f, Wide = 0.15f, Thick = 0.1f, Handle = 0.09f;
    const auto box = [](const glm::vec3& point) {
        // Wider above.
        const float wider = 1 - 0.12f * (-Handle - point.z) / Height;
        const glm::vec3 middle(0, 0, -Handle - Height / 2);
        // Distance to a rounded box, negative inside: the box is shrunk by 0.02 and the result
        // lowered by as much. Thick and Wide are half sizes, Height is a whole one. The factor is
        // 1 at the top and 0.88 at the bottom, so Wide goes from 0.15 to 0.132.
        const glm::vec3 out =
            glm::abs(point - middle) - glm::vec3(Thick * wider, Wide * wider, Height / 2) + 0.02f;
        return glm::length(glm::max(out, 0.0f)) + std::min(std::max({out.x, out.y, out.z}), 0.0f) -
               0.02f;
    };
    Mesh paper =
        Skin(box, {-0.13f, -0.18f, -Handle - Height - 0.02f}, {0.13f, 0.18f, 0}, 0.02f, 320);
    Mesh handles, heart;
    for (const float side : {-1.0f, 1.0f}) {
        // Centred on the bag's top edge, so the lower half hides in the bag and the upper ends
        // near z 0, where it hangs: -0.09 + 0.0765 = -0.0135.
        handles.Add(Ring({side * 0.05f, 0, -Handle}, {1, 0, 0}, Handle * 0.85f, 0.012f, 16));
        // The matrices below apply from the last to the first, so the shift comes at the end. At
        // that height the paper's side is at 0.1 * 0.942 = 0.094, and 0.095 sets the heart just
        // outside it.
        Mesh one = Heart();
        // From facing z to facing x, with its tip down.
        one.Move(glm::translate(glm::mat4(1), {side * 0.095f, 0, -Handle - 0.48f * Height}) *
                 glm::rotate(glm::mat4(1), side * glm::half_pi<float>(), {0, 0, 1}) *
                 glm::rotate(glm::mat4(1), glm::half_pi<float>(), {1, 0, 0}) *
                 glm::scale(glm::mat4(1), glm::vec3(0.17f)));
        heart.Add(one);
    }
    return {nullptr,
            {{"Bag",
              {{std::move(paper), Cloth("Paper", palette::Pink)},
               {std::move(handles), Cloth("Handles", palette::Sun)},
               {std::move(heart), Cloth("Heart", palette::White)}}}},
            {}};
}

// ---- Hair salon ----

// Tangles, crumbs and a leaf in otherwise plain hair.
std::shared_ptr<Picture> TousledHair() {
    auto hair = HairPicture(Hex(0xB8743F));
    const auto mess = Picture::Drawn(128, 256, [](cairo_t* pen) {
        cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
        for (int i = 0; i < 46; ++i) {
            // Fractions of steady multiples scatter the strands without a random source, so each
            // run draws the same picture. Strand 1 starts at x 0.618 and y 0.377 * 1.3 + 0.1 =
            // 0.59.
            const double x = std::fmod(i * 0.618, 1.0), y = std::fmod(i * 0.377, 1.0) * 1.3 + 0.1;
            const Colour colour = i % 3 ? Hex(0x7E4A28) : Hex(0xD09A66);
            cairo_set_source_rgb(pen, colour.r, colour.g, colour.b);
            cairo_set_line_width(pen, 0.018);
            cairo_move_to(pen, x, y);
            cairo_curve_to(pen, x + 0.12, y - 0.05, x - 0.1, y + 0.07, x + 0.07 * (i % 5 - 2),
                           y + 0.1);
            cairo_stroke(pen);
        }
        for (int i = 0; i < 12; ++i) {
            const Colour colour = i % 4 == 0 ? palette::Leaf : Hex(0xF3E3C8);
            cairo_set_source_rgb(pen, colour.r, colour.g, colour.b);
            cairo_new_sub_path(pen);
            cairo_arc(pen, std::fmod(i * 0.73, 1.0), 0.2 + std::fmod(i * 0.41, 1.0),
                      i % 4 == 0 ? 0.035 : 0.018, 0, 6.3);
            cairo_fill(pen);
        }
    });
    hair->Place(*mess, 0, 0);
    return hair;
}

// Loose hair when it is wet: it lies close, in thin strands.
HairStyle WetStyle() {
    HairStyle wet = BrideHair(1);
    for (HairStyle::Fall& fall : wet.falls) {
        fall.lift *= 0.85f;
        fall.full *= 0.6f;
        fall.parts = 0.25f;
        fall.uneven = 0.25f;
    }
    return wet;
}

// Wet hair that the dryer blows about; the drops lie on it.
std::vector<Clip> Blowing() {
    using namespace stances;
    // Strength 1 is a wind of 20, and 0.35 one of 7.
    const auto blown = [](float strength) {
        return But(Seated, [strength](Stance& s) { s.wind = 20 * strength; });
    };
    // The start ends in the pose where the loop begins and ends and from which the end sets out,
    // so the three join without a jump. Change blown(1) in all of them or in none.
    return {{.name = "hair_start", .keys = {{0, Seated}, {0.5f, blown(1)}}, .breath = 0},
            {.name = "hair_loop",
             .keys = {{0, blown(1)}, {0.35f, blown(0.35f)}, {0.7f, blown(1)}},
             .loop = true,
             .breath = 0},
            {.name = "hair_end", .keys = {{0, blown(1)}, {0.7f, Seated}}, .breath = 0}};
}

// The model comes by value, so setting the skeleton flag leaves the caller's alone. The clips move
// bones, so the file needs the skeleton that they refer to.
void WriteBlown(Model model, const std::filesystem::path& target) {
    model.skeleton = true;
    std::vector<Clip> clips = Blowing();
    Write(model, target, [&](Gltf& file) { AddClips(file, Bride(), clips); });
}

Model WetHair() {
    Model model =
        Worn(Person::Bride, "Hair", {{Hair(Bride(), WetStyle()), HairMaterial(Hex(0x8F5630))}});
    return model;
}

// Ten spots down both sides of the hair; the dryer works on them one by one.
Model Drops() {
    constexpr glm::vec2 Spots[] = {
        {0.5f, 0.76f}, {0.94f, 0.3f}, {1, -0.6f}, {0.95f, -1.5f}, {0.84f, -2.2f}};
    const Build& b = Bride().Measures();
    Model model{&Bride(), {}, {}};
    for (int i = 0; i < 10; ++i) {
        // Places are in head radii from the head's centre, and pairs share one: 2 and 3 both use
        // Spots[1], the odd one at x -0.94.
        const glm::vec2 spot = Spots[i / 2] * glm::vec2(i % 2 ? -1 : 1, 1);
        Mesh drops;
        for (int k = 0; k < 3; ++k) {
            const glm::vec2 at = spot + glm::vec2(0.1f * static_cast<float>(k % 2),
                                                  0.22f * static_cast<float>(k - 1));
            const float up = std::max(at.y, 0.0f);
            // Depth on a ball of radius sqrt(1.2) around the head. Below its centre the height no
            // longer counts, so the drops go straight down like hanging hair. The floor of 0.12
            // keeps the root real: x 1.1 gives 1.2 - 1.21, and so a depth of 0.35.
            const float front = std::sqrt(std::max(1.2f - at.x * at.x - up * up, 0.12f));
            drops.Add(Ball(glm::vec3(0, b.head, 0) + glm::vec3(at, front) * b.headRadius,
                           glm::vec3(0.05f, 0.08f, 0.05f) * b.headRadius, 10, 7));
        }
        // Bound by the rule for hair, not for the body, so that the drops stay on the strands when
        // the wind moves them.
        drops.Carry([](const glm::vec3& point) { return CarryHair(Bride(), point); });
        Material water = Cloth("Water", palette::Sky.Alpha(0.9f));
        water.texture = nullptr;
        water.shade = water.colour;
        water.mode = Material::Mode::Clear;
        model.parts.push_back({fmt::format("s{}", 16 + i), {{std::move(drops), water}}});
    }
    return model;
}

// The glass of the mirror on the wall. A square picture shows in its middle, mirrored.
Model MirrorGlass() {
    constexpr glm::vec2 Radii(1.03f, 1.28f);
    Mesh glass = Sheet(40, 2, [&](float across, float along) {
        const float turn = across * glm::two_pi<float>();
        const glm::vec2 way = glm::vec2(std::sin(turn), std::cos(turn)) * along * Radii;
        Vertex vertex;
        vertex.position = {way, 0};
        vertex.normal = {0, 0, 1};
        // Both axes are divided by the larger radius, so a square picture keeps its shape: v spans
        // 0 to 1, but u only about 0.1 to 0.9.
        vertex.uv = 0.5f + glm::vec2(way.x, -way.y) / (2 * Radii.y);
        return vertex;
    });
    Material material = Cloth("Glass", palette::White);
    material.texture = nullptr;
    material.shader = "Background";
    return {nullptr, {{"Glass", {{std::move(glass), material}}}}, {}};
}

// The bride with one of her hair styles, for the comb that makes it.
Picture StylePicture(int style) {
    return Photograph(
        DressedBride(style),
        {.turn = 32, .above = 4, .middle = Bride().Measures().head - 0.05f, .height = 0.72f}, 256,
        256);
}

// ---- Ceremony ----

// The scene hangs it on the girl's hand at a place far away, with its own turn; the basket itself
// lies where that brings it into her fist.
Model Basket() {
    const Figure& girl = Figure::Of(Person::Girl);
    const glm::vec3 place(5.514201f, -3.405649f, 7.414601f);
    const glm::vec3 angles = glm::radians(glm::vec3(-22.61511f, -143.2962f, 157.598f));
    // Turns about z first, then x, then y, and only then moves. It has to match what the scene
    // applies, or the basket leaves her hand.
    const glm::mat4 hung = glm::translate(glm::mat4(1), place) *
                           glm::mat4_cast(glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) *
                                          glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
                                          glm::angleAxis(angles.z, glm::vec3(0, 0, 1)));
    // Upright while she walks.
    glm::mat4 hand(1);
    // Takes the first frame of the set's fourth clip, so the order of its clips matters here.
    // Without a set of that name the hand stays unturned.
    for (const ClipSet& set : ClipSets()) {
        if (set.name != "wedding_flowergirl_animator") continue;
        const Pose pose = World(Bake(girl, set.clips[3]).front());
        // Only the turns are kept, without the places: the hand's own turn is undone and the
        // root's put in its stead.
        hand = glm::mat4(glm::mat3(glm::inverse(pose[static_cast<int>(Bone::HandL)])) *
                         glm::mat3(pose[static_cast<int>(Bone::Root)]));
    }
    // The scene puts hung in front, which cancels its inverse here and leaves just the hand's turn
    // about the origin.
    const glm::mat4 wanted = glm::inverse(hung) * hand;

    Mesh straw = Sheet(22, 9, [](float across, float along) {
        const float turn = across * glm::two_pi<float>();
        // Outside up, then inside down to the flowers.
        const float up = along < 0.7f ? along / 0.7f : 1 - (along - 0.7f) * 1.6f;
        // A tenth of the width at the start closes the bottom, and nine tenths past 0.72 sets the
        // inner wall inside the outer. The inside ends at up 0.52, which is y -0.111.
        const float wide = (0.052f + 0.022f * up) * (along < 0.05f   ? 0.1f
                                                     : along > 0.72f ? 0.9f
                                                                     : 1.0f);
        Vertex vertex;
        vertex.position = {std::sin(turn) * wide, -0.15f + 0.075f * up, std::cos(turn) * wide};
        vertex.uv = {across * 8, 0.2f * up};
        return vertex;
    });
    std::vector<glm::vec3> path;
    // Half a circle whose ends lie at y -0.085, below the rim, and whose top is at 0.005, close to
    // the origin where she grips it.
    for (int i = 0; i <= 8; ++i) {
        const float angle = glm::pi<float>() * static_cast<float>(i) / 8;
        path.emplace_back(0, -0.085f + 0.09f * std::sin(angle), 0.07f * std::cos(angle));
    }
    TubeShape handle;
    handle.along = 14;
    handle.size = [](float) { return glm::vec2(0.0065f); };
    // The small x keeps this direction from lying along the tube at the ends, where the path
    // itself runs nearly straight up.
    handle.outward = [](const glm::vec3& at) { return at + glm::vec3(0.001f, 0.1f, 0); };
    straw.Add(Tube(path, handle));
    Mesh flowers;
    const Tailor tailor(girl);
    for (int i = 0; i < 8; ++i) {
        // Flower 0 sits in the middle, a little higher. The other seven stand around it 0.9 apart,
        // and 7 * 0.9 = 6.3 is about a full turn.
        const float turn = static_cast<float>(i) * 0.9f, wide = i ? 0.042f : 0;
        flowers.Add(
            tailor.Sewn(Make(i % 2 ? Ornament::Daisy : Ornament::Rose, false),
                        {std::sin(turn) * wide, -0.078f + (i ? 0 : 0.012f), std::cos(turn) * wide},
                        {std::sin(turn) * 0.4f, 1, std::cos(turn) * 0.4f}, 0.055f, {}));
    }
    straw.Move(wanted);
    flowers.Move(wanted);
    return {nullptr,
            {{"Basket",
              {{std::move(straw), Cloth("Straw", Hex(0xF0C98A), Weave::Check)},
               {std::move(flowers), Cloth("Flowers", palette::Pink)}}}},
            {}};
}

}  // namespace

void AddExtras(Recipes& recipes) {
    const auto add = [&](std::string path, std::function<void(const std::filesystem::path&)> make) {
        recipes.push_back({std::move(path), "", std::move(make)});
    };
    add("spa_towel.glb", [](const auto& target) { Write(Towel(), target); });
    add("map_shoppingbag.glb", [](const auto& target) { Write(ShoppingBag(), target); });
    add("messyhair/messyhair_001.png", [](const auto& target) { TousledHair()->Write(target); });
    add("messyhair/Materials/messyhair_001.material.json", [](const auto& target) {
        WriteText({{"shader", "CUSTOM/Toon/HSVDiscolor"},
                   {"texture", "messyhair/messyhair_001"},
                   {"shade", "#C4A3C4"}},
                  target);
    });
    add("Models/HairSalon/wet_hair.glb", [](const auto& target) { WriteBlown(WetHair(), target); });
    add("Models/HairSalon/water_drops.glb",
        [](const auto& target) { WriteBlown(Drops(), target); });
    add("Models/HairSalon/glass.glb", [](const auto& target) { Write(MirrorGlass(), target); });
    // The style is captured by value, as the recipe runs after the loop is over.
    for (int style = 1; style <= 6; ++style)
        add(fmt::format("UI/HairSalon/style_{}.png", style),
            [style](const auto& target) { StylePicture(style).WriteSmall(target); });
    add("flowergirl_hualan.glb", [](const auto& target) { Write(Basket(), target); });
    // Under the names that scenes give to animators.
    for (const ClipSet& set : ClipSets())
        add(set.name + ".controller.json", [&set](const auto& target) {
            // The film cuts from place to place: nobody flies across the floor.
            const bool isFilm = set.name.starts_with("wedding_") && set.person != Person::Girl;
            // The set is held by reference and read only when the recipe runs, so the list from
            // ClipSets must live until then.
            WriteText({{"sets", {"Animations/Character/" + set.name}}, {"fade", isFilm ? 0 : 0.15}},
                      target);
        });
    // The flower girl fades from pose to pose, but not to the start of her walk.
    add("wedding_flowergirl_walk_animator.controller.json", [](const auto& target) {
        WriteText({{"sets", {"Animations/Character/wedding_flowergirl_animator"}}}, target);
    });
    // An empty object: this animator names no sets at all.
    add("empty_animator.controller.json",
        [](const auto& target) { WriteText(Json::object(), target); });
}

}  // namespace models
