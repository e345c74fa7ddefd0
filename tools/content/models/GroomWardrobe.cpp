/*
 * Describes what the groom can wear as tables of rows and turns each row into an Item that builds
 * its model on demand. GroomItems pairs every table with a builder, its dyes and a view, and
 * numbers the rows from 1 in table order. AddGroom hands those items to the recipes, together with
 * the picture of a bald, dressed groom that lies behind the hair. Hair, body and that picture
 * share the view from Portrait, so that they line up.
 */
#include "Dyes.h"
#include "Hair.h"
#include "People.h"
#include "Shapes.h"
#include "Shoes.h"
#include "Suit.h"
#include "Tailor.h"
#include "Wardrobe.h"

namespace models {
namespace {

const Figure& Groom() {
    return Figure::Of(Person::Groom);
}

// The place in the table is the item's number: the first row is body 1, though it uses
// palette::Skins[1]. Guests name items by these numbers, so a row put in the middle would give
// some of them another skin. BaldHead takes the first row too.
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

// Fields that a row leaves out keep the defaults of SuitCut. The first suit is also worn in the
// pictures of bodies and behind the hair, so a change to it shows there as well.
const SuitCut Suits[] = {
    // A dinner jacket.
    {.hem = 0.2f,
     .jacket = Hex(0x5B6BA8),
     .trousers = Hex(0x5B6BA8),
     .trim = Hex(0x3E4A80),
     .tieColour = palette::Pink},
    // A tailcoat.
    {.hem = 0.03f,
     .tails = 0.42f,
     .vest = true,
     .buttons = 0,
     .jacket = Hex(0x8E86A6),
     .trousers = Hex(0x6D668A),
     .trim = Hex(0x6D668A),
     .vestColour = Hex(0xFFC7DA),
     .tieColour = palette::White},
    // A waistcoat over rolled sleeves.
    {.hem = 0,
     .vest = true,
     .buttons = 4,
     .tie = Tie::Bow,
     .jacket = Hex(0x8FCDF2),
     .trousers = Hex(0x7A8CC0),
     .trim = Hex(0xFFF8F2),
     .vestColour = Hex(0xFFB38A),
     .tieColour = Hex(0x7A8CC0)},
    // A prince.
    {.hem = 0.2f,
     .buttonedUp = true,
     .lapels = false,
     .buttons = 4,
     .tie = Tie::None,
     .jacket = Hex(0xFFF8F2),
     .trousers = Hex(0x6E86C8),
     .trim = Hex(0xFFD765)},
    // Pinstripes in three pieces.
    {.hem = 0.21f,
     .vest = true,
     .buttons = 1,
     .weave = Weave::Pinstripe,
     .tie = Tie::Long,
     .jacket = Hex(0xB98AA8),
     .trousers = Hex(0xB98AA8),
     .trim = Hex(0xFFF8F2),
     .vestColour = Hex(0xFFF8F2),
     .tieColour = Hex(0xE85A92)},
    // For the summer.
    {.hem = 0.19f,
     .buttons = 2,
     .weave = Weave::Check,
     .tie = Tie::Long,
     .jacket = Hex(0xF3DCC4),
     .trousers = Hex(0x8FB4DE),
     .trim = Hex(0x8FD6A3),
     .tieColour = Hex(0x8FB4DE)},
};

Model MakeSuit(const SuitCut& cut) {
    return {&Groom(), Suit(Groom(), cut), {}};
}

struct TieChoice {
    Tie kind;
    float width;
    Weave weave;
    Colour colour;
    Ornament pin;
    Colour pinColour;  // or that of a bow's knot, without a pin
};

const TieChoice Ties[] = {
    // Another one than comes with the first suit, on which it is tried first.
    {Tie::Bow, 1.15f, Weave::Plain, palette::Sky, Ornament::None, Hex(0x6FB4F5)},
    {Tie::Long, 1, Weave::Satin, palette::Lilac, Ornament::None, {}},
    {Tie::Bow, 1.3f, Weave::Dots, palette::White, Ornament::None, palette::Pink},
    {Tie::Cravat, 1, Weave::Plain, palette::PinkPale, Ornament::Gem, palette::Sky},
    {Tie::Long, 1.1f, Weave::Check, palette::Sun, Ornament::None, {}},
    {Tie::Bow, 1.1f, Weave::Plain, palette::Leaf, Ornament::Daisy, palette::White},
    {Tie::Long, 0.65f, Weave::Plain, Hex(0xF2607A), Ornament::Heart, palette::White},
    {Tie::Cravat, 1.2f, Weave::Flowers, palette::White, Ornament::Star, palette::Sun},
};

Model MakeTie(const TieChoice& tie) {
    // Holds the ornament, or else the knot of a bow, or nothing. The first tie gets a knot in its
    // pinColour, the sixth a daisy in place of the knot, and the second, a long tie without a pin,
    // leaves this mesh empty.
    Mesh pin;
    if (tie.pin != Ornament::None) {
        const glm::vec3 place = TiePin(Groom(), tie.kind);
        pin = Tailor(Groom()).Sewn(Make(tie.pin), place, {0, 0, 1}, 0.034f,
                                   Groom().CarryTorso(place));
    } else if (tie.kind == Tie::Bow) {
        pin = BowKnot(Groom(), tie.width);
    }
    Mesh cloth = TieMesh(Groom(), tie.kind, tie.width);
    // Its pattern lies on it as it is seen from the front.
    cloth.Each([](Vertex& vertex) {
        // Depth is ignored, so the pattern runs straight over folds. It repeats every 0.045 across
        // and 0.18 down: x = 0.09 gives u = 2. The minus makes v grow downwards.
        vertex.uv = {vertex.position.x / 0.045f, -vertex.position.y / 0.18f};
    });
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

// One face for BaldHead and for every body, so that a hairdo meets the same head in either
// picture.
constexpr Face Features = {.jaw = 1.1f,
                           .length = 1.1f,
                           .nose = 1.3f,
                           .noseWidth = 1.25f,
                           .eyeWidth = 0.92f,
                           .eyeHeight = 0.82f};

Model BaldHead() {
    return Naked(Groom(), Skins[0], Features);
}

Model Hairdo(int style) {
    return Worn(Person::Groom, "Hair",
                {{Hair(Groom(), GroomHair(style)), HairMaterial(Hex(0x7A4A2E))}});
}

// Trousers take up most of a suit and tell the least: in its picture they are short.
void ShortenLegs(Vertex& vertex) {
    const float fork = Groom().Measures().crotch;
    // Keeps 45% of the distance below the fork: with the fork at 0.8, a sole at 0 rises to 0.44.
    // At the fork itself nothing moves, so no step shows in the cloth.
    if (vertex.position.y < fork) vertex.position.y = fork - 0.45f * (fork - vertex.position.y);
}

// The game shows hair over the picture of a bald head, so both are taken from the same place.
View Portrait() {
    return {.turn = 12, .above = 4, .middle = Groom().Measures().head + 0.02f, .height = 0.56f};
}

}  // namespace

std::vector<Item> GroomItems() {
    std::vector<Item> items;
    const auto add = [&](const char* category, const auto& rows, const auto& make, const auto& dyes,
                         const View& view) {
        int number = 0;
        // The items keep a reference to their row and use it only when they are made, so each
        // table must outlive them. The fields are filled in order, which is why dyes() already
        // gets the raised number.
        for (const auto& row : rows)
            items.push_back({.scene = "bridegroom",
                             .category = category,
                             .number = ++number,
                             .make = [&row, make] { return make(row); },
                             .dyes = dyes(number),
                             .view = view});
    };
    // A single dye that names no material: the item comes in one version, in the colours of its
    // row.
    const auto one = [](int) { return std::vector<Dye>(1); };
    const auto suit = [](std::uint32_t cloth, std::uint32_t trousers, std::uint32_t trim) {
        return Dye{{"Cloth", Hex(cloth)}, {"Trousers", Hex(trousers)}, {"Trim", Hex(trim)}};
    };
    View hair = Portrait(), body = Portrait();
    // Hair is fitted to a bald wearer who stays out of the picture, because the game lays the hair
    // over a picture of that head.
    hair.wearer = Once(BaldHead);
    hair.wearerShown = false;
    body.wearer = Once([] {
        Model model = MakeSuit(Suits[0]);
        // The temporary model lives until the loop ends because parts is its direct member; a call
        // that returned a reference to them would not keep it alive.
        for (Part& part : Hairdo(1).parts) model.parts.push_back(std::move(part));
        return model;
    });
    // Static because the items refer to these numbers after this function has returned.
    static const int styles[] = {1, 2, 3, 4, 5, 6, 7};
    add(
        "hair", styles, Hairdo, [](int) { return HairDyes(9); }, hair);
    add(
        "body", Skins, [](const Looks& looks) { return Naked(Groom(), looks, Features); }, one,
        body);
    add("suit", Suits, MakeSuit,
        [&](int) {
            // The empty dye comes first and stands for the suit's own colours. The others name
            // cloth, trousers and trim, but neither vest nor tie.
            return std::vector{Dye(), suit(0xF7A8BE, 0xFFF8F2, 0xE85A92),
                               suit(0x9FD9C4, 0x7FBFA8, 0xFFF8F2),
                               suit(0x7C6A9E, 0x5F5080, 0xFFD765)};
        },
        {.turn = 10, .posed = true, .arrange = ShortenLegs});
    add("tie", Ties, MakeTie, one, {.turn = 0, .above = 4});
    add(
        "shoes", ShoePairs,
        [](const ShoePair& pair) {
            return Worn(Person::Groom, "Shoes", Shoes(Groom(), pair.kind, pair.colour, pair.trim));
        },
        [](int number) { return SwatchDyes("shoes", number, 3); }, {.turn = 35, .above = 25});
    return items;
}

void AddGroom(Recipes& recipes) {
    // Must show the same head from the same view as the hidden wearer of the hair items, or the
    // hair would sit beside it. The suit fills in the shoulders below.
    recipes.push_back({"UI/bridegroom/hair/DUICON_bridegroom_hair_bg.png", "",
                       [](const std::filesystem::path& target) {
                           Model model = BaldHead();
                           for (Part& part : MakeSuit(Suits[0]).parts)
                               model.parts.push_back(std::move(part));
                           Photograph(std::move(model), Portrait(), 256, 256).WriteSmall(target);
                       }});
    AddItems(recipes, GroomItems());
}

}  // namespace models
