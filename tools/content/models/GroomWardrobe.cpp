#include "Hair.h"
#include "People.h"
#include "Shapes.h"
#include "Shoes.h"
#include "Tailor.h"
#include "Wardrobes.h"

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
     Hex(0xF3DCC4), Hex(0x8FD6A3)},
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
    return Worn(Person::Groom, "Suit",
                {{std::move(cloth), Cloth("Cloth", suit.jacket, suit.weave)},
                 {std::move(trousers), Cloth("Trousers", suit.trousers, suit.weave)},
                 {std::move(trim), Cloth("Trim", suit.trim)},
                 {std::move(shirt), Cloth("Shirt", palette::White)}});
}

}  // namespace

void AddGroomItems(std::vector<Item>& items) {
    int number = 0;
    for (const Looks& looks : Skins)
        items.push_back(
            {.scene = "bridegroom", .category = "body", .number = ++number, .make = [&looks] {
                 return Naked(Groom(), looks,
                              {.jaw = 1.16f,
                               .chin = 1.04f,
                               .nose = 1.25f,
                               .eyeWidth = 0.92f,
                               .eyeHeight = 0.84f});
             }});
    for (int style = 1; style <= 7; ++style)
        items.push_back(
            {.scene = "bridegroom", .category = "hair", .number = style, .make = [style] {
                 return Worn(Person::Groom, "Hair",
                             {{Hair(Groom(), GroomHair(style)), HairMaterial(Hex(0x7A4A2E))}});
             }});
    number = 0;
    for (const Suit& suit : Suits)
        items.push_back(
            {.scene = "bridegroom", .category = "suit", .number = ++number, .make = [&suit] {
                 return MakeSuit(suit);
             }});
    const struct {
        Footwear kind;
        Colour colour, trim;
    } shoes[] = {
        {Footwear::Laced, Hex(0x7A4A3A), Hex(0x5A3430)},
        {Footwear::Flats, Hex(0x5B5F8A), Hex(0xFFD765)},
        {Footwear::Trainers, Hex(0xFFF8F2), Hex(0x8FCDF2)},
        {Footwear::Boots, Hex(0xB57A4A), Hex(0x7A4A3A)},
    };
    number = 0;
    for (const auto& pair : shoes)
        items.push_back({.scene = "bridegroom",
                         .category = "shoes",
                         .number = ++number,
                         .make =
                             [pair] {
                                 return Worn(Person::Groom, "Shoes",
                                             Shoes(Groom(), pair.kind, pair.colour, pair.trim));
                             },
                         .view = {.turn = 35, .above = 25}});
}

}  // namespace models
