/*
 * Lists what the flower girl can wear and how each piece is made. A table of frocks is sewn by one
 * function into dresses, tops and bottoms; stockings and small things have functions of their own.
 * Each of them ends in a model made for the girl's figure and weighted to her bones. GirlItems
 * only stores these functions along with numbers, dyes and views, so no garment is sewn while the
 * list is put together. AddGirl passes the list on to the recipes.
 */
#include "Dyes.h"
#include "People.h"
#include "Shapes.h"
#include "Shoes.h"
#include "Tailor.h"
#include "Wardrobe.h"

namespace models {
namespace {

const Figure& Girl() {
    return Figure::Of(Person::Girl);
}

// One row of the table, from which Sew makes a whole dress or either half of it.
struct Frock {
    const char* about;
    Neckline neckline;
    Sleeve sleeve;
    SkirtCut skirt;
    Weave weave;
    // A sash of 0 means none, and then no bow either. A bow below 0 leaves out just the bow, while
    // 0 still ties one. A hemBand of 0 means no band; otherwise it is the band's height as a share
    // of the skirt.
    float sash, bow, hemBand;
    std::vector<Garland> garlands;
    // Needs at least three entries: the dress uses them all, top and bottom the first three.
    std::vector<int> families;
    Colour cloth, trim, accent = palette::White;
};

constexpr float Knee = 0.42f;  // as a grown-up's dress of that cut would end

// Kept for the whole run and never changed, because the functions stored by GirlItems hold
// references to its rows. The order of the rows gives the items their numbers, so a new row in the
// middle renumbers those after it.
const std::vector<Frock>& Frocks() {
    using namespace necklines;
    using namespace silhouettes;
    static const std::vector<Frock> frocks = {
        {.about = "rose petals",
         .neckline = Round,
         .sleeve = Sleeve::Puff,
         .skirt = {.silhouette = Bell, .hem = Knee, .scallop = 0.06f},
         .weave = Weave::Plain,
         .sash = 0.03f,
         .bow = 0.6f,
         .hemBand = 0,
         .garlands = {{Ornament::Rose, 6, 0, 300, 0.72f, 0.72f, 0.13f}},
         .families = {2, 6, 8, 5},
         .cloth = palette::PinkPale,
         .trim = palette::Pink},
        {.about = "dotted ruffles",
         .neckline = Straight,
         .sleeve = Sleeve::Strap,
         .skirt = {.silhouette = Bell, .hem = Knee, .tiers = 3},
         .weave = Weave::Dots,
         .sash = 0.035f,
         .bow = 0.7f,
         .hemBand = 0,
         .garlands = {},
         .families = {6, 2, 3, 1},
         .cloth = palette::White,
         .trim = Hex(0xF2607A)},
        {.about = "flower meadow",
         .neckline = Boat,
         .sleeve = Sleeve::Cap,
         .skirt = {.silhouette = Princess, .hem = 0.3f},
         .weave = Weave::Flowers,
         .sash = 0.025f,
         .bow = 0.5f,
         .hemBand = 0.16f,
         .garlands = {{Ornament::Daisy, 3, -18, 18, 0, 0, 0.1f}},
         .families = {1, 2, 3, 6},
         .cloth = Hex(0xF1FBEF),
         .trim = palette::Leaf,
         .accent = palette::Sun},
        {.about = "little star queen",
         .neckline = Round,
         .sleeve = Sleeve::Long,
         .skirt = {.silhouette = Crinoline, .hem = 0.2f},
         .weave = Weave::Sparkle,
         .sash = 0.025f,
         .bow = -1,
         .hemBand = 0.12f,
         .garlands = {{Ornament::Star, 9, 0, 320, 0.66f, 0.66f, 0.1f}},
         .families = {6, 1, 3, 5},
         .cloth = Hex(0xD9E9FB),
         .trim = palette::Sky,
         .accent = palette::Sun},
        {.about = "white lace with a blue sash",
         .neckline = Round,
         .sleeve = Sleeve::Short,
         .skirt = {.silhouette = Princess, .hem = Knee},
         .weave = Weave::Lace,
         .sash = 0.04f,
         .bow = 0.9f,
         .hemBand = 0,
         .garlands = {},
         .families = {6, 2, 7, 8},
         .cloth = palette::White,
         .trim = palette::Sky},
        {.about = "checks with a heart",
         .neckline = Square,
         .sleeve = Sleeve::Balloon,
         .skirt = {.silhouette = Line, .hem = Knee},
         .weave = Weave::Check,
         .sash = 0,
         .bow = -1,
         .hemBand = 0.1f,
         .garlands = {{Ornament::Heart, 2, -32, 32, 0.45f, 0.45f, 0.15f}},
         .families = {5, 4, 7, 2},
         .cloth = Hex(0xFFE9B8),
         .trim = palette::Peach,
         .accent = palette::Pink},
    };
    return frocks;
}

// Gap between skin and cloth, in metres. Whatever lies on the cloth adds to it: the sash 4 mm,
// garlands 6 mm and the hem band 7 mm, so that layers do not cut into each other.
constexpr float Lift = 0.006f;

// Gives back cloth, trim and accent in this order, even if one of them stayed empty, as the accent
// does for a frock without garlands. With both flags set the two halves share one cloth mesh.
std::vector<Piece> Sew(const Frock& frock, bool top, bool bottom) {
    const Tailor tailor(Girl());
    const float waist = tailor.Waist();
    Mesh cloth, trim, accent;
    if (top) {
        // With a skirt below, the bodice goes just 3 mm past the waist. A top worn by itself goes
        // 35 mm past it, to overlap whatever bottom is chosen.
        cloth.Add(tailor.Bodice(frock.neckline, Lift, bottom ? waist - 0.003f : waist - 0.035f));
        cloth.Add(tailor.Sleeves(frock.sleeve, Lift));
        if (frock.sleeve == Sleeve::Strap) trim.Add(tailor.Straps(0.02f, Lift));
    }
    if (bottom) {
        cloth.Add(tailor.Skirt(frock.skirt, Lift));
        // The band ends at 0.97 of the skirt and starts its own height before that: 0.16 runs from
        // 0.81 to 0.97.
        if (frock.hemBand > 0)
            trim.Add(tailor.SkirtBand(frock.skirt, 0.97f - frock.hemBand, 0.97f, Lift + 0.007f));
        for (const Garland& garland : frock.garlands)
            accent.Add(tailor.Sewn(frock.skirt, garland, Lift + 0.006f));
    }
    // The sash belongs to the bottom half, so a separate top has none and a top worn with a bottom
    // does not double it.
    if (frock.sash > 0 && bottom) {
        trim.Add(tailor.Sash(waist, frock.sash * 0.55f, Lift + 0.004f));
        if (frock.bow >= 0) {
            // Half a turn around from the front is the middle of the back, hence the bow's
            // direction of -z. It gets the weights of this one point, so it moves as a whole and
            // does not bend with the waist.
            const glm::vec3 back = tailor.Around(glm::pi<float>(), waist, 0.02f);
            trim.Add(tailor.Sewn(Bow(frock.bow), back, {0, 0, -1}, 0.16f, Girl().CarryTorso(back)));
        }
    }
    return {{std::move(cloth), Cloth("Cloth", frock.cloth, frock.weave, bottom)},
            {std::move(trim), Cloth("Trim", frock.trim)},
            {std::move(accent), Cloth("Accent", frock.accent)}};
}

// The number picks the weave and so must lie between 1 and 6. It counts along with the frocks, so
// a seventh frock would need a seventh weave here.
Model MakeStockings(int number) {
    static const Weave weaves[] = {Weave::Plain, Weave::Pinstripe, Weave::Dots,
                                   Weave::Lace,  Weave::Check,     Weave::Sparkle};
    const Build& b = Girl().Measures();
    // Odd numbers end just above the knee, at 0.27 m, even ones high on the thigh, at 0.41 m.
    const float top = number % 2 ? b.knee + 0.02f : b.crotch - 0.03f;
    // Leg and foot grown by 2.8 mm, cut off level at the top.
    const Field cloth = [&](const glm::vec3& p) {
        return std::max(Join(Girl().Leg(p, false), Girl().Foot(p, false), 0.02f) - 0.0028f,
                        p.y - top);
    };
    // Only the left stocking is meshed. Keeping it 0.6 mm off the middle leaves a gap of 1.2 mm to
    // its mirrored copy.
    Mesh both = Skin([&](const glm::vec3& p) { return std::max(cloth(p), 0.0006f - p.x); },
                     {-0.01f, -0.005f, -0.06f}, {0.12f, top + 0.02f, 0.12f}, 0.0055f, 650);
    Mesh other = both;
    other.Move(glm::mat4(glm::mat3(-1, 0, 0, 0, 1, 0, 0, 0, 1)));
    both.Add(other);
    // The pattern repeats with height. The factor stays between 0.04 and 0.94, so v keeps clear of
    // both ends of the range below SkirtFrom.
    both.Each([](Vertex& vertex) {
        vertex.uv = {vertex.position.x / TileWidth,
                     SkirtFrom * (0.04f + 0.9f * std::fmod(vertex.position.y / TileHeight, 1.0f))};
    });
    // Comes after the copy is added, so that the sign of x can tell the legs apart. CarryLeg gives
    // each stocking to its own leg alone, where Carry would mix in torso and the other leg near
    // the top.
    both.Carry([](const glm::vec3& point) { return Girl().CarryLeg(point, point.x < 0); });
    return Worn(Person::Girl, "Stockings",
                {{std::move(both), Cloth("Cloth", palette::White, weaves[number - 1])}});
}

// The category chooses the branch and also names the model. One that matches no branch gives a
// model with an empty mesh.
Model MakeExtra(const std::string& category) {
    const Tailor tailor(Girl());
    const Build& b = Girl().Measures();
    const glm::vec3 head(0, b.head, 0);
    Mesh cloth;
    if (category == "glasses") {
        for (const float side : {-1.0f, 1.0f}) {
            // Places are in head radii from the centre of the skull: 0.46 puts each glass about 75
            // mm to the side. The glasses hang on the head bone alone, so they stay stiff.
            const glm::vec3 eye = head + glm::vec3(side * 0.46f, -0.17f, 1.03f) * b.headRadius;
            cloth.Add(Ring(eye, {side * 0.35f, 0, 1}, 0.34f * b.headRadius, 0.004f, 24)
                          .Carry([](const glm::vec3&) { return Weights(Bone::Head); }));
        }
        cloth.Add(
            Ring(head + glm::vec3(0, -0.12f, 1.04f) * b.headRadius, {0, 1, 0}, 0.018f, 0.0035f, 12)
                .Carry([](const glm::vec3&) { return Weights(Bone::Head); }));
    } else if (category == "necklace") {
        // Eighteen pearls, 20 degrees apart, each turned away from the middle of the chest. Each
        // takes the weights of its own place, so the string follows the neck and shoulders while
        // the pearls keep their shape.
        for (int i = 0; i < 18; ++i) {
            const glm::vec3 at = tailor.Wrapped(glm::two_pi<float>() * static_cast<float>(i) / 18,
                                                glm::radians(68.0f), 0.004f);
            cloth.Add(tailor.Sewn(Make(Ornament::Pearl), at, at - glm::vec3(0, b.chest, 0), 0.014f,
                                  Girl().Carry(at)));
        }
    } else if (category == "bracelet") {
        // Not normalized: its length is the forearm's, so 0.12 of it sets the bracelet about 12 mm
        // from the left wrist towards the elbow.
        const glm::vec3 along = Girl().Joint(Bone::HandL) - Girl().Joint(Bone::ForearmL);
        const glm::vec3 place = Girl().Joint(Bone::HandL) - along * 0.12f;
        cloth.Add(Ring(place, along, b.wristR + 0.006f, 0.004f).Carry([](const glm::vec3& p) {
            return Girl().Carry(p);
        }));
        // The heart takes the weights of one point and stays rigid, while the ring around it is
        // weighted vertex by vertex.
        cloth.Add(tailor.Sewn(Heart(), place + glm::vec3(0, 0, b.wristR + 0.01f), {0, 0, 1}, 0.03f,
                              Girl().Carry(place)));
    }
    return Worn(Person::Girl, category, {{std::move(cloth), Cloth("Cloth", palette::Pink)}});
}

// Number 1 makes hearts, any other number stars, and the colour follows the same test. Both hang
// one head radius to the side and 0.4 below the skull's centre, which is about 65 mm.
Model MakeEarrings(int number) {
    const Tailor tailor(Girl());
    const Build& b = Girl().Measures();
    Mesh cloth;
    for (const float side : {-1.0f, 1.0f})
        cloth.Add(
            tailor.Sewn(Make(number == 1 ? Ornament::Heart : Ornament::Star),
                        glm::vec3(0, b.head, 0) + glm::vec3(side * 1.0f, -0.4f, 0) * b.headRadius,
                        {side * 0.5f, 0, 1}, 0.034f, Bone::Head));
    return Worn(Person::Girl, "Earrings",
                {{std::move(cloth), Cloth("Cloth", number == 1 ? Hex(0xF2607A) : palette::Sun)}});
}

Model MakeHairBow() {
    const Tailor tailor(Girl());
    const Build& b = Girl().Measures();
    // Normalized so that 1.16 is the true distance in head radii: about 26 mm outside a ball of
    // the head's size, which leaves room for the hair beneath.
    const glm::vec3 away = glm::normalize(glm::vec3(0.3f, 1, 0.35f));
    return Worn(Person::Girl, "Hair Bow",
                {{tailor.Sewn(Bow(0.3f), glm::vec3(0, b.head, 0) + away * 1.16f * b.headRadius,
                              {0.3f, 0.25f, 1}, 0.17f, Bone::Head),
                  Cloth("Cloth", palette::Pink)}});
}

}  // namespace

std::vector<Item> GirlItems() {
    std::vector<Item> items;
    const auto add = [&](const char* category, int number, std::function<Model()> make,
                         std::vector<Dye> dyes, View view = {}) {
        items.push_back({.scene = "flowergirl",
                         .category = category,
                         .number = number,
                         .make = std::move(make),
                         .dyes = std::move(dyes),
                         .view = std::move(view)});
    };
    const std::vector<Dye> four = Dyes({6, 2, 4});
    int number = 0;
    // Capturing `frock` by reference is sound only because it names a row of the static table and
    // not a copy local to the loop.
    for (const Frock& frock : Frocks()) {
        ++number;
        add(
            "dress", number,
            [&frock] { return Worn(Person::Girl, "Dress", Sew(frock, true, true)); },
            Dyes(frock.families));
        // The same cuts in two parts; neighbours come from different frocks.
        add(
            "top", number, [&frock] { return Worn(Person::Girl, "Top", Sew(frock, true, false)); },
            Dyes({frock.families[0], frock.families[1], frock.families[2]}));
        // The number is already one ahead of the index, so adding 2 moves three rows on: bottom 1
        // comes from the fourth frock, and bottom 4 from 6 % 6 = 0, the first. With six rows, no
        // bottom comes from the same frock as the top of its number.
        const Frock& other = Frocks()[static_cast<std::size_t>(number + 2) % Frocks().size()];
        add(
            "bottom", number,
            [&other] { return Worn(Person::Girl, "Bottom", Sew(other, false, true)); },
            Dyes({other.families[0], other.families[1], other.families[2]}));
        // The number is captured by value, as the loop goes on changing it before the function is
        // called.
        add("stockings", number, [number] { return MakeStockings(number); }, four,
            {.turn = 30, .above = 10});
    }
    const struct {
        Footwear kind;
        Ornament ornament;
        Colour colour, trim;
    } shoes[] = {
        {Footwear::Flats, Ornament::Bow, palette::White, palette::Pink},
        {Footwear::Straps, Ornament::Heart, Hex(0xF2607A), palette::White},
        {Footwear::Boots, Ornament::Star, palette::Lilac, palette::Sun},
        {Footwear::Trainers, Ornament::None, palette::Sky, palette::White},
        {Footwear::Sandals, Ornament::Daisy, palette::Peach, palette::Sun},
        {Footwear::Flats, Ornament::Rose, palette::Leaf, palette::PinkPale},
    };
    number = 0;
    // `pair` is copied into the function, because the array of shoes is gone once GirlItems
    // returns.
    for (const auto& pair : shoes)
        add("shoes", ++number,
            [pair] {
                return Worn(Person::Girl, "Shoes",
                            Shoes(Girl(), pair.kind, pair.colour, pair.trim, Make(pair.ornament)));
            },
            four, {.turn = 35, .above = 25});
    // Small things on the head need a closer look: 0.44 m of height around the skull's centre at
    // 0.94 m, in place of the default view.
    const View face = {.turn = 35,
                       .above = 0,
                       .middle = Girl().Measures().head,
                       .height = 0.44f,
                       .wearer = Once([] { return Naked(Person::Girl); })};
    // The pair is both the item's number and the choice between hearts and stars in MakeEarrings.
    for (const int pair : {1, 2})
        add(
            "earrings", pair, [pair] { return MakeEarrings(pair); }, four, face);
    add(
        "glasses", 1, [] { return MakeExtra("glasses"); }, four, face);
    add(
        "necklace", 1, [] { return MakeExtra("necklace"); }, four);
    // Her hair is her own: what there is to choose is the bow in it.
    add("hair", 1, MakeHairBow, Dyes({1, 2, 3, 4, 5, 6, 7, 8}), face);
    add("bracelet", 1, [] { return MakeExtra("bracelet"); }, four, {.turn = 50, .above = 40});
    add(
        "gloves", 1,
        [] {
            return Worn(
                Person::Girl, "Gloves",
                {{Tailor(Girl()).Gloves(1.5f, true, 0.0025f), Cloth("Cloth", palette::White)}});
        },
        four);
    return items;
}

void AddGirl(Recipes& recipes) {
    AddItems(recipes, GirlItems());
}

}  // namespace models
