/*
 * Builds scenery meshes whose colour lies wholly in their texture coordinates, so that many bodies
 * can be joined into one mesh and still need at most two materials. Painted points vertices at a
 * column of ToneCard, where a tone runs from light to shade; Card points them at a flower or leaf
 * in Cards(), shifted by OnCards to tell the two apart. Pieces takes the finished mesh, undoes
 * that shift and sorts the triangles into paste and cards. Painted replaces texture coordinates,
 * so a body has to be painted before flowers are added to it.
 */
#include "Paste.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "Shapes.h"

namespace models {
namespace {

constexpr float Circle = glm::two_pi<float>();
constexpr int PaintCount = static_cast<int>(Paint::Count);

struct Tone {
    Colour above, below;
};

// Scenery is paler than what it stands behind.
constexpr Tone Soft(const Colour& colour, float pale) {
    // The light end takes the full share of white, the shaded end only 0.62 of it and then a tenth
    // of lilac: for 0.5 that is half white above and 31 percent below.
    return {colour.Mix(palette::White, pale),
            colour.Mix(palette::White, pale * 0.62f).Mix(palette::Lilac, 0.1f)};
}

// Indexed by the number of a Paint, so the rows have to keep the order of that enum. A Paint added
// in the middle needs its row at the same position, or the later ones take a neighbour's tone.
const Tone Tones[PaintCount] = {
    {Colour::Hex(0xFFFFFF), Colour::Hex(0xEFE9FA)},
    Soft(palette::Leaf, 0.22f),
    Soft(palette::Leaf, 0.42f),
    Soft(Colour::Hex(0xC79A7C), 0.3f),
    Soft(palette::Leaf, 0.48f),
    {Colour::Hex(0xCFEBDD), Colour::Hex(0xC3E4D4)},
    {palette::White, Colour::Hex(0xF6E3EC)},
    Soft(palette::Pink, 0.2f),
    Soft(palette::Sky, 0.2f),
    Soft(palette::Lilac, 0.2f),
    Soft(palette::Sun, 0.25f),
    Soft(palette::Sky, 0.45f),
    Soft(palette::Sun, 0.1f),
    Soft(palette::Pink, 0.12f),
    {palette::White, Colour::Hex(0xF8E6F0)},
    Soft(palette::Lilac, 0.1f),
    Soft(palette::Peach, 0.15f),
    Soft(palette::Sun, 0.05f),
    Soft(palette::Sky, 0.15f),
    Soft(palette::Leaf, 0.1f),
    Soft(palette::Pink, 0.62f),
    Soft(palette::Lilac, 0.6f),
    Soft(palette::Sky, 0.6f),
    Soft(palette::Sun, 0.6f),
    Soft(palette::Leaf, 0.62f),
};

// One column of 8 pixels for each Paint. Painted aims at the middle of a column, so reading
// between pixels there doesn't pick up the tones beside it. The card is made on the first call and
// shared from then on.
std::shared_ptr<const Picture> ToneCard() {
    static const auto card = [] {
        constexpr int Wide = 8, High = 32;
        auto picture = std::make_shared<Picture>(Wide * PaintCount, High);
        for (int x = 0; x < picture->Width(); ++x)
            for (int y = 0; y < High; ++y)
                picture->At(x, y) = Rgba(Tones[x / Wide].above.Mix(
                    Tones[x / Wide].below, static_cast<float>(y) / (High - 1)));
        return picture;
    }();
    return card;
}

// ---- Flowers and leaves, which are painted ----

constexpr Paint Petals[] = {Paint::Pink,  Paint::White, Paint::Lilac,
                            Paint::Peach, Paint::Sun,   Paint::Sky};
constexpr Paint Leaves[] = {Paint::Leaf, Paint::Crown};
// The grid has room for just the six Petals and two Leaves: 4 * 2 = 8. A ninth card would fall
// below the picture, so it needs another row here.
constexpr int CardsAcross = 4, CardsAlong = 2, CardSize = 192;
// In a mesh their texture coordinates lie beyond those of the tones.
constexpr float OnCards = 2;
// How much wider a card is than what is painted on it.
constexpr float CardRoom = 1.06f;

Colour Line(const Colour& colour) {
    return colour.Mix(Colour::Hex(0x8E5C8C), 0.5f);
}

void Set(cairo_t* pen, const Colour& c, double alpha = 1) {
    cairo_set_source_rgba(pen, c.r, c.g, c.b, alpha);
}

// Light in the middle and shade along the edge, as on sugar paste that was pressed with a thumb.
void FillPasted(cairo_t* pen, const Tone& tone, double line) {
    // Clipping and stroking both use up the path, and cairo_restore doesn't bring it back, so a
    // copy is appended again before each stroke.
    cairo_path_t* shape = cairo_copy_path(pen);
    cairo_save(pen);
    Set(pen, tone.above);
    cairo_clip(pen);
    cairo_paint(pen);
    // Inside the clip only the inner half of a stroke shows, so 0.11 shades a band of 0.055. The
    // strokes overlap and darken towards the edge: one layer covers 0.3, two 0.51 and three about
    // 0.66.
    for (const double wide : {0.11, 0.08, 0.05}) {
        cairo_new_path(pen);
        cairo_append_path(pen, shape);
        Set(pen, tone.below.Mix(Line(tone.below), 0.25f), 0.3);
        cairo_set_line_width(pen, wide);
        cairo_stroke(pen);
    }
    // Ends the clip, so that the outline can lie half outside the shape.
    cairo_restore(pen);
    cairo_new_path(pen);
    cairo_append_path(pen, shape);
    Set(pen, Line(tone.above));
    cairo_set_line_width(pen, line);
    cairo_stroke(pen);
    cairo_path_destroy(shape);
}

// Each is drawn in a square from -0.5 to 0.5.
void DrawFlower(cairo_t* pen, Paint paint) {
    const Tone& tone = Tones[static_cast<int>(paint)];
    constexpr int Count = 5;
    for (int i = 0; i < Count; ++i) {
        cairo_save(pen);
        cairo_rotate(pen, Circle * i / Count);
        cairo_save(pen);
        cairo_translate(pen, 0, -0.275);
        cairo_scale(pen, 0.185, 0.205);
        cairo_arc(pen, 0, 0, 1, 0, Circle);
        // The path has already become an ellipse and stays one. Taking the scale back here keeps
        // it from stretching the lines of FillPasted as well.
        cairo_restore(pen);
        FillPasted(pen, tone, 0.016);
        // A fold runs from the heart into each petal.
        cairo_move_to(pen, 0, -0.1);
        cairo_line_to(pen, 0, -0.25);
        Set(pen, tone.below.Mix(Line(tone.below), 0.35f), 0.7);
        cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
        cairo_set_line_width(pen, 0.022);
        cairo_stroke(pen);
        cairo_restore(pen);
    }
    // Petals of Sun get another heart, which would not stand out in its own tone. The heart comes
    // last because its radius of 0.125 hides the inner ends of the petals, at 0.07, and of the
    // folds, at 0.1.
    const Paint heart = paint == Paint::Sun ? Paint::Peach : Paint::Sun;
    cairo_arc(pen, 0, 0, 0.125, 0, Circle);
    FillPasted(pen, Tones[static_cast<int>(heart)], 0.016);
    cairo_arc(pen, -0.03, -0.035, 0.035, 0, Circle);
    Set(pen, palette::White, 0.75);
    cairo_fill(pen);
}

void DrawLeaf(cairo_t* pen, Paint paint) {
    const Tone& tone = Tones[static_cast<int>(paint)];
    cairo_move_to(pen, -0.48, 0);
    // Control points at 0.27 bulge the curve to three quarters of that, about 0.2, which fits the
    // 0.24 that FlatLeaf cuts out.
    cairo_curve_to(pen, -0.3, -0.27, 0.2, -0.27, 0.48, 0);
    cairo_curve_to(pen, 0.2, 0.27, -0.3, 0.27, -0.48, 0);
    cairo_close_path(pen);
    FillPasted(pen, tone, 0.018);
    cairo_move_to(pen, -0.4, 0);
    cairo_line_to(pen, 0.28, 0);
    Set(pen, tone.below.Mix(Line(tone.below), 0.35f), 0.8);
    cairo_set_line_width(pen, 0.02);
    cairo_stroke(pen);
}

std::shared_ptr<const Picture> Cards() {
    static const auto cards = [] {
        auto picture =
            Picture::Drawn(CardsAcross * CardSize, CardsAlong * CardSize, [](cairo_t* pen) {
                int card = 0;
                // The unit of Drawn is the picture's width, so a quarter of it is one card both
                // across and down. The translation then counts in cards: number 6 is centred on
                // (2.5, 1.5). The last scale leaves a margin around what is painted.
                const auto draw = [&](Paint paint, void (*one)(cairo_t*, Paint)) {
                    cairo_save(pen);
                    cairo_scale(pen, 1.0 / CardsAcross, 1.0 / CardsAcross);
                    cairo_translate(pen, card % CardsAcross + 0.5, card / CardsAcross + 0.5);
                    cairo_scale(pen, 1 / CardRoom, 1 / CardRoom);
                    one(pen, paint);
                    cairo_restore(pen);
                    ++card;
                };
                for (const Paint paint : Petals) draw(paint, DrawFlower);
                for (const Paint paint : Leaves) draw(paint, DrawLeaf);
            });
        // What is clear has a colour too, which its neighbours take on.
        for (int y = 0; y < picture->Height(); ++y)
            for (int x = 0; x < picture->Width(); ++x)
                if (picture->At(x, y).a <= 0)
                    picture->At(x, y) = glm::vec4(glm::vec3(Rgba(Line(palette::White))), 0);
        return picture;
    }();
    return cards;
}

// A part of a card, arched a little, with a few corners around its middle.
Mesh Card(int card, const glm::vec2& size, int corners, float arch) {
    Mesh mesh;
    const auto add = [&](const glm::vec2& at, float high) {
        Vertex vertex;
        vertex.position = glm::vec3(at, high);
        vertex.normal = glm::normalize(glm::vec3(at * 1.1f, 1));
        const glm::vec2 place(static_cast<float>(card % CardsAcross) + 0.5f,
                              static_cast<float>(card / CardsAcross) + 0.5f);
        // Rows of the picture count downwards, hence the minus. Dividing by CardRoom follows the
        // margin in Cards(): 0.5 becomes 0.47, about 5 pixels inside the card's edge, which keeps
        // the neighbouring card out.
        vertex.uv =
            (place + glm::vec2(at.x, -at.y) / CardRoom) / glm::vec2(CardsAcross, CardsAlong);
        vertex.uv.x += OnCards;
        mesh.vertices.push_back(vertex);
    };
    add(glm::vec2(0), arch);
    const float part = Circle / static_cast<float>(corners);
    for (int i = 0; i < corners; ++i) {
        const float angle = part * (static_cast<float>(i) + 0.5f);
        // Half a step and the division lay the sides, not the corners, against the ellipse of
        // `size`, so that what is painted inside it isn't cut. Four corners give the whole
        // rectangle, since cos 45° / cos 45° = 1.
        add(size * glm::vec2(std::cos(angle), std::sin(angle)) / std::cos(part / 2), 0);
        const auto own = static_cast<std::uint32_t>(i) + 1;
        // Vertex 0 is the middle and the rim starts at 1. The remainder closes the fan: of 4
        // corners, the last joins 4 % 4 + 1 = 1.
        mesh.AddTriangle(0, own, own % static_cast<std::uint32_t>(corners) + 1);
    }
    return mesh.FaceNormals();
}

// Has to follow the order in which Cards() draws: the petals, then Leaf as 6 and Crown as 7. A
// paint in neither list gets the card of Crown.
int CardOf(Paint paint) {
    const auto petals = std::find(std::begin(Petals), std::end(Petals), paint);
    if (petals != std::end(Petals)) return static_cast<int>(petals - std::begin(Petals));
    return static_cast<int>(std::size(Petals)) + (paint == Paint::Leaf ? 0 : 1);
}

}  // namespace

Material Paste(const char* name) {
    Material material;
    material.name = name;
    material.texture = ToneCard();
    material.clamped = true;
    material.shader = "Toon/Scenery";
    return material;
}

std::vector<Piece> Pieces(const Mesh& mesh, const char* name) {
    Mesh solid, cards;
    // The new index of each old vertex, counted within the part it went to.
    std::vector<std::uint32_t> places;
    for (Vertex vertex : mesh.vertices) {
        const bool isOnCard = vertex.uv.x >= OnCards;
        if (isOnCard) vertex.uv.x -= OnCards;
        Mesh& part = isOnCard ? cards : solid;
        places.push_back(static_cast<std::uint32_t>(part.vertices.size()));
        part.vertices.push_back(vertex);
    }
    for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
        // The first corner decides for the whole triangle, so its corners have to be all paste or
        // all card. Otherwise `places` would lead to vertices of the other part.
        const std::uint32_t* corners = &mesh.triangles[i];
        (mesh.vertices[corners[0]].uv.x >= OnCards ? cards : solid)
            .AddTriangle(places[corners[0]], places[corners[1]], places[corners[2]]);
    }
    std::vector<Piece> pieces;
    if (!solid.vertices.empty()) pieces.push_back({std::move(solid), Paste(name)});
    if (!cards.vertices.empty()) {
        Material flowers = Paste("Flowers");
        flowers.texture = Cards();
        flowers.mode = Material::Mode::Cutout;
        flowers.shader = "Toon/Flower";
        pieces.push_back({std::move(cards), flowers});
    }
    return pieces;
}

