/*
 * Makes the parts of the gown designer, from tops to corsages, and the fabrics that go on them.
 * The functions that make a part fit its meshes to the bride's figure, keep the layers slightly
 * apart and return a worn model with named materials. DesignItems lists these parts with their
 * dyes and icons, and AddDesign adds recipes for the fabrics, the variants of tops and bottoms,
 * and the items. The material name "Cloth" links them: dyes and variants both find their material
 * by it, so it must be the same everywhere.
 */
#include <fmt/format.h>

#include "Dyes.h"
#include "Gltf.h"
#include "Shapes.h"
#include "Tailor.h"
#include "Wardrobe.h"

// The parts of which the player designs a gown. Any top goes with any bottom, so all meet at the
// waist.
namespace models {
namespace {

const Figure& Bride() {
    return Figure::Of(Person::Bride);
}

// An edging or a count of 0 leaves that trim out. Where the count is 1, the ornament is sewn on
// about twice as large as those in a row.
struct Top {
    Neckline neckline;
    bool straps;
    float edging;  // width of a band along the neckline
    Ornament ornament;
    int count;  // in a row down the front
};

const Top Tops[] = {
    {necklines::Straight, false, 0, Ornament::None, 0},  // 0: plain, to begin with
    {necklines::Sweetheart, false, 0.014f, Ornament::Rose, 1},
    {necklines::Vee, false, 0.022f, Ornament::None, 0},
    {necklines::Halter, false, 0, Ornament::Pearl, 4},
    {necklines::Boat, false, 0.02f, Ornament::None, 0},
    {necklines::Straight, true, 0.016f, Ornament::Bow, 3},
    {necklines::High, false, 0, Ornament::Heart, 4},
    {necklines::Square, false, 0.018f, Ornament::None, 0},
    {necklines::Sweetheart, true, 0, Ornament::Gem, 3},
    {necklines::Round, false, 0.03f, Ornament::Daisy, 1},
    {necklines::Vee, false, 0, Ornament::Bow, 1},
    {necklines::Straight, false, 0.034f, Ornament::None, 0},
    {necklines::Square, false, 0, Ornament::Star, 4},
};

// Fields not named keep the defaults of SkirtCut. There must be as many entries as in Tops, 13
// now, because DesignItems goes through both tables with one index. The index is also the number
// in the item's name, and corsages are laid out for each entry but the first.
const SkirtCut Bottoms[] = {
    {.silhouette = silhouettes::Column, .hem = 0.1f},
    {.silhouette = silhouettes::Princess},
    {.silhouette = silhouettes::Mermaid, .train = 0.12f},
    {.silhouette = silhouettes::Crinoline, .scallop = 0.03f},
    {.silhouette = silhouettes::Bell, .hem = 0.42f},
    {.silhouette = silhouettes::Line, .train = 0.24f},
    {.silhouette = silhouettes::Crinoline, .tiers = 4},
    {.silhouette = silhouettes::Column, .train = 0.15f},
    {.silhouette = silhouettes::Princess, .rise = 0.36f},
    {.silhouette = silhouettes::Bell, .hem = 0.3f, .tiers = 3},
    {.silhouette = silhouettes::Mermaid, .hem = 0.05f, .scallop = 0.035f},
    {.silhouette = silhouettes::Line, .tiers = 6},
    {.silhouette = silhouettes::Crinoline, .train = 0.2f},
};

// Numbered from 1 outside, so number 1 is the entry at 0.
const Sleeve Sleeves[] = {Sleeve::Puff,  Sleeve::Long,    Sleeve::Cap,    Sleeve::Bell,
                          Sleeve::Short, Sleeve::Balloon, Sleeve::Fallen, Sleeve::Cap};

// The three fabrics, each in four colours; the first of them is what parts are cut from.
constexpr Weave Weaves[] = {Weave::Plain, Weave::Dots, Weave::Flowers};
// A fabric's colour, the rather dark one with which the game tints it, and what it's printed in.
struct FabricColour {
    Colour colour, tint, print;
};
// The white fabric has to stay first, as Tinted knows it by its address. The order also gives the
// second number in a fabric's name.
const FabricColour FabricColours[] = {
    {palette::White, Hex(0x969696), {}},  // prints have colours of their own
    {palette::Pink.Mix(palette::PinkPale, 0.6f), Hex(0xC978CC), palette::White},
    {palette::Sky, Hex(0x637DAB), palette::White},
    {palette::Sun, Hex(0x8E8D00), Hex(0xFF7A54)}};
// What the fabrics' material does to the tint, and the glow that it adds to make pastels.
constexpr float Exposure = 1.14f, Glow = 0.33f;

// The colour that the cloth itself must have to look right below its tint.
Colour Untinted(const Colour& colour, const Colour& tint) {
    // Solves wanted = cloth * dark * Exposure + Glow for the cloth. For 0.615 over a tint of 0.5
    // that is 0.285 / 0.57 = 0.5. What is darker than the glow ends at 0, and what the tint can't
    // reach ends at 1. A tint of 0, as in the yellow's blue, would divide by zero; any cloth looks
    // the same there, so it is 1.
    const auto share = [](float wanted, float dark) {
        return dark > 0 ? glm::clamp((wanted - Glow) / (dark * Exposure), 0.0f, 1.0f) : 1;
    };
    return {share(colour.r, tint.r), share(colour.g, tint.g), share(colour.b, tint.b)};
}

// Takes the fabric by reference for a reason: the test below compares addresses, so a copy of the
// white entry would be treated as one of the coloured ones.
std::shared_ptr<const Picture> Tinted(Weave weave, const FabricColour& fabric) {
    const Colour cloth = Untinted(fabric.colour, fabric.tint);
    if (&fabric != FabricColours) return Printed(weave, cloth, Untinted(fabric.print, fabric.tint));
    // The picture from Fabric is shared and constant, so a copy is multiplied, pixel by pixel, and
    // its printed colours are kept in proportion.
    const auto picture = std::make_shared<Picture>(*Fabric(weave));
    for (int y = 0; y < picture->Height(); ++y)
        for (int x = 0; x < picture->Width(); ++x) picture->At(x, y) *= Rgba(cloth);
    return picture;
}

// Pictures in a model repeat, which those in files of their own don't; each lies on a small patch.
Part Patch(const std::string& name, std::shared_ptr<const Picture> picture) {
    Material material;
    material.name = name;
    material.texture = std::move(picture);
    return {name,
            {{Sheet(1, 1,
                    [](float across, float along) {
                        Vertex vertex;
                        vertex.position = {across, along, 0};
                        // Turned over, since a picture's first row in glTF is its top: the upper
                        // edge, along = 1, gets 0.
                        vertex.uv = {across, 1 - along};
                        return vertex;
                    }),
              std::move(material)}}};
}

// The innermost layer, from which the others are counted so that none cuts through another: the
// bodice at 0.0105, the skirt at 0.012, an edging at 0.0135, a belt at 0.0165, corsages at 0.0195.
// Whoever changes one offset must keep this order.
constexpr float Lift = 0.0105f;

Model MakeTop(const Top& top, Weave weave) {
    const Tailor tailor(Bride());
    const Build& b = Bride().Measures();
    // Reaches 0.008 below the waist, under the skirt, so that no gap opens between any top and
    // bottom.
    Mesh cloth = tailor.Bodice(top.neckline, Lift, tailor.Waist() - 0.008f);
    Mesh trim;
    if (top.straps) trim.Add(tailor.Straps(0.016f, Lift));
    if (top.edging > 0) trim.Add(tailor.Edging(top.neckline, Lift + 0.003f, top.edging));
    for (int i = 0; i < top.count; ++i) {
        // From 0.01 below the chest downwards, 0.03 apart: four ornaments end at 0.1 below it. In
        // a row they have a size of 0.028, just under that step.
        const float y = b.chest - 0.01f - 0.03f * static_cast<float>(i);
        const glm::vec3 place = tailor.Around(0, y, Lift + 0.006f);
        trim.Add(tailor.Sewn(Make(top.ornament), place, {0, 0, 1}, top.count > 1 ? 0.028f : 0.06f,
                             Bride().CarryTorso(place)));
    }
    return Worn(Person::Bride, "Top",
                {{std::move(cloth), Cloth("Cloth", palette::White, weave)},
                 {std::move(trim), Cloth("Trim", palette::PinkPale)}});
}

Model MakeBottom(const SkirtCut& cut, Weave weave) {
    const Tailor tailor(Bride());
    return Worn(Person::Bride, "Bottom",
                {{tailor.Skirt(cut, Lift + 0.0015f), Cloth("Cloth", palette::White, weave, true)}});
}

// Takes numbers from 1 to 8 and does not check them. The first four are plain, the others of lace.
Model MakeSleeves(int number) {
    const Tailor tailor(Bride());
    Mesh sleeves = tailor.Sleeves(Sleeves[number - 1], Lift);
    // The last pair is a cape of ribbons.
    return Worn(Person::Bride, "Sleeve",
                {{std::move(sleeves),
                  Cloth("Cloth", palette::White, number > 4 ? Weave::Lace : Weave::Plain)}});
}

struct Belt {
    float half;
    Ornament front;
    // Read only if there is an ornament in front.
    float size;
    // Shape of the bow at the back; below zero there is none, while 0 would still sew one on.
    float bow;
};

const Belt Belts[] = {{0.02f, Ornament::None, 0, 1.1f},     {0.012f, Ornament::Gem, 0.05f, -1},
                      {0.018f, Ornament::Rose, 0.085f, -1}, {0.026f, Ornament::Heart, 0.06f, 0.4f},
                      {0.01f, Ornament::Star, 0.065f, -1},  {0.02f, Ornament::Bow, 0.17f, -1}};

Model MakeBelt(const Belt& belt) {
    const Tailor tailor(Bride());
    // The accent stays empty for a belt without an ornament in front, and is handed on all the
    // same.
    Mesh trim = tailor.Sash(tailor.Waist(), belt.half, Lift + 0.006f), accent;
    if (belt.front != Ornament::None) {
        const glm::vec3 front = tailor.Around(0, tailor.Waist(), Lift + 0.014f);
        accent.Add(
            tailor.Sewn(Make(belt.front), front, {0, 0, 1}, belt.size, Bride().CarryTorso(front)));
    }
    if (belt.bow >= 0) {
        // Half a turn from the front, facing backwards. The distance is given outright and not
        // from Lift: 0.036 is 0.0195 beyond the sash, which leaves room for the knot.
        const glm::vec3 back = tailor.Around(glm::pi<float>(), tailor.Waist(), 0.036f);
        trim.Add(tailor.Sewn(Bow(belt.bow), back, {0, 0, -1}, 0.24f, Bride().CarryTorso(back)));
    }
    return Worn(Person::Bride, "Belt",
                {{std::move(trim), Cloth("Cloth", palette::Pink)},
                 {std::move(accent), Cloth("Trim", palette::White)}});
}

// Flowers and the like in rows over a skirt; each design is laid out for every bottom.
const std::vector<Garland>& Corsage(int design) {
    // Built once, at the first call, and kept, so the reference returned stays valid. Rows that go
    // all the way round stop short of 360, which would be the place of the first ornament again: 8
    // from 0 to 315 are 45 apart.
    static const std::vector<Garland> designs[] = {
        {{Ornament::Rose, 9, -50, 60, 0.06f, 0.8f, 0.075f}},
        {{Ornament::Pearl, 16, 0, 340, 0.6f, 0.6f, 0.028f}},
        {{Ornament::Daisy, 8, 0, 315, 0.82f, 0.82f, 0.095f},
         {Ornament::Daisy, 7, 25, 335, 0.62f, 0.62f, 0.07f}},
        {{Ornament::Leaf, 12, 0, 330, 0.9f, 0.9f, 0.07f}},
        {{Ornament::Bow, 8, 0, 315, 0.74f, 0.74f, 0.13f}},
        {{Ornament::Heart, 5, -40, 40, 0.3f, 0.3f, 0.05f},
         {Ornament::Heart, 7, -60, 60, 0.52f, 0.52f, 0.06f},
         {Ornament::Heart, 9, -80, 80, 0.76f, 0.76f, 0.07f}},
    };
    return designs[design - 1];
}

// The cut has to be that of the skirt worn with it, because the ornaments are laid on its surface.
// That is why each design is made anew for each bottom.
Model MakeCorsage(int design, const SkirtCut& cut) {
    const Tailor tailor(Bride());
    Mesh cloth;
    for (const Garland& garland : Corsage(design))
        cloth.Add(tailor.Sewn(cut, garland, Lift + 0.009f));
    return Worn(Person::Bride, "Corsage", {{std::move(cloth), Cloth("Cloth", palette::Pink)}});
}

}  // namespace

std::vector<Item> DesignItems() {
    std::vector<Item> items;
    const auto add = [&](const char* category, int number, std::function<Model()> make,
                         std::vector<Dye> dyes, bool icon, View view = {}) {
        items.push_back({.scene = "gowndesign",
                         .category = category,
                         .number = number,
                         .make = std::move(make),
                         .dyes = std::move(dyes),
                         .icon = icon,
                         .view = std::move(view)});
    };
    // Number 0 of both is the plain one to begin with and gets no icon. The single empty dye
    // leaves the colours as they are, so that there is one version, to which the variants in
    // AddDesign refer as color_001.
    for (int i = 0; i < static_cast<int>(std::size(Tops)); ++i) {
        add(
            "top", i, [i] { return MakeTop(Tops[i], Weave::Plain); }, {{}}, i > 0);
        add(
            "bottom", i, [i] { return MakeBottom(Bottoms[i], Weave::Plain); }, {{}}, i > 0);
    }
    // Worn in the icons of the sleeves, and dyed a pale pink so that the white sleeves stand out
    // from it.
    const auto plainTop = Once([] {
        Model model = MakeTop({necklines::Boat, false, 0, Ornament::None, 0}, Weave::Plain);
        Colourise(model, {{"Cloth", Hex(0xF7D9E6)}});
        return model;
    });
    // Must end at the number of entries in Sleeves.
    for (int i = 1; i <= 8; ++i)
        add("sleeve", i, [i] { return MakeSleeves(i); }, {{}}, true, {.wearer = plainTop});
    int number = 0;
    for (const Belt& belt : Belts)
        add("belt", ++number, [&belt] { return MakeBelt(belt); }, Dyes({2, 5, 4, 3}), true,
            {.turn = 20, .above = 18});
    // White as pearls, so that it also shows on white gowns.
    const std::vector<Dye> four = {
        {}, {{"Cloth", Hex(0xE6D3F2)}}, {{"Cloth", palette::Lilac}}, {{"Cloth", palette::Sun}}};
    // From near, on a skirt on which all four colours show.
    const auto skirt = Once([] {
        // The same bottom for which the corsage icons are made below, so that the flowers lie on
        // the skirt in the picture.
        Model model = MakeBottom(Bottoms[1], Weave::Plain);
        Colourise(model, {{"Cloth", Hex(0xBFE3F8)}});
        return model;
    });
    // The second and the fourth are never offered.
    for (const int design : {1, 3, 5, 6}) {
        // Design and bottom share one number: design 3 on bottom 7 is 307, and dividing by 100
        // gives the design back. This holds for fewer than 100 bottoms. Only the first bottom
        // brings an icon, one for each design.
        for (int bottom = 1; bottom < static_cast<int>(std::size(Bottoms)); ++bottom)
            add("corsage", design * 100 + bottom,
                [=] { return MakeCorsage(design, Bottoms[bottom]); }, four, bottom == 1,
                {.turn = 10, .middle = 0.41f, .height = 0.84f, .wearer = skirt});
    }
    // One picture shows a design for every bottom.
    for (Item& item : items)
        if (item.category == "corsage") item.iconNumber = item.number / 100;
    return items;
}

void AddDesign(Recipes& recipes) {
    const std::string swatches = "Models/gown_fabrics";
    // Counts from 0 and writes from 1: weave 0 in colour 3 is fabric_001_004.
    const auto name = [](int weave, int colour) {
        return fmt::format("fabric_{:03}_{:03}", weave + 1, colour + 1);
    };
    recipes.push_back(
        {swatches + ".glb", "", [=](const std::filesystem::path& target) {
             Model model;
             for (int weave = 0; weave < 3; ++weave)
                 for (int colour = 0; colour < 4; ++colour)
                     model.parts.push_back(
                         Patch(name(weave, colour), Tinted(Weaves[weave], FabricColours[colour])));
             Write(model, target);
         }});
    for (const Weave weave : Prints)
        for (const Tone tone : Tones)
            recipes.push_back(
                {DyedPrintPath(weave, tone) + ".glb", "", [=](const std::filesystem::path& target) {
                     Model model;
                     model.parts = {Patch("Print", DyedPrint(weave, tone))};
                     Write(model, target);
                 }});
    // Names the patches in the file above, so both have to use the same loops and the same name
    // function. Colours run fastest: weave 1 in colour 2 is entry 1 * 4 + 2 = 6.
    std::vector<std::string> textures;
    for (int weave = 0; weave < 3; ++weave)
        for (int colour = 0; colour < 4; ++colour)
            textures.push_back(swatches + "#" + name(weave, colour));
    // Exposure and Glow are those that Untinted reckons with, so that the fabrics come out in
    // their wanted colours. The tint is that of the white fabrics, and the textures begin with one
    // of them.
    const Json cloth = {{"color", "#969696"},
                        {"_Exposure", Exposure},
                        {"_EmissionColor", {Glow, Glow, Glow, 1}},
                        {"input", {{"name", "Input_Selection"}, {"textures", textures}}}};
    for (const char* part : {"top", "bottom"}) {
        // Leaves out number 0 and ends with the last entry of Tops and Bottoms, so it has to grow
        // with these tables.
        for (int i = 1; i <= 12; ++i) {
            const std::string model =
                fmt::format("gowndesign/{0}/gowndesign_{0}_{1:03}_color_001", part, i);
            recipes.push_back(
                {model + "_001.variant.json", "", [=](const std::filesystem::path& target) {
                     // Replaces the cloth alone; a top's trim keeps its own material. The recipe
                     // holds copies of the name and the settings, as the locals are gone when it
                     // runs.
                     WriteText({{"model", model}, {"materials", {{"Cloth", cloth}}}}, target);
                 }});
        }
    }
    AddItems(recipes, DesignItems());
}

}  // namespace models
