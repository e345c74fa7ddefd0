/*
 * Builds the bride's clothes, hair and accessories from tables of choices. A row goes to a make
 * function, which has Tailor or a shape helper form meshes on her figure and sorts them by
 * material. BrideItems walks the tables and makes one item per row. The item keeps a reference to
 * its row and builds the model only when its `make` is called, so the rows must outlive the items.
 * A row's position gives the item's number, and with it the swatch dyes of dresses and shoes, so
 * inserting or moving rows renumbers what follows.
 */
#include <fmt/format.h>

#include "Body.h"
#include "Dyes.h"
#include "Hair.h"
#include "Head.h"
#include "People.h"
#include "Shapes.h"
#include "Shoes.h"
#include "Tailor.h"
#include "Wardrobe.h"

namespace models {
namespace {

const Figure& Bride() {
    return Figure::Of(Person::Bride);
}

// A gown is a choice of each of these; neighbours differ in most of them.
struct Gown {
    const char* about;
    Neckline neckline;
    Sleeve sleeve;
    SkirtCut skirt;
    Weave weave;
    float sash;     // half its height; 0 is none
    float bow;      // length of its tails behind, below 0 none
    float hemBand;  // a band of trim this high above the hem, as a share of the skirt
    std::vector<Garland> garlands;
    // A row that names no colours, like the first, gets white cloth with pale pink trim and a pink
    // accent.
    Colour cloth = palette::White, trim = palette::PinkPale, accent = palette::Pink;
};

// Built on the first call and kept until the program ends, which the items need, as they refer to
// its rows. The first gown is also the one DressedBride wears.
const std::vector<Gown>& Gowns() {
    using namespace necklines;
    using namespace silhouettes;
    constexpr auto None = Ornament::None;
    static const std::vector<Gown> gowns = {
        {.about = "satin princess with a big bow",
         .neckline = Sweetheart,
         .sleeve = Sleeve::None,
         .skirt = {.silhouette = Princess},
         .weave = Weave::Plain,
         .sash = 0.018f,
         .bow = 1.1f,
         .hemBand = 0.06f,
         .garlands = {{Ornament::Rose, 1, 14, 14, 0.0f, 0.0f, 0.075f}}},
        {.about = "lace ball gown with fallen shoulders",
         .neckline = Straight,
         .sleeve = Sleeve::Fallen,
         .skirt = {.silhouette = Crinoline, .scallop = 0.03f},
         .weave = Weave::Lace,
         .sash = 0,
         .bow = -1,
         .hemBand = 0,
         .garlands = {{Ornament::Rose, 7, -75, 75, 0.06f, 0.06f, 0.08f},
                      {Ornament::Rose, 8, 0, 315, 0.72f, 0.72f, 0.085f}},
         .accent = Hex(0xFFB7CB)},
        {.about = "mermaid with long sleeves and a train",
         .neckline = Vee,
         .sleeve = Sleeve::Long,
         .skirt = {.silhouette = Mermaid, .train = 0.16f},
         .weave = Weave::Sparkle,
         .sash = 0.01f,
         .bow = -1,
         .hemBand = 0,
         .garlands = {{Ornament::Gem, 1, 0, 0, 0.0f, 0.0f, 0.045f}},
         .trim = palette::Sun,
         .accent = Hex(0x8FCDF2)},
        {.about = "short and dotted, to dance in",
         .neckline = Boat,
         .sleeve = Sleeve::Cap,
         .skirt = {.silhouette = Bell, .hem = 0.42f},
         .weave = Weave::Dots,
         .sash = 0.024f,
         .bow = 0.5f,
         .hemBand = 0.1f,
         .garlands = {{None}},
         .trim = palette::Pink},
        {.about = "flower meadow, short in front",
         .neckline = Halter,
         .sleeve = Sleeve::None,
         .skirt = {.silhouette = Line, .train = 0.1f, .rise = 0.34f},
         .weave = Weave::Flowers,
         .sash = 0.012f,
         .bow = -1,
         .hemBand = 0,
         .garlands = {{Ornament::Daisy, 9, -75, 75, 0.0f, 0.0f, 0.05f}},
         .trim = palette::Leaf,
         .accent = palette::Sun},
        {.about = "five ruffles with bows",
         .neckline = Sweetheart,
         .sleeve = Sleeve::Puff,
         .skirt = {.silhouette = Crinoline, .tiers = 5},
         .weave = Weave::Plain,
         .sash = 0.02f,
         .bow = 0.8f,
         .hemBand = 0,
         .garlands = {{Ornament::Bow, 4, 0, 0, 0.17f, 0.77f, 0.1f}},
         .trim = palette::Lilac,
         .accent = palette::Lilac},
        {.about = "slim satin with straps",
         .neckline = Straight,
         .sleeve = Sleeve::Strap,
         .skirt = {.silhouette = Column, .train = 0.2f},
         .weave = Weave::Satin,
         .sash = 0,
         .bow = -1,
         .hemBand = 0,
         .garlands = {{Ornament::Rose, 7, -25, 30, 0.02f, 0.5f, 0.065f}},
         .accent = palette::Peach},
        {.about = "winter queen with balloon sleeves",
         .neckline = High,
         .sleeve = Sleeve::Balloon,
         .skirt = {.silhouette = Crinoline},
         .weave = Weave::Sparkle,
         .sash = 0.016f,
         .bow = -1,
         .hemBand = 0.12f,
         .garlands = {{Ornament::Star, 14, 0, 335, 0.8f, 0.8f, 0.06f},
                      {Ornament::Star, 1, 0, 0, 0, 0, 0.06f}},
         .trim = Hex(0xBFE3FA),
         .accent = palette::Sun},
        {.about = "loose lace with bell sleeves",
         .neckline = Round,
         .sleeve = Sleeve::Bell,
         .skirt = {.silhouette = Line, .scallop = 0.025f},
         .weave = Weave::Lace,
         .sash = 0.01f,
         .bow = -1,
         .hemBand = 0.12f,
         .garlands = {{Ornament::Leaf, 9, -60, 60, 0, 0, 0.05f}},
         .trim = palette::Leaf.Mix(palette::White, 0.5f),
         .accent = palette::Leaf},
        {.about = "three wide ruffles with hearts",
         .neckline = Square,
         .sleeve = Sleeve::Short,
         .skirt = {.silhouette = Princess, .tiers = 3},
         .weave = Weave::Dots,
         .sash = 0.026f,
         .bow = 0.6f,
         .hemBand = 0,
         .garlands = {{Ornament::Heart, 9, -80, 80, 0.3f, 0.3f, 0.055f}},
         .trim = Hex(0xF2607A),
         .accent = Hex(0xF2607A)},
    };
    return gowns;
}

// Sorts the gown into three meshes, one per material: cloth, trim and accent. The lifts are
// stacked so that later layers lie outside earlier ones: cloth at 0.0105, sash at 0.0155, hem band
// at 0.0175 and garlands at 0.0185. Keep that order when changing one of them, or a layer sinks
// into the one below.
Model MakeGown(const Gown& gown) {
    constexpr float Lift = 0.0105f;
    const Tailor tailor(Bride());
    const float waist = tailor.Waist();
    // The bodice reaches a little below the waist, so that it overlaps with what starts there.
    Mesh dress = tailor.Bodice(gown.neckline, Lift, waist - 0.004f);
    dress.Add(tailor.Skirt(gown.skirt, Lift));
    dress.Add(tailor.Sleeves(gown.sleeve, Lift));
    Mesh trim;
    if (gown.sleeve == Sleeve::Strap) trim.Add(tailor.Straps(0.018f, Lift - 0.001f));
    if (gown.sash > 0) trim.Add(tailor.Sash(waist, gown.sash, Lift + 0.005f));
    // Unlike the sash, a bow is left out only below 0; a length of 0 still makes one.
    if (gown.bow >= 0) {
        // Half a turn from the front is the middle of the back, so the bow faces along negative z
        // and moves with the torso at that spot.
        const glm::vec3 back = tailor.Around(glm::pi<float>(), waist, 0.024f);
        trim.Add(tailor.Sewn(Bow(gown.bow), back, {0, 0, -1}, 0.23f, Bride().CarryTorso(back)));
    }
    // The band always ends at 0.97 of the skirt. A hemBand of 0.06 therefore runs from 0.91 to
    // 0.97. It takes the same cut as the skirt, so that it follows its shape.
    if (gown.hemBand > 0)
        trim.Add(tailor.SkirtBand(gown.skirt, 0.97f - gown.hemBand, 0.97f, Lift + 0.007f));
    Mesh accent;
    for (const Garland& garland : gown.garlands)
        accent.Add(tailor.Sewn(gown.skirt, garland, Lift + 0.008f));
    return Worn(Person::Bride, "Dress",
                {{std::move(dress), Cloth("Cloth", gown.cloth, gown.weave, true)},
                 {std::move(trim), Cloth("Trim", gown.trim)},
                 {std::move(accent), Cloth("Accent", gown.accent)}});
}

// What people wear who take a stroll through the town.
const SkirtCut StrollSkirt = {.silhouette = silhouettes::Bell, .hem = 0.5f};
// Shared by blouse and skirt, so that their trims can be stacked on one known height.
constexpr float StrollLift = 0.0105f;

// The number is ignored, as there is just one blouse; it is there because BrideItems calls every
// make function with a row.
Model MakeBlouse(int) {
    const Tailor tailor(Bride());
    // Ends 0.02 below the waist. The sash of MakeStrollSkirt reaches 0.022 below it and lies 0.006
    // further out, so it hides this edge when both are worn.
    Mesh cloth = tailor.Bodice(necklines::Round, StrollLift, tailor.Waist() - 0.02f);
    cloth.Add(tailor.Sleeves(Sleeve::Puff, StrollLift));
    Mesh trim = tailor.Edging(necklines::Round, StrollLift + 0.004f, 0.018f);
    return Worn(Person::Bride, "Top",
                {{std::move(cloth), Cloth("Cloth", palette::Sun.Mix(palette::White, 0.5f))},
                 {std::move(trim), Cloth("Trim", palette::White)}});
}

// Like MakeBlouse, this takes a row number that it has no use for. The sash belongs to the skirt
// and not to the blouse.
Model MakeStrollSkirt(int) {
    const Tailor tailor(Bride());
    Mesh trim = tailor.Sash(tailor.Waist(), 0.022f, StrollLift + 0.006f);
    trim.Add(tailor.SkirtBand(StrollSkirt, 0.84f, 0.95f, StrollLift + 0.004f));
    return Worn(
        Person::Bride, "Bottom",
        {{tailor.Skirt(StrollSkirt, StrollLift), Cloth("Cloth", palette::Sky, Weave::Dots, true)},
         {std::move(trim), Cloth("Trim", palette::Pink)}});
}

// A veil hangs from a comb with something on it.
constexpr float VeilFolds = 7;
struct Veil {
    // A height above the ground and not a length of cloth, so smaller numbers make longer veils:
    // 0.04 almost touches the floor, 1.15 is short.
    float length;  // down to which height
    Ornament kind;
    int count;
    float size;
    // With a tiara the ornaments sit closer together and rise towards the middle, and a band is
    // added under them.
    bool tiara;
    Colour accent;
    Weave weave;
};

const Veil Veils[] = {
    {0.75f, Ornament::Rose, 5, 0.075f, false, palette::Pink, Weave::Plain},
    {0.04f, Ornament::Pearl, 11, 0.03f, true, palette::White, Weave::Lace},
    {1.15f, Ornament::Bow, 1, 0.2f, false, palette::PinkPale, Weave::Dots},
    {0.4f, Ornament::Gem, 7, 0.04f, true, Hex(0x8FCDF2), Weave::Sparkle},
    {0.9f, Ornament::Daisy, 9, 0.07f, false, palette::Sun, Weave::Plain},
    {0.2f, Ornament::Leaf, 11, 0.07f, false, palette::Leaf, Weave::Lace},
    {0.6f, Ornament::Star, 7, 0.055f, true, palette::Sun, Weave::Sparkle},
    {1.0f, Ornament::Heart, 5, 0.06f, false, Hex(0xF2607A), Weave::Dots},
};

// Splits each point between four bones from top to bottom. What one step leaves over is shared out
// by the next, so the weights add up to 1 at every height. At the waist, for instance, loose and
// back are 1 and low is 0, so the chest takes it all; from the crotch down SkirtB does.
Weights CarryVeil(const glm::vec3& point) {
    const Build& b = Bride().Measures();
    Weights weights;
    // Held by the head above, by the back below, so that it trails when she turns.
    const float loose = Ease(b.head + 0.6f * b.headRadius, b.head - b.headRadius, point.y);
    const float back = Ease(b.neck, b.waist, point.y);
    const float low = Ease(b.waist, b.crotch, point.y);
    weights.Add(Bone::Head, 1 - loose);
    weights.Add(Bone::Veil, loose * (1 - back));
    weights.Add(Bone::Chest, loose * back * (1 - low));
    weights.Add(Bone::SkirtB, loose * back * low);
    return weights;
}

// Makes net and lace from one function of two shares, `at`, so that their edges meet exactly, then
// sets ornaments and perhaps a tiara on the head. The net is widest behind her and open in front.
Model MakeVeil(const Veil& veil) {
    const Build& b = Bride().Measures();
    const float r = b.headRadius;
    const glm::vec3 head(0, b.head, 0);
    // Where the comb sits, around the back of the crown.
    const auto comb = [&](float turn, float out) {
        // Before scaling, the height is the same for every turn, so all places lie on one level
        // ring, about 0.69 of the radius above the middle of the head.
        return head + glm::normalize(glm::vec3(std::sin(turn), 0.95f, std::cos(turn))) * r * out;
    };
    // `aside` and `below` lead on past the net, to where its lace ends.
    const auto at = [&](float across, float along, float aside = 0, float below = 0) {
        const float top = b.head + 1.13f * r;
        // The power crowds the rows near the top, where the net curves most: halfway along it has
        // come down only a third of the way, as 0.5 to the power of 1.6 is 0.33.
        const float y = glm::mix(top, veil.length, std::pow(along, 1.6f)) - below;
        // Below her hands it falls back, so that nobody beside her stands in it.
        const float open = glm::radians(glm::mix(118.0f, 80.0f, Ease(0.85f, 0.35f, y)));
        // An `across` of 0.5 is straight behind her; 0 and 1 are the two front edges, `open` to
        // either side of that.
        const float turn = glm::pi<float>() + (across * 2 - 1) * open;
        const float drop = (top - y) / r;
        // Around the crown and the hair, then over the back of a wide skirt.
        const float crown = std::max((y - b.head) / r / 1.14f, 0.0f);
        // A round cap above the middle of the head, a widening cone below it. The net starts at
        // 1.13 radii and the cap would close at 1.14, so the root stays above 0 and the width at
        // the top is about 0.19 radii. It must not become 0, for `aside` is divided by it.
        const float wide = 1.42f * std::sqrt(1 - crown * crown) * r + 0.24f * Ease(1.25f, 0.1f, y);
        // Folds begin below the crown and reach 2.5 percent of the width. VeilFolds has to be a
        // whole number, so that both edges lie on the crest of a fold.
        const float fold =
            1 + 0.025f * Ease(0.3f, 2, drop) * std::cos(across * glm::two_pi<float>() * VeilFolds);
        // Dividing a length along the curve by the radius gives the angle to turn further.
        const float edge = turn + aside / wide;
        Vertex vertex;
        vertex.position = glm::vec3(std::sin(edge) * wide * 1.02f * fold, y,
                                    std::cos(edge) * wide * fold - 0.12f * r);
        // The picture repeats once per fold across. Downwards it counts by real height, so its
        // pattern keeps its size on long and short veils.
        vertex.uv = {across * VeilFolds, (top - y) / TileHeight};
        vertex.ink = 0;
        return vertex;
    };
    // 34 steps for 7 folds are nearly five per fold; with more folds the net needs more steps to
    // stay round.
    Mesh cloth = Sheet(34, 16, [&](float across, float along) { return at(across, along); });
    // Lace runs down one side, along the hem and up the other.
    constexpr float Lace = 0.034f, Scallops = 0.068f;
    // An estimate of the hem's length, from 1.2 for a short veil to 2.8 for one that reaches the
    // floor. It serves only to count scallops.
    const float hem = 1.2f + 1.6f * Ease(1.25f, 0.1f, veil.length);
    Mesh lace = Sheet(34, 1, [&](float across, float along) {
        Vertex vertex = at(across, 1, 0, along * Lace);
        // Rounded, so that the hem holds whole scallops: 2.8 / 0.068 is 41.2 and becomes 41. Out
        // stops at 0.98, short of the picture's far edge.
        vertex.uv = {std::round(hem / Scallops) * across, along * 0.98f};
        return vertex;
    });
    for (const float side : {0.0f, 1.0f})
        lace.Add(Sheet(16, 1, [&](float along, float out) {
            // `side * 2 - 1` is -1 or 1, so the lace grows away from the net on both edges. At
            // `out` 0 it lies on the edge of the net itself.
            Vertex vertex = at(side, along, (side * 2 - 1) * out * Lace);
            // Multiplying by TileHeight brings back the real distance from the top, which is then
            // counted in scallops.
            vertex.uv = {vertex.uv.y * TileHeight / Scallops, out * 0.98f};
            return vertex;
        }));
    // Net and lace take their weights from the same function, so points they share move together
    // and no gap opens between them.
    lace.Carry(CarryVeil);
    cloth.Carry(CarryVeil);
    Mesh accent;
    const Tailor tailor(Bride());
    for (int i = 0; i < veil.count; ++i) {
        // Runs from -1 to 1, so five roses get -1, -0.5, 0, 0.5 and 1. A single ornament sits in
        // the middle, which also avoids a division by 0.
        const float share =
            veil.count > 1 ? static_cast<float>(i) / static_cast<float>(veil.count - 1) * 2 - 1 : 0;
        const float turn = glm::radians((veil.tiara ? 65.0f : 85.0f) * share);
        // On a tiara the middle ornament stands a tenth of a head radius higher than the outermost
        // ones.
        const float height = veil.tiara ? 0.1f * (1 - std::abs(share)) : 0;
        // At 1.27 radii the ornaments lie just outside the tiara's band, which runs at 1.25.
        const glm::vec3 place = comb(turn, veil.tiara ? 1.27f : 1.2f) + glm::vec3(0, height * r, 0);
        accent.Add(tailor.Sewn(Make(veil.kind), place, place - head - glm::vec3(0, 0.35f * r, 0),
                               veil.size, Bone::Head, static_cast<float>(i)));
    }
    Mesh trim;
    if (veil.tiara) {
        std::vector<glm::vec3> path;
        // Eleven points from -85 to 85 degrees, so the band reaches further round than its
        // ornaments, which end at 65.
        for (int i = -5; i <= 5; ++i)
            path.push_back(comb(glm::radians(17.0f * static_cast<float>(i)), 1.25f));
        TubeShape band;
        band.around = 6;
        band.along = 24;
        // From 0.006 at both ends to 0.018 in the middle, with the same thickness throughout.
        band.size = [](float t) {
            return glm::vec2(0.006f + 0.012f * std::sin(t * glm::pi<float>()), 0.005f);
        };
        band.outward = [&](const glm::vec3& place) { return place - head; };
        trim.Add(Tube(path, band).Carry([](const glm::vec3&) { return Weights(Bone::Head); }));
    }
    // Starts from ordinary cloth and changes only what a see-through material needs.
    const auto clear = [](const char* name, std::shared_ptr<const Picture> picture) {
        Material material = Cloth(name, palette::White);
        material.texture = std::move(picture);
        // Its own shadows would make hair and gown under it look dusty.
        material.shade = Hex(0xFBF3FC);
        material.inside = 1;
        material.mode = Material::Mode::Clear;
        return material;
    };
    return Worn(Person::Bride, "Veil",
                {{std::move(trim), Cloth("Trim", palette::Sun)},
                 {std::move(accent), Cloth("Accent", veil.accent)},
                 {std::move(cloth), clear("Cloth", Tulle(veil.weave))},
                 {std::move(lace), clear("Lace", LaceEdge())}});
}

struct GlovePair {
    // 0 is the shoulder, 1 the elbow and 2 the wrist. 0.55 thus starts just over halfway down the
    // upper arm, 1.6 at 60 percent of the forearm.
    float from;
    bool fingers;
    Weave weave;
    Ornament kind;
    float cuff;  // how far a ruffle stands off
};

const GlovePair GlovePairs[] = {
    {0.55f, true, Weave::Plain, Ornament::None, 0},
    {1.6f, true, Weave::Lace, Ornament::Bow, 0.012f},
    {1.1f, false, Weave::Satin, Ornament::Gem, 0},
    {1.75f, false, Weave::Dots, Ornament::Rose, 0.02f},
    {0.8f, true, Weave::Sparkle, Ornament::Star, 0},
    {1.5f, true, Weave::Plain, Ornament::Pearl, 0},
    {1.25f, true, Weave::Satin, Ornament::Heart, 0.015f},
    {0.7f, false, Weave::Lace, Ornament::None, 0},
};

// The glove itself comes from Tailor; the work here is its upper end, a cuff for each arm and
// perhaps an ornament on it. All places are worked out for the left arm and mirrored for the
// right.
Model MakeGloves(const GlovePair& pair) {
    const Tailor tailor(Bride());
    const Build& b = Bride().Measures();
    const glm::vec3 shoulder = Bride().Joint(Bone::ArmL), elbow = Bride().Joint(Bone::ForearmL),
                    wrist = Bride().Joint(Bone::HandL);
    // Taken from the forearm even where the glove starts above the elbow.
    const glm::vec3 along = glm::normalize(wrist - elbow);
    // Both halves give the elbow at 1, so there is no jump. The radius below is chosen in the same
    // way and must stay in step with this.
    const glm::vec3 start = pair.from < 1 ? glm::mix(shoulder, elbow, pair.from)
                                          : glm::mix(elbow, wrist, pair.from - 1);
    const float arm = pair.from < 1 ? glm::mix(b.armR, b.elbowR, pair.from)
                                    : glm::mix(b.elbowR, b.wristR, pair.from - 1);
    Mesh trim;
    for (const bool right : {false, true}) {
        const glm::vec3 mirror(right ? -1 : 1, 1, 1);
        const auto carry = [&](const glm::vec3& point) { return Bride().Carry(point); };
        // Square to a forearm that slopes down, and pointing up: along (0.8, -0.6, 0) gives out
        // (0.6, 0.8, 0), whose product is 0.48 - 0.48 = 0.
        const glm::vec3 out(along.y < 0 ? -along.y : along.y, along.x, 0);
        // A ruffle makes the ring both wider and thicker. It also needs the 48 steps, six for each
        // of its eight waves; a plain cuff does with 22.
        Mesh cuff = Ring(start * mirror, along * mirror, arm + 0.003f + pair.cuff * 0.7f,
                         0.0045f + pair.cuff * 0.5f, pair.cuff > 0 ? 48 : 22, 6);
        if (pair.cuff > 0) {
            // Gathered, with more cloth outside than around the arm.
            cuff.Each([&](Vertex& vertex) {
                const glm::vec3 from = vertex.position - start * mirror;
                // What is left of the way from the middle of the ring once its part along the arm
                // is taken off, so the waves push straight outwards or inwards.
                const glm::vec3 away = from - along * mirror * glm::dot(from, along * mirror);
                // The eight must be a whole number, or the ruffle would break where the angle
                // jumps from pi to -pi.
                const float wave = std::cos(8 * std::atan2(away.z, glm::dot(away, out * mirror)));
                // The wave fades to nothing at the arm's own radius, so the inside of the ruffle
                // keeps its fit.
                vertex.position +=
                    away * (0.12f * wave * Ease(arm, arm + 0.02f, glm::length(away)));
            });
            cuff.Smooth();
        }
        trim.Add(cuff.Carry(carry));
        // The cuff has been added already, so this leaves out only the ornament.
        if (pair.kind == Ornament::None) continue;
        // Without a ruffle a tight sleeve fits over it.
        const bool flat = pair.cuff <= 0;
        const glm::vec3 place =
            (start + out * (arm + (flat ? 0.007f : 0.009f + pair.cuff))) * mirror;
        Mesh ornament = Make(pair.kind);
        // Pressed to 9 percent of its depth before Sewn turns it to face outwards; afterwards z
        // would no longer be its depth.
        if (flat) ornament.Move(glm::scale(glm::mat4(1), {1, 1, 0.09f}));
        trim.Add(tailor.Sewn(ornament, place, out * mirror, flat ? 0.03f : 0.042f,
                             Bride().Carry(place)));
    }
    return Worn(Person::Bride, "Gloves",
                {{tailor.Gloves(pair.from, pair.fingers, 0.001f),
                  Cloth("Cloth", palette::White, pair.weave)},
                 {std::move(trim), Cloth("Trim", palette::PinkPale)}});
}

// A necklace with its earrings.
struct Jewels {
    Ornament bead, pendant;
    int count;
    float size, pendantSize;
    float drop;  // how far it hangs in front, in degrees
    Colour beads, pendants;
};

const Jewels JewelSets[] = {
    {Ornament::Pearl, Ornament::Pearl, 24, 0.017f, 0.034f, 0, palette::White, palette::White},
    {Ornament::Gem, Ornament::Heart, 35, 0.015f, 0.06f, 14, palette::Sun, Hex(0xF2607A)},
    {Ornament::Daisy, Ornament::Daisy, 14, 0.038f, 0.055f, 4, palette::PinkPale, palette::Pink},
    {Ornament::Gem, Ornament::Gem, 23, 0.022f, 0.048f, 10, Hex(0x8FCDF2), Hex(0x6FB4F5)},
    {Ornament::Pearl, Ornament::Star, 41, 0.012f, 0.06f, 16, palette::Sun, palette::Sun},
    {Ornament::Leaf, Ornament::Rose, 20, 0.034f, 0.06f, 6, palette::Leaf, palette::Pink},
    {Ornament::Heart, Ornament::Heart, 13, 0.026f, 0.05f, 8, palette::Lilac, palette::Lilac},
    {Ornament::Star, Ornament::Gem, 11, 0.028f, 0.05f, 12, palette::Lilac, palette::Sun},
};

// Beads go around the neck in even steps with a pendant in front, and each ear gets one bead and a
// smaller pendant. The necklace takes its weights from where it lies, the earrings follow the head
// alone.
Model MakeJewels(const Jewels& jewels) {
    const Tailor tailor(Bride());
    const Build& b = Bride().Measures();
    Mesh beads, pendants;
    const auto place = [&](float turn) {
        // 1 in front, 0.5 at the sides and 0 behind. Squared, it lets the drop gather in front:
        // with a drop of 14 the angle is 72 degrees behind, 67 at the sides and 55 in front.
        const float front = 0.5f + 0.5f * std::cos(turn);
        // On the cloth of a high neckline, too.
        return tailor.Wrapped(turn, glm::radians(72 - jewels.drop * front * front - 3 * front),
                              0.012f);
    };
    for (int i = 0; i < jewels.count; ++i) {
        // The half step leaves the very front free for the pendant, whatever the count: 24 beads
        // start 7.5 degrees to either side of it.
        const float turn = glm::two_pi<float>() * (static_cast<float>(i) + 0.5f) /
                           static_cast<float>(jewels.count);
        const glm::vec3 at = place(turn);
        beads.Add(tailor.Sewn(Make(jewels.bead), at, at - glm::vec3(0, b.chest, 0), jewels.size,
                              Bride().Carry(at)));
    }
    // Lowered by about a third of its size, so that it hangs from the necklace, and brought
    // forward to lie before the beads.
    const glm::vec3 front = place(0) + glm::vec3(0, -0.35f * jewels.pendantSize, 0.006f);
    pendants.Add(tailor.Sewn(Make(jewels.pendant), front, {0, 0.3f, 1}, jewels.pendantSize,
                             Bride().Carry(front)));
    for (const float side : {-1.0f, 1.0f}) {
        const glm::vec3 ear =
            glm::vec3(0, b.head, 0) + glm::vec3(side * 1.0f, -0.4f, -0.02f) * b.headRadius;
        // Tiny beads are enlarged at the ear: the pearls of 0.012 become 0.014 there.
        beads.Add(tailor.Sewn(Make(jewels.bead), ear, {side * 0.5f, 0, 1},
                              std::max(jewels.size, 0.014f), Bone::Head));
        pendants.Add(tailor.Sewn(Make(jewels.pendant), ear + glm::vec3(0, -0.03f, 0),
                                 {side * 0.5f, 0, 1}, 0.75f * jewels.pendantSize, Bone::Head));
    }
    return Worn(Person::Bride, "Jewelry",
                {{std::move(beads), Cloth("Cloth", jewels.beads)},
                 {std::move(pendants), Cloth("Trim", jewels.pendants)}});
}

// Held in the right hand: the stems run through the fist, the flowers look towards the thumb.
struct Bouquet {
    Ornament kind;
    // Counts the flower in the middle as the first ring. Two rings make 1 + 5 = 6 flowers, three
    // make 1 + 5 + 10 = 16.
    int rings;
    float size;
    // One flower for each full 0.035, so 0.2 gives five and 0.1 gives two.
    float trail;  // flowers that hang down
    Colour main, second;
};

const Bouquet Bouquets[] = {
    {Ornament::Rose, 2, 0.1f, 0, palette::Pink, palette::White},
    {Ornament::Daisy, 3, 0.075f, 0, palette::White, palette::Sun},
    {Ornament::Rose, 2, 0.09f, 0.2f, palette::White, palette::Lilac},
    {Ornament::Heart, 3, 0.08f, 0, Hex(0xF2607A), palette::PinkPale},
    {Ornament::Daisy, 2, 0.1f, 0.14f, Hex(0x8FCDF2), palette::White},
    {Ornament::Rose, 2, 0.095f, 0.1f, palette::Peach, palette::Sun},
};

// Built around the origin, with the stems along z, and not on the figure: the pieces get no bones
// and the model names no figure. Hence it doesn't go through Worn as the clothes do.
Model MakeBouquet(const Bouquet& bouquet) {
    Mesh first, second, green, ribbon;
    const Tailor tailor(Bride());
    int index = 0;
    const auto add = [&](const glm::vec3& place, const glm::vec3& away) {
        // The number turns each flower a little differently, and is counted up only in the next
        // line.
        Mesh flower = tailor.Sewn(Make(bouquet.kind), place, away, bouquet.size, {},
                                  static_cast<float>(index) * 0.7f);
        (index++ % 3 == 1 ? second : first).Add(flower);
    };
    const glm::vec3 middle(0, 0, 0.09f);
    add(middle + glm::vec3(0, 0, 0.055f), {0, 0.01f, 1});
    for (int ring = 1; ring < bouquet.rings; ++ring) {
        const int count = ring * 5;
        for (int i = 0; i < count; ++i) {
            const float angle =
                glm::two_pi<float>() * static_cast<float>(i) / static_cast<float>(count);
            // In radians, and one full step per ring: three rings lean by 0.62 and 1.24, while a
            // lone outer ring leans by 0.95 to fill the same dome.
            const float tilt = (bouquet.rings > 2 ? 0.62f : 0.95f) * static_cast<float>(ring);
            const glm::vec3 way(std::cos(angle) * std::sin(tilt), std::sin(angle) * std::sin(tilt),
                                std::cos(tilt));
            add(middle + way * 0.06f, way);
        }
    }
    for (int i = 0; i < static_cast<int>(bouquet.trail / 0.035f); ++i) {
        const float down = 0.035f * static_cast<float>(i + 1);
        // Hanging flowers alternate between the two sides.
        const float side = i % 2 ? 1.0f : -1.0f;
        // Backwards, too: she holds it upright, and they hang.
        add(middle + glm::vec3(side * 0.018f, -0.055f - 0.6f * down, 0.02f - 0.8f * down),
            {side, -0.8f, 0.5f});
    }
    for (int i = 0; i < 7; ++i) {
        const float angle = glm::two_pi<float>() * static_cast<float>(i) / 7;
        // Slightly back towards the stems, so that the seven leaves form a collar under the
        // flowers.
        const glm::vec3 way(std::cos(angle), std::sin(angle), -0.1f);
        green.Add(tailor.Sewn(Leaf(), middle + way * 0.066f, glm::vec3(0, 0.05f, 1) + way * 0.3f,
                              0.085f, {}, angle));
    }
    TubeShape stems;
    // Narrowest, at 0.012, about a third of the way up, and spreading towards both ends.
    stems.size = [](float t) { return glm::vec2(0.012f + 0.012f * std::abs(t - 0.35f)); };
    stems.outward = [](const glm::vec3&) { return glm::vec3(0, 1, 0); };
    green.Add(Tube({{0, 0, -0.07f}, {0, 0, 0.01f}, {0, 0, 0.09f}}, stems));
    ribbon.Add(tailor.Sewn(Bow(1.1f), {0, -0.012f, 0.045f}, {0, -1, 0.02f}, 0.09f, {}));
    ribbon.Add(Ring({0, 0, 0.04f}, {0, 0, 1}, 0.014f, 0.006f, 14));
    return {nullptr,
            {{"Bouquet",
              {{std::move(first), Cloth("Cloth", bouquet.main)},
               {std::move(second), Cloth("Accent", bouquet.second)},
               {std::move(green), Cloth("Leaf", palette::Leaf)},
               {std::move(ribbon), Cloth("Trim", palette::PinkPale)}}}},
            {}};
}

// Both hands side by side before the chest, to show gloves.
Stance HandsUp() {
    Stance stance;
    stance.left = {-0.12f, 0.1f, 0.62f};
    // One set of numbers serves both arms, so change them together to keep the pose even.
    stance.right = stance.left;
    stance.leftElbow = stance.rightElbow = {0.15f, -1, 0.2f};
    stance.leftPalm = stance.rightPalm = {-90, 0, 0};
    stance.leftFist = stance.rightFist = 0;
    return stance;
}

struct ShoePair {
    Footwear kind;
    Ornament ornament;
    Colour colour, trim;
};

const ShoePair ShoePairs[] = {
    {Footwear::Pumps, Ornament::Bow, palette::White, palette::Pink},
    {Footwear::Flats, Ornament::Heart, palette::PinkPale, Hex(0xF2607A)},
    {Footwear::Boots, Ornament::None, palette::White, palette::Sun},
    {Footwear::Straps, Ornament::Rose, palette::Lilac, palette::White},
    {Footwear::Trainers, Ornament::Star, palette::White, Hex(0x8FCDF2)},
    {Footwear::Sandals, Ornament::Daisy, palette::Sun, palette::Peach},
    {Footwear::Pumps, Ornament::Gem, Hex(0x8FCDF2), palette::Sun},
    {Footwear::Flats, Ornament::Bow, palette::Peach, palette::White},
};

}  // namespace

// Used as the wearer in the pictures of veils. The first gown's parts are added to the naked
// model, which keeps its own figure.
Model DressedBride(int hairStyle) {
    Model model = Naked(Person::Bride);
    model.parts.push_back(
        {"Hair", {{Hair(Bride(), BrideHair(hairStyle)), HairMaterial(Hex(0xB8743F))}}});
    // The loop keeps the whole temporary gown alive until it ends, so its parts can be moved out.
    for (Part& part : MakeGown(Gowns().front()).parts) model.parts.push_back(std::move(part));
    return model;
}

std::vector<Item> BrideItems() {
    std::vector<Item> items;
    // Makes one item per row. `look` is a template that every item copies before its own fields
    // are set, so scene, category, number, make and dyes given in it would be overwritten.
    const auto add = [&](const char* category, const auto& rows, const auto& make, const auto& dyes,
                         Item look) {
        int number = 0;
        for (const auto& row : rows) {
            Item item = look;
            item.scene = "bridge";
            item.category = category;
            item.number = ++number;
            // The row is held by reference and the function by copy. Rows must therefore be
            // static, as the tables and the small arrays below are; a local array would be gone
            // when the item is made.
            item.make = [&row, make] { return make(row); };
            item.dyes = dyes(number);
            items.push_back(std::move(item));
        }
    };
    const auto one = [](int) { return std::vector<Dye>(1); };
    // Swatches can't name the colours of these, so every list offers the same four. A category gets
    // a fifth when its list has one more family of Dyes.h, and DressCategories::GetColorCount
    // says 5.
    const auto four = [](int) { return Dyes({6, 2, 5}); };
    add("dress", Gowns(), MakeGown, [](int number) { return SwatchDyes("dress", number, 4); }, {});
    // A list with one row, for categories that have just one item.
    static const int single[] = {1};
    add("top", single, MakeBlouse, one, {.icon = false});
    add("bottom", single, MakeStrollSkirt, one, {.icon = false});
    // One wearer for all veils, handed over as a function, so that she need not be built here.
    const auto head = Once([] { return DressedBride(2); });
    add("veil", Veils, MakeVeil, four,
        {.view = {.turn = 38,
                  .above = 6,
                  .middle = Bride().Measures().head - 0.04f,
                  .height = 0.66f,
                  .wearer = head}});
    // Gloves are shown on bare hands, without the rest of her.
    const auto hands = Once([] {
        return Model{&Bride(),
                     {{"Hands", {{HandSkin(Bride(), 0, 2, 900), Skin("Skin", Looks().skin)}}}},
                     {}};
    });
    add("gloves", GlovePairs, MakeGloves, four,
        {.view = {.turn = 0, .above = 0, .wearer = hands, .stance = HandsUp(), .posed = true}});
    add("jewelry", JewelSets, MakeJewels, one,
        {.view = {.turn = 0, .above = 16, .arrange = [](Vertex& vertex) {
                      // Earrings come close to their necklace.
                      if (std::abs(vertex.position.x) < 0.12f) return;
                      // Moves both sides inwards: 0.15 becomes 0.03 and -0.15 becomes -0.03. The
                      // test above looks at single vertices, so an earring has to lie wholly
                      // beyond 0.12 or it would be torn apart.
                      vertex.position.x -= std::copysign(0.12f, vertex.position.x);
                      vertex.position.y -= 0.06f;
                  }}});
    add("bouquets", Bouquets, MakeBouquet, one, {.view = {.turn = 16, .above = 2}});
    add(
        "shoes", ShoePairs,
        [](const ShoePair& pair) {
            return Worn(Person::Bride, "Shoes",
                        Shoes(Bride(), pair.kind, pair.colour, pair.trim, Make(pair.ornament)));
        },
        [](int number) { return SwatchDyes("shoes", number, 3); },
        {.view = {.turn = 35, .above = 25}});
    // The values are passed to BrideHair as styles and match the item numbers, which also count
    // from 1.
    static const int styles[] = {1, 2, 3, 4, 5, 6};
    add(
        "hair", styles,
        [](int style) {
            Mesh hair = Hair(Bride(), BrideHair(style));
            // Only the first style gets this further step.
            if (style == 1) hair = WithTousled(Bride(), std::move(hair));
            return Worn(Person::Bride, "Hair", {{std::move(hair), HairMaterial(Hex(0xB8743F))}});
        },
        [](int) { return HairDyes(9); }, {.icon = false});
    return items;
}

void AddBride(Recipes& recipes) {
    AddItems(recipes, BrideItems());
}

}  // namespace models