Mesh Painted(Mesh mesh, Paint paint) {
    // Heights are those of the mesh as it is handed in, so a body that should have its own light
    // and shade is painted before it is turned or joined to others.
    float low = 1e9f, high = -1e9f;
    for (const Vertex& vertex : mesh.vertices) {
        low = std::min(low, vertex.position.y);
        high = std::max(high, vertex.position.y);
    }
    return mesh.Each([&](Vertex& vertex) {
        // Trunk, number 3 of 25, gets 3.5 / 25 = 0.14, the middle of pixels 24 to 31. Downwards it
        // runs from 0.03 to 0.97, and the 0.001 keeps a flat mesh from dividing by zero: all of it
        // takes the light end.
        vertex.uv = {(static_cast<float>(paint) + 0.5f) / PaintCount,
                     0.03f + 0.94f * (high - vertex.position.y) / std::max(high - low, 0.001f)};
    });
}

float Chance(int seed) {
    const double value = std::sin(seed * 12.9898 + 4.1) * 43758.5453;
    // Floor, unlike cutting off the decimals, also brings negative values into range: -0.3 becomes
    // 0.7.
    return static_cast<float>(value - std::floor(value));
}

Mesh Block(const glm::vec3& at, const glm::vec3& size, float round, Paint paint) {
    struct Row {
        float inset, high;
    };
    // From the foot up the wall, over the edge and to the middle of the top; no row closes the
    // bottom. The last inset is larger than either half side, so the cut at 0 below draws that row
    // together into a point.
    const Row rows[] = {{0, 0},
                        {0, size.y - round},
                        {round * 0.3f, size.y - round * 0.3f},
                        {round, size.y},
                        {std::max(size.x, size.z), size.y}};
    return Painted(
        Sheet(28, 4,
              [&](float across, float along) {
                  const Row& row = rows[std::lround(along * 4)];
                  const float turn = across * Circle, s = std::sin(turn), c = std::cos(turn);
                  // Stretches the circle to |x|^12 + |z|^12 = 1, a square with round corners.
                  // Along an axis the reach is 1; at 45 degrees it is about 1.33, which puts the
                  // corner at 0.94 of both half sides instead of 0.71.
                  const float reach = std::pow(
                      std::pow(std::abs(s), 12.0f) + std::pow(std::abs(c), 12.0f), -1 / 12.0f);
                  Vertex vertex;
                  vertex.position =
                      at + glm::vec3(s * reach * std::max(size.x / 2 - row.inset, 0.0f), row.high,
                                     c * reach * std::max(size.z / 2 - row.inset, 0.0f));
                  return vertex;
              }),
        paint);
}

