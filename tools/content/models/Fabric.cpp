/*
 * Draws the textures of cloth with cairo and gives them to materials. Cloth asks Fabric, which
 * goes through Kept, a store behind a lock that draws each combination once, to Make; Make has
 * Draw lay down the print and then works on the pixels for waist, hem and folds. Printed goes to
 * Make directly and is drawn anew at each call. Tulle and LaceEdge stand apart: they hold plain
 * white whose alpha alone carries the pattern.
 */
#include "Fabric.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <map>
#include <mutex>
#include <optional>
#include <tuple>

#include "Shapes.h"

namespace models {
namespace {

constexpr double Turn = 2 * glm::pi<double>();
// The pen's unit is the width, so a print runs from 0 to 1 across and 0 to 4 down, and y / 4 is
// the share of the height.
constexpr int Width = 256, Height = 1024;

// Paints with the source and operator that are set, so choose these before. A dot at x 0.95 with
// radius 0.095 also shows at the left side, up to 0.045.
void Dot(cairo_t* pen, double x, double y, double radius) {
    // Drawn three times so that the tile closes at its sides.
    for (const double shift : {-1.0, 0.0, 1.0}) {
        cairo_new_sub_path(pen);
        cairo_arc(pen, x + shift, y, radius, 0, Turn);
        cairo_fill(pen);
    }
}

void Use(cairo_t* pen, const Colour& colour) {
    cairo_set_source_rgb(pen, colour.r, colour.g, colour.b);
}

void Flower(cairo_t* pen, double x, double y, double size, const Colour& petals,
            const Colour& middle) {
    Use(pen, petals);
    for (int i = 0; i < 5; ++i)
        Dot(pen, x + size * std::cos(Turn * i / 5), y + size * std::sin(Turn * i / 5), size * 0.72);
    Use(pen, middle);
    Dot(pen, x, y, size * 0.55);
}

// Folds come closer together towards the waist, which draws a print out: there it is drawn flatter.
template <class F>
void PrintAt(cairo_t* pen, double y, bool folds, F draw) {
    // 0 at the waist and 1 at the hem, where the height is scaled by 0.3 and 0.9. The move comes
    // before the scaling, so draw must work around y 0 and is flattened about its own middle.
    const double down = (y / 4 - SkirtFrom) / (1 - SkirtFrom);
    cairo_save(pen);
    cairo_translate(pen, 0, y);
    if (folds && down > 0) cairo_scale(pen, 1, 0.3 + 0.6 * down);
    draw();
    cairo_restore(pen);
}

constexpr Colour Undyed = {1, 1, 1};

// In the weave's own colours, or all in one.
void Draw(cairo_t* pen, Weave weave, bool folds, const Colour& cloth, const Colour* print) {
    const auto own = [&](const Colour& colour) { return print ? *print : colour; };
    const Colour tint = own(Undyed.Mix(palette::Pink, 0.28f));
    Use(pen, cloth);
    cairo_paint(pen);
    Use(pen, tint);
    switch (weave) {
        case Weave::Plain:
            break;
        case Weave::Satin:
            cairo_set_source_rgb(pen, 0.93, 0.88, 0.95);
            for (int i = 0; i < 2; ++i) {
                cairo_rectangle(pen, 0.12 + 0.5 * i, 0, 0.2, 4);
                cairo_fill(pen);
            }
            break;
        case Weave::Pinstripe:
            cairo_set_source_rgb(pen, 0.82, 0.8, 0.88);
            for (int i = 0; i < 5; ++i) {
                cairo_rectangle(pen, 0.08 + 0.2 * i, 0, 0.03, 4);
                cairo_fill(pen);
            }
            break;
        case Weave::Dots:
            // Rows 0 and 16 lie on the top and bottom edges, half of each dot cut off, and both
            // are even, so the tile closes there too. Odd rows shift by a quarter.
            for (int row = 0; row <= 16; ++row)
                PrintAt(pen, 0.25 * row, folds, [&] {
                    for (int i = 0; i < 2; ++i)
                        Dot(pen, 0.25 + 0.5 * i + (row % 2) * 0.25, 0, 0.095);
                });
            break;
        case Weave::Sparkle:
            Use(pen, own({1, 0.9f, 0.62f}));
            for (int i = 0; i < 60; ++i) {
                const double x = std::fmod(i * 0.618, 1.0), y = i / 15.0;
                for (int k = 0; k < 8; ++k) {
                    // Eight corners at two radii in turn make a star of four points. Filling the
                    // last star cleared the path, so the first line_to just sets the start.
                    const double angle = Turn * k / 8, radius = k % 2 ? 0.018 : 0.055;
                    cairo_line_to(pen, x + radius * std::cos(angle), y + radius * std::sin(angle));
                }
                cairo_close_path(pen);
                cairo_fill(pen);
            }
            break;
        case Weave::Check:
            for (int i = 0; i < 4; ++i) {
                // The bands across reuse this source at 0.6 alpha, so the crossings are denser: 1
                // - 0.4 * 0.4 = 0.84.
                cairo_set_source_rgba(pen, tint.r, tint.g - 0.04, tint.b, 0.6);
                cairo_rectangle(pen, 0.25 * i, 0, 0.125, 4);
                cairo_fill(pen);
            }
            for (int i = 0; i < 16; ++i) {
                cairo_rectangle(pen, 0, 0.25 * i, 1, 0.125);
                cairo_fill(pen);
            }
            break;
        case Weave::Flowers:
            for (int row = 0; row <= 12; ++row) {
                const Colour petals = row % 3 == 0   ? palette::Pink.Mix(Undyed, 0.35f)
                                      : row % 3 == 1 ? palette::Lilac.Mix(Undyed, 0.35f)
                                                     : palette::Pink.Mix(Undyed, 0.1f);
                PrintAt(pen, row / 3.0, folds, [&] {
                    // In one print colour the middle takes the cloth's, or it would vanish among
                    // the petals.
                    Flower(pen, row % 2 ? 0.72 : 0.22, 0, 0.105, own(petals),
                           print ? cloth : Colour{1, 0.97f, 0.88f});
                });
            }
            break;
        case Weave::Lace:
            // Blossoms between arches of thread, small enough that it never looks like a print.
            Use(pen, own({0.93f, 0.86f, 0.94f}));
            cairo_set_line_width(pen, 0.012);
            for (int row = 0; row < 25; ++row) {
                // Starts a step outside the tile and ends at its far side, so that arches and
                // blossoms cut by one side go on at the other.
                for (int i = -1; i < 4; ++i) {
                    const double x = (i + (row % 2) * 0.5) / 3, y = row / 6.0;
                    cairo_new_sub_path(pen);
                    cairo_arc(pen, x, y, 0.15, 0.15, Turn / 2 - 0.15);
                    cairo_stroke(pen);
                    for (int k = 0; k < 5; ++k) {
                        // The quarter step back turns the blossom so that petal 4, at 270 degrees,
                        // points straight up.
                        const double angle = Turn * (k - 0.25) / 5;
                        cairo_new_sub_path(pen);
                        cairo_arc(pen, x + 0.042 * std::cos(angle), y + 0.042 * std::sin(angle),
                                  0.022, 0, Turn);
                        cairo_fill(pen);
                    }
                }
            }
            break;
    }
}

// What a fold's shade leaves of the light. Green cloth would turn grey below the usual lilac.
constexpr glm::vec3 LilacFold = {0.9f, 0.82f, 0.95f}, GreenFold = {0.8f, 0.9f, 0.88f};

// The steps build on each other: print, fade at the waist, hem line, shade of the folds. Without
// folds only the print is drawn, as the loops test the flag. The hem line starts at row 1024 * 988
// / 1000 = 1011 and takes the last 13.
std::shared_ptr<const Picture> Make(Weave weave, bool folds, const Colour& cloth,
                                    const Colour* print, const glm::vec3& fold = LilacFold) {
    const auto picture =
        Picture::Drawn(Width, Height, [&](cairo_t* pen) { Draw(pen, weave, folds, cloth, print); });
    // Where a skirt's folds come together at the waist, a pattern would be drawn out into rays.
    const bool scattered = weave != Weave::Satin && weave != Weave::Pinstripe;
    for (int y = 0; folds && scattered && y < Height; ++y) {
        // As in PrintAt, 0 at the waist and 1 at the hem. Higher up the print is left as it is;
        // below, it is plain cloth until 0.04 and the full print from 0.34 on.
        const float down = (static_cast<float>(y) / Height - SkirtFrom) / (1 - SkirtFrom);
        if (down < 0) continue;
        for (int x = 0; x < Width; ++x)
            picture->At(x, y) = glm::mix(Rgba(cloth), picture->At(x, y), Ease(0.04f, 0.34f, down));
    }
    // The hem has its line, whole from near and far.
    for (int y = Height * 988 / 1000; folds && y < Height; ++y)
        for (int x = 0; x < Width; ++x) picture->At(x, y) *= glm::vec4(0.56f, 0.4f, 0.6f, 1);
    for (int y = 0; folds && y < Height; ++y) {
        const float down = (static_cast<float>(y) / Height - SkirtFrom) / (1 - SkirtFrom);
        if (down < 0.05f) continue;
        for (int x = 0; x < Width; ++x) {
            // Each fold throws a shade that is widest at the hem and ends in a point above.
            const float across = static_cast<float>(x) / Width;
            // Nothing until 0.12; at the hem 0.27 * 0.88 ^ 0.8 = 0.244 to each side, about half
            // the tile.
            const float wide = 0.27f * std::pow(std::max(down - 0.12f, 0.0f), 0.8f);
            const float gap = std::abs(across - 0.5f - 0.05f * down);
            // The first edge is the larger, so the shade is full near the middle and fades
            // outwards: at the hem full to 0.224, none from 0.256. The second factor hides the
            // thin line that the 0.012 would leave where wide is 0.
            const float shade = Ease(wide + 0.012f, wide - 0.02f, gap) * Ease(0.12f, 0.2f, down);
            picture->At(x, y) *= glm::vec4(glm::mix(glm::vec3(1), fold, shade), 1);
        }
    }
    return picture;
}

// Drawn once, in the weave's own colours or for dyed cloth.
std::shared_ptr<const Picture> Kept(Weave weave, bool folds, std::optional<Tone> tone = {}) {
    static std::mutex lock;
    static std::map<std::tuple<Weave, bool, std::optional<Tone>>, std::shared_ptr<const Picture>>
        all;
    // In the order of Tone, whose number is the index; DyedPrintPath lists its names in the same
    // order.
    static constexpr Colour colours[] = {Colour::Hex(0xFFC4C4), Colour::Hex(0xC1F0D4),
                                         Colour::Hex(0xCCCCE0)};
    // Held while drawing too, so two threads that want the same cloth do not both make it.
    const std::lock_guard guard(lock);
    auto& fabric = all[{weave, folds, tone}];
    if (!fabric)
        fabric = Make(weave, folds, Undyed, tone ? &colours[static_cast<int>(*tone)] : nullptr,
                      tone == Tone::Green ? GreenFold : LilacFold);
    return fabric;
}

}  // namespace

std::shared_ptr<const Picture> Fabric(Weave weave, bool folds) {
    return Kept(weave, folds);
}

std::shared_ptr<const Picture> Printed(Weave weave, const Colour& cloth, const Colour& print) {
    return Make(weave, true, cloth, &print);
}

std::string DyedPrintPath(Weave weave, Tone tone) {
    // Any weave but the three named here comes out as stars, so ask only for those in Prints, as
    // Cloth does.
    const char* print = weave == Weave::Dots      ? "dots"
                        : weave == Weave::Lace    ? "lace"
                        : weave == Weave::Flowers ? "flowers"
                                                  : "stars";
    static constexpr const char* names[] = {"red", "green", "blue"};
    return fmt::format("Models/Prints/{}_{}", print, names[static_cast<int>(tone)]);
}

std::shared_ptr<const Picture> DyedPrint(Weave weave, Tone tone) {
    return Kept(weave, true, tone);
}

namespace {

// White everywhere, so that nothing dark bleeds in from where it is clear.
std::shared_ptr<const Picture> White(const std::shared_ptr<Picture>& picture) {
    for (int y = 0; y < picture->Height(); ++y)
        for (int x = 0; x < picture->Width(); ++x)
            picture->At(x, y) = glm::vec4(1, 1, 1, picture->At(x, y).a);
    return picture;
}

void Blossom(cairo_t* pen, double x, double y, double size, int petals) {
    for (int i = 0; i < petals; ++i)
        Dot(pen, x + size * std::cos(Turn * i / petals), y + size * std::sin(Turn * i / petals),
            size * 0.62);
}

}  // namespace

std::shared_ptr<const Picture> Tulle(Weave weave) {
    const auto picture = Picture::Drawn(256, 256, [&](cairo_t* pen) {
        // One fold, softly lit on its back.
        for (int i = 0; i < 64; ++i) {
            const double x = i / 64.0;
            // 0.37 at the sides and 0.63 in the middle, where the sine is 1. The sixth power keeps
            // the bright part narrow, and equal sides let the tile repeat.
            cairo_set_source_rgba(pen, 1, 1, 1, 0.37 + 0.26 * std::pow(std::sin(Turn * x / 2), 6));
            cairo_rectangle(pen, x, 0, 1 / 64.0, 1);
            cairo_fill(pen);
        }
        cairo_set_source_rgba(pen, 1, 1, 1, 0.16);
        cairo_set_line_width(pen, 0.008);
        for (int i = -16; i < 16; ++i) {
            for (const int way : {1, -1}) {
                cairo_move_to(pen, i / 16.0, way > 0 ? 0 : 1);
                cairo_line_to(pen, i / 16.0 + 1, way > 0 ? 1 : 0);
                cairo_stroke(pen);
            }
        }
        cairo_set_source_rgba(pen, 1, 1, 1, 0.75);
        for (const double half : {0.0, 0.5}) {
            const double x = 0.25 + half, y = 0.25 + half;
            switch (weave) {
                case Weave::Lace:
                    Blossom(pen, x, y, 0.05, 6);
                    Blossom(pen, x, y + 0.5, 0.022, 5);
                    break;
                case Weave::Dots:
                    Dot(pen, x, y, 0.035);
                    Dot(pen, x, y + 0.5, 0.035);
                    break;
                case Weave::Sparkle:
                    for (int k = 0; k < 8; ++k)
                        cairo_line_to(pen, x + (k % 2 ? 0.014 : 0.06) * std::cos(Turn * k / 8),
                                      y + (k % 2 ? 0.014 : 0.06) * std::sin(Turn * k / 8));
                    cairo_fill(pen);
                    break;
                default:
                    break;
            }
        }
    });
    return White(picture);
}

std::shared_ptr<const Picture> LaceEdge() {
    // A unit wide and half a unit deep: two scallops.
    const auto picture = Picture::Drawn(256, 128, [](cairo_t* pen) {
        cairo_set_source_rgba(pen, 1, 1, 1, 0.72);
        cairo_rectangle(pen, 0, 0, 1, 0.2);
        cairo_fill(pen);
        for (const double x : {0.25, 0.75}) Dot(pen, x, 0.2, 0.25);
        // From here paint replaces what lies there instead of covering it; otherwise the thinner
        // 0.34 and the clear rows at the end could take nothing away.
        cairo_set_operator(pen, CAIRO_OPERATOR_SOURCE);
        cairo_set_source_rgba(pen, 1, 1, 1, 0.34);
        for (const double x : {0.25, 0.75}) Dot(pen, x, 0.2, 0.17);
        for (int i = 0; i < 8; ++i) Dot(pen, (i + 0.5) / 8, 0.045, 0.022);
        cairo_set_source_rgba(pen, 1, 1, 1, 0.95);
        for (const double x : {0.25, 0.75}) {
            Blossom(pen, x, 0.2, 0.08, 6);
            // From 30 to 150 degrees, which is the lower curve as y points down; 0.21 is the
            // middle of the rim between 0.17 and 0.25.
            for (int k = 1; k < 6; ++k)
                Dot(pen, x + 0.21 * std::cos(Turn * k / 12), 0.2 + 0.21 * std::sin(Turn * k / 12),
                    0.02);
        }
        // Nothing of it at the last rows, which filters mix with the first.
        cairo_set_source_rgba(pen, 1, 1, 1, 0);
        // From 0.485 to the end at 0.5 it is about the last four rows of 128.
        cairo_rectangle(pen, 0, 0.485, 1, 0.02);
        cairo_fill(pen);
    });
    return White(picture);
}

Material Cloth(const char* name, const Colour& colour, Weave weave, bool folds) {
    Material material;
    material.name = name;
    material.colour = colour;
    material.texture = Fabric(weave, folds);
    // Dyed pictures go only to weaves in Prints, and each is drawn with folds, whatever this cloth
    // has.
    if (std::count(std::begin(Prints), std::end(Prints), weave))
        for (const Tone tone : Tones)
            material.dyedPrints[static_cast<int>(tone)] = {DyedPrint(weave, tone),
                                                           DyedPrintPath(weave, tone) + "#0"};
    // Openings show the inside, which lies in the shade.
    material.bothSides = true;
    material.inside = 0;
    return material;
}

}  // namespace models
