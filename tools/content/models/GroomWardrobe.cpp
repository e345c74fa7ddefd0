#include "Dyes.h"
#include "Hair.h"
#include "People.h"
#include "Shapes.h"
#include "Shoes.h"
#include "Tailor.h"
#include "Wardrobe.h"

namespace models {
namespace {

const Figure& Groom() {
    return Figure::Of(Person::Groom);
}

const Looks Skins[] = {
    {.skin = palette::Skins[1],
     .iris = Hex(0x6FA86A),
     .brow = Hex(0x5E3B2A),
     .lips = Hex(0xC9705F),
     .blush = 0.45f,
     .lashes = 0.2f,
     .browSize = 1.7f},
    {.skin = palette::Skins[0],
     .iris = Hex(0x4F8FD0),
     .brow = Hex(0x7A5030),
     .lips = Hex(0xD07F72),
     .blush = 0.6f,
     .lashes = 0.2f,
     .browSize = 1.6f,
     .freckles = true},
    {.skin = palette::Skins[2],
     .iris = Hex(0x7A5134),
     .brow = Hex(0x3E2622),
     .lips = Hex(0xB0604F),
     .blush = 0.4f,
     .lashes = 0.2f,
     .browSize = 1.8f},
    {.skin = palette::Skins[3],
     .iris = Hex(0x5E3B24),
     .brow = Hex(0x2E1C1C),
     .lips = Hex(0x8C4A40),
     .blush = 0.4f,
     .lashes = 0.2f,
     .browSize = 1.8f},
};

// What a suit consists of; everything not named is left out.
struct Suit {
    const char* about;
    float hem;    // of the jacket, in metres below the waist; 0 is a suit without one
    float rise;   // how much higher the jacket ends in front
    float lapel;  // width
    Weave weave;
    bool vest;
    int buttons;
    bool shoulders;  // braid and fringe
    Colour jacket, trousers, trim;
};

const Suit Suits[] = {
    {"dinner jacket", 0.17f, 0.03f, 0.045f, Weave::Plain, false, 2, false, Hex(0x5B6BA8),
     Hex(0x5B6BA8), Hex(0x3E4A80)},
    {"tailcoat", 0.5f, 0.42f, 0.04f, Weave::Plain, true, 3, false, Hex(0x8E86A6), Hex(0x6D668A),
     Hex(0xFFC7DA)},
    {"vest and rolled sleeves", 0, 0, 0, Weave::Check, true, 4, false, Hex(0x8FCDF2), Hex(0x7A8CC0),
     Hex(0xFFB38A)},
    {"prince", 0.2f, 0.04f, 0, Weave::Plain, false, 5, true, Hex(0xFFF8F2), Hex(0x6E86C8),
     Hex(0xFFD765)},
    {"pinstripes", 0.19f, 0.04f, 0.05f, Weave::Pinstripe, true, 3, false, Hex(0xB98AA8),
     Hex(0xB98AA8), Hex(0xFFF8F2)},
    {"summer suit", 0.16f, 0.05f, 0.035f, Weave::Check, false, 2, false, Hex(0xF3DCC4),
     Hex(0x8FB4DE), Hex(0x8FD6A3)},
};

Model MakeSuit(const Suit& suit) {
    const Tailor tailor(Groom());
    const float waist = tailor.Waist();
    const Build& b = Groom().Measures();

    Mesh shirt = tailor.Bodice(necklines::High, 0.0035f, waist - 0.01f);
    shirt.Add(tailor.Collar(0.034f, 0.006f, 9));
    Mesh cloth, trim;
    if (suit.vest) trim.Add(tailor.Bodice(necklines::Vee, 0.0075f, waist - 0.05f));
    if (suit.hem > 0) {
        const Neckline neckline = suit.lapel > 0 ? necklines::Jacket : necklines::High;
        const float lift = 0.013f;
        cloth.Add(tailor.Bodice(neckline, lift, waist - 0.004f));
        cloth.Add(tailor.Skirt(
            {.silhouette = silhouettes::Coat, .hem = waist - suit.hem, .rise = suit.rise}, lift));
        cloth.Add(tailor.Sleeves(Sleeve::Long, lift));
        if (suit.lapel > 0) trim.Add(tailor.Edging(neckline, lift + 0.003f, suit.lapel, 0.45f));
    } else {
        shirt.Add(tailor.Sleeves(Sleeve::Short, 0.008f));
    }
    for (int i = 0; i < suit.buttons; ++i) {
        const float from = suit.lapel > 0 ? waist + 0.01f : b.shoulder - 0.04f;
        const float y = from - 0.055f * static_cast<float>(i);
        const glm::vec3 place = tailor.Around(0, y, suit.hem > 0 ? 0.015f : 0.01f);
        trim.Add(tailor.Sewn(Ball({0, 0, 0}, {0.5f, 0.5f, 0.3f}, 8, 5), place, {0, 0, 1}, 0.016f,
                             Groom().CarryTorso(place)));
    }
    if (suit.shoulders) {
        trim.Add(tailor.Sash(waist, 0.018f, 0.02f));
        for (const float side : {-1.0f, 1.0f}) {
            const glm::vec3 place(side * (b.shoulderX - 0.005f), b.shoulder + b.armR + 0.02f, 0);
            trim.Add(tailor.Sewn(Ball({0, 0, 0}, {0.5f, 0.6f, 0.16f}, 14, 6), place,
                                 {side * 0.35f, 1, 0}, 0.1f, Groom().Carry(place)));
        }
    }
    Mesh trousers = tailor.Trousers(0.009f, 0.012f, b.ankle - 0.035f);
    // Squares would show how the legs bend the cloth.
    const Weave legs = suit.weave == Weave::Check ? Weave::Plain : suit.weave;
    return Worn(Person::Groom, "Suit",
                {{std::move(cloth), Cloth("Cloth", suit.jacket, suit.weave)},
                 {std::move(trousers), Cloth("Trousers", suit.trousers, legs)},
                 {std::move(trim), Cloth("Trim", suit.trim)},
                 {std::move(shirt), Cloth("Shirt", palette::White)}});
}

enum class TieKind { Bow, Long, Cravat };

struct Tie {
    TieKind kind;
    float width;
    Weave weave;
    Colour colour;
    Ornament pin;
    Colour pinColour;
};

const Tie Ties[] = {
    {TieKind::Bow, 1, Weave::Plain, palette::Pink, Ornament::None, {}},
    {TieKind::Long, 1, Weave::Satin, palette::Lilac, Ornament::None, {}},
    {TieKind::Bow, 1.3f, Weave::Dots, palette::White, Ornament::None, {}},
    {TieKind::Cravat, 1, Weave::Plain, Hex(0xFFF1DC), Ornament::Gem, palette::Sky},
    {TieKind::Long, 1.1f, Weave::Check, palette::Sun, Ornament::None, {}},
    {TieKind::Bow, 1.1f, Weave::Plain, palette::Leaf, Ornament::Daisy, palette::White},
    {TieKind::Long, 0.65f, Weave::Plain, Hex(0xF2607A), Ornament::Heart, palette::White},
    {TieKind::Cravat, 1.2f, Weave::Flowers, palette::White, Ornament::Star, palette::Sun},
};

Model MakeTie(const Tie& tie) {
    const Tailor tailor(Groom());
    const Build& b = Groom().Measures();
    const float knotY = b.neck - 0.028f;
    const glm::vec3 knot = tailor.Around(0, knotY, 0.019f);
    const Weights weights = Groom().CarryTorso(knot);
    Mesh cloth, pin;
    if (tie.kind == TieKind::Bow) {
        cloth.Add(tailor.Sewn(Bow(0), knot, {0, 0.15f, 1}, 0.13f * tie.width, weights));
    } else {
        // Over the shirt and between the lapels.
        const bool cravat = tie.kind == TieKind::Cravat;
        std::vector<glm::vec3> path;
        for (int i = 0; i <= 5; ++i) {
            const float y = glm::mix(knotY, cravat ? b.chest - 0.02f : b.waist + 0.07f,
                                     static_cast<float>(i) / 5);
            path.push_back(tailor.Around(0, y, 0.0165f));
        }
        TubeShape shape;
        shape.along = 14;
        shape.size = [&](float t) {
            const float wide = cravat ? 0.03f * std::sin(0.5f + 2.3f * t) : 0.013f + 0.014f * t;
            return glm::vec2(wide * tie.width * Ease(1.02f, 0.88f, t), cravat ? 0.012f : 0.003f);
        };
        shape.outward = [](const glm::vec3&) { return glm::vec3(0, 0.1f, 1); };
        cloth.Add(
            Tube(path, shape).Carry([](const glm::vec3& p) { return Groom().CarryTorso(p); }));
        cloth.Add(
            Ball(knot, {0.017f * tie.width, 0.015f, 0.011f}, 10, 7).Carry([&](const glm::vec3&) {
                return weights;
            }));
    }
    if (tie.pin != Ornament::None) {
        const glm::vec3 place =
            tailor.Around(0, tie.kind == TieKind::Bow ? knotY : b.chest + 0.035f, 0.03f);
        pin.Add(tailor.Sewn(Make(tie.pin), place, {0, 0, 1}, 0.034f, Groom().CarryTorso(place)));
    }
    return Worn(Person::Groom, "Tie",
                {{std::move(cloth), Cloth("Cloth", tie.colour, tie.weave)},
                 {std::move(pin), Cloth("Trim", tie.pinColour)}});
}

struct ShoePair {
    Footwear kind;
    Colour colour, trim;
};

const ShoePair ShoePairs[] = {
    {Footwear::Laced, Hex(0x7A4A3A), Hex(0x5A3430)},
    {Footwear::Flats, Hex(0x5B5F8A), Hex(0xFFD765)},
    {Footwear::Trainers, Hex(0xFFF8F2), Hex(0x8FCDF2)},
    {Footwear::Boots, Hex(0xB57A4A), Hex(0x7A4A3A)},
};

constexpr Face Features = {
    .jaw = 1.16f, .chin = 1.04f, .nose = 1.25f, .eyeWidth = 0.92f, .eyeHeight = 0.84f};

Model BaldHead() {
    return Naked(Groom(), Skins[0], Features);
}

Model Hairdo(int style) {
    return Worn(Person::Groom, "Hair",
                {{Hair(Groom(), GroomHair(style)), HairMaterial(Hex(0x7A4A2E))}});
}

// The game shows hair over the picture of a bald head, so both are taken from the same place.
View Portrait() {
    return {.turn = 12, .above = 4, .middle = Groom().Measures().head + 0.02f, .height = 0.56f};
}

}  // namespace

std::vector<Item> GroomItems() {
    std::vector<Item> items;
    const auto add = [&](const char* category, const auto& rows, const auto& make,
                         std::vector<Dye> dyes, const View& view = {}) {
        int number = 0;
        for (const auto& row : rows)
            items.push_back({.scene = "bridegroom",
                             .category = category,
                             .number = ++number,
                             .make = [&row, make] { return make(row); },
                             .dyes = dyes,
                             .view = view});
    };
    const auto suit = [](std::uint32_t cloth, std::uint32_t trousers, std::uint32_t trim) {
        return Dye{{"Cloth", Hex(cloth)}, {"Trousers", Hex(trousers)}, {"Trim", Hex(trim)}};
    };
    const auto shoes = [](std::uint32_t cloth, std::uint32_t trim) {
        return Dye{{"Cloth", Hex(cloth)}, {"Trim", Hex(trim)}};
    };
    View hair = Portrait(), body = Portrait();
    hair.wearer = Once(BaldHead);
    hair.wearerShown = false;
    body.wearer = Once([] { return Hairdo(1); });
    static const int styles[] = {1, 2, 3, 4, 5, 6, 7};
    add("hair", styles, Hairdo, HairDyes(9), hair);
    add(
        "body", Skins, [](const Looks& looks) { return Naked(Groom(), looks, Features); }, {{}},
        body);
    add("suit", Suits, MakeSuit,
        {{},
         suit(0xF7A8BE, 0xFFF8F2, 0xE85A92),
         suit(0x9FD9C4, 0x7FBFA8, 0xFFF8F2),
         suit(0x7C6A9E, 0x5F5080, 0xFFD765)},
        {.turn = 10, .posed = true});
    add("tie", Ties, MakeTie, {{}}, {.turn = 0, .above = 4});
    add("shoes", ShoePairs,
        [](const ShoePair& pair) {
            return Worn(Person::Groom, "Shoes", Shoes(Groom(), pair.kind, pair.colour, pair.trim));
        },
        {{}, shoes(0x5B6BA8, 0xFFF8F2), shoes(0xE9A0B4, 0x9E4F6C), shoes(0x6FAF8E, 0xFFD765)},
        {.turn = 35, .above = 25});
    return items;
}

void AddGroom(Recipes& recipes) {
    recipes.push_back({"UI/bridegroom/hair/DUICON_bridegroom_hair_bg.png", "",
                       [](const std::filesystem::path& target) {
                           Photograph(BaldHead(), Portrait(), 256, 256).WriteSmall(target);
                       }});
    AddItems(recipes, GroomItems());
}

}  // namespace models