float Puffs::operator()(const glm::vec3& point) const {
    float distance = 1e9f;
    for (const glm::vec4& ball : balls)
        distance = Join(distance, Egg(point, glm::vec3(ball), {ball.w, ball.w * squash, ball.w}),
                        ball.w * 0.25f);
    return distance;
}

glm::vec3 Puffs::Edge(float yaw, float pitch) const {
    // Yaw 0 looks along z and a quarter turn along x; pitch tilts towards y. Each direction gives
    // a single point, which is why `middle` has to see the whole outside.
    return Leave(
        *this, middle,
        {std::sin(yaw) * std::cos(pitch), std::sin(pitch), std::cos(yaw) * std::cos(pitch)}, 0, 4);
}

Mesh Puffs::Skin(int around, int along, Paint paint) const {
    Mesh mesh = Sheet(around, along, [&](float across, float along) {
        Vertex vertex;
        vertex.position = Edge(across * Circle, (along - 0.5f) * glm::pi<float>());
        return vertex;
    });
    // Normals come from the distance itself and not from the faces, so the shading follows the
    // melted shape even on a coarse sheet.
    mesh.Each([this](Vertex& vertex) { vertex.normal = Slope(*this, vertex.position); });
    return Painted(std::move(mesh), paint);
}

Mesh Puffs::Lumps(int around, int along, Paint paint) const {
    Mesh mesh;
    for (const glm::vec4& ball : balls)
        mesh.Add(Ball(glm::vec3(ball), {ball.w, ball.w * squash, ball.w}, around, along));
    // Painted together, so that light and shade run over the whole group and not over each ball.
    return Painted(std::move(mesh), paint);
}

Mesh Flower(Paint petals, bool fine) {
    return Card(CardOf(petals), glm::vec2(0.5f), fine ? 8 : 4, fine ? 0.15f : 0.12f);
}

Mesh FlatLeaf(Paint paint) {
    return Card(CardOf(paint), {0.5f, 0.24f}, 4, 0.06f);
}

glm::mat4 Facing(const glm::vec3& place, const glm::vec3& way, float size, float spin) {
    const glm::vec3 z = glm::normalize(way);
    // The cross product vanishes when both directions agree, so within about 18 degrees of the
    // vertical z takes the place of y. `way` itself must not be zero.
    const glm::vec3 some = std::abs(z.y) > 0.95f ? glm::vec3(0, 0, 1) : glm::vec3(0, 1, 0);
    const glm::vec3 x = glm::normalize(glm::cross(some, z));
    const glm::mat4 frame(glm::vec4(x, 0), glm::vec4(glm::cross(z, x), 0), glm::vec4(z, 0),
                          glm::vec4(place, 1));
    // Read from the right: sized first, then spun about its own z, and only then turned and put in
    // place.
    return frame * glm::rotate(glm::mat4(1), spin, {0, 0, 1}) *
           glm::scale(glm::mat4(1), glm::vec3(size));
}

}  // namespace models
