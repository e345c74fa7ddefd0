/*
 * Draws textures for faces and upper arms with cairo and registers a recipe for each. Tables map
 * the number in a file name to a style or to colours, and AddMakeup turns their rows and a few
 * loops into closures that draw and write a picture once they are called with a target path.
 * Helpers fill single shapes; OnEyes mirrors a drawing onto both eyes, and Outlined puts an ink
 * edge around one. The closures refer to the table rows in place, so the tables have to live as
 * long as the recipes do.
 */
#include "../Recipe.h"

#include <fmt/format.h>

#include <cmath>
#include <map>

#include "Body.h"
#include "FacePictures.h"
#include "Shapes.h"

namespace models {
namespace {

using facemap::Point;

// Has to stand above DarkBrown and the tables that mix it in: constants of one file are
// initialised from top to bottom, so a use further up would read it before it has its value.
const Colour Brown = palette::Skins[3].Mix(palette::Ink, 0.25f);

// ---- Things that replace a texture ----

// Unlike any skin.
const Colour DarkBrown = Brown.Mix(palette::Ink, 0.45f), Copper = Hex(0xE0602E);

// The key is the number in the file name, so 8 becomes eyebrow_008, and a number without a row
// gets no recipe here. Fields left out keep the defaults of BrowStyle; row 1 is nothing but those.
const std::map<int, BrowStyle> Brows = {
    {1, {}},
    {4, {.colour = DarkBrown, .thick = 1.2f, .arch = 0.5f}},
    {8, {.colour = DarkBrown, .thick = 0.8f, .arch = 1.5f}},
    {9, {.colour = palette::Ink, .thick = 1.35f, .arch = 0.8f}},
    {11, {.colour = palette::Ink, .thick = 0.8f, .arch = 1.4f, .tilt = 0.5f}},
    {12, {.colour = Copper}},
    {13, {.colour = Copper, .thick = 1.5f, .arch = 0.4f}},
    {14, {.colour = palette::Sun.Mix(Brown, 0.4f), .thick = 1.1f, .arch = 1.3f}},
    {15, {.colour = palette::PinkDeep.Mix(Brown, 0.4f), .arch = 1.1f}},
    {17, {.colour = palette::Lilac.Mix(palette::Ink, 0.3f), .arch = 1.1f}}};

// Unlike the other tables, this one begins at 0, so eyecolor_000 is made as well.
const std::map<int, Colour> Irises = {{0, Hex(0x5FA8E0)},  {1, Brown},         {2, palette::Leaf},
                                      {3, palette::Lilac}, {4, Hex(0x8A6A4A)}, {6, Hex(0x3F7FD0)},
                                      {9, palette::Pink},  {10, palette::Sun}, {11, Hex(0x4FB7A8)},
                                      {12, Hex(0x7C5BC9)}};

// As on the icons, a line of ink lets it stand out from any skin and blush.
void Outlined(cairo_t* pen, double width, const std::function<void()>& draw) {
    // The drawing goes into a group of its own first, because its finished alpha serves as the
    // stencil for the ink. Shapes that overlap inside it therefore share one outline around the
    // whole. The group starts with the ink in force, so a colour set before the call still reaches
    // draw.
    cairo_push_group(pen);
    draw();
    cairo_pattern_t* drawn = cairo_pop_group(pen);
    SetInk(pen, palette::Ink);
    // Eight copies of the silhouette, 45 degrees apart and each shifted by width, add up to the
    // edge. For width 0.01 the copy with i = 1 is shifted by 0.0071 along both axes. The restore
    // keeps the shifts from adding up.
    for (int i = 0; i < 8; ++i) {
        cairo_save(pen);
        cairo_translate(pen, width * std::cos(0.7853982 * i), width * std::sin(0.7853982 * i));
        cairo_mask(pen, drawn);
        cairo_restore(pen);
    }
    // Painted last and unshifted, so that the ink shows only around the drawing and through its
    // translucent parts.
    cairo_set_source(pen, drawn);
    cairo_paint(pen);
    // Popping the group handed over a reference, which has to be given back here; the pen holds
    // its own while the pattern is its source.
    cairo_pattern_destroy(drawn);
}

// They stand upright where y counts up; with a negative size, where it counts down.
void FillHeart(cairo_t* pen, double x, double y, double size) {
    // Runs from the tip over one lobe to the notch and back over the other. With size 0.1 the tip
    // is at y - 0.1 and the notch at y + 0.045. Filling uses up the path, so the next shape starts
    // afresh.
    cairo_move_to(pen, x, y - size);
    cairo_curve_to(pen, x - size * 1.5, y + size * 0.1, x - size * 0.8, y + size * 1.3, x,
                   y + size * 0.45);
    cairo_curve_to(pen, x + size * 0.8, y + size * 1.3, x + size * 1.5, y + size * 0.1, x,
                   y - size);
    cairo_fill(pen);
}

void FillStar(cairo_t* pen, double x, double y, double size) {
    for (int i = 0; i < 10; ++i) {
        // Even corners are tips and odd ones lie at half the radius. The quarter turn puts the
        // first tip at y + size, 90 degrees, and the inner corner after it at 126. A negative size
        // throws each corner to the opposite side, which turns the star upside down.
        const double angle = 3.14159265 * i / 5 + 1.5707963, radius = i % 2 ? size * 0.5 : size;
        cairo_line_to(pen, x + radius * std::cos(angle), y + radius * std::sin(angle));
    }
    cairo_close_path(pen);
    cairo_fill(pen);
}

const std::map<int, LashStyle> Lashes = {
    {1, {}},
    {2, {.flicks = {{0.92f, 0.1f}, {0.76f, 0.1f}, {0.58f, 0.1f}, {0.4f, 0.08f}}}},
    {3, {.flicks = {{0.93f, 0.2f}, {0.8f, 0.17f}}, .thick = 1.25f}},
    {4,
     {.flicks = {{0.93f, 0.14f},
                 {0.82f, 0.14f},
                 {0.7f, 0.13f},
                 {0.58f, 0.12f},
                 {0.45f, 0.1f},
                 {0.32f, 0.08f}}}},
    {7, {.colour = palette::Lilac.Mix(palette::Ink, 0.35f)}},
    {10, {.colour = palette::PinkDeep.Mix(palette::Ink, 0.3f)}},
    {11,
     {.extra =
          [](cairo_t* pen) {
              SetInk(pen, palette::Sun);
              Outlined(pen, 0.01, [&] { FillStar(pen, 0.86, 0.2, -0.1); });
          }}},
    {12, {.extra = [](cairo_t* pen) {
         SetInk(pen, palette::Pink);
         Outlined(pen, 0.01, [&] { FillHeart(pen, 0.86, 0.2, -0.085); });
     }}}};

// ---- Things that are painted on ----

// Calls draw for both eyes in the coordinates of the left one, whose outer corner is at larger x.
void OnEyes(cairo_t* pen, const std::function<void()>& draw) {
    // The flip comes before the shift, so for side -1 both the eye's place and what is drawn there
    // are mirrored about the middle of the face. Ink, clip and line settings made by draw end with
    // the restore, whereas a path it leaves unfilled survives; Cream relies on that.
    for (const double side : {-1.0, 1.0}) {
        cairo_save(pen);
        cairo_scale(pen, side, 1);
        cairo_translate(pen, facemap::Eye.x, facemap::Eye.y);
        draw();
        cairo_restore(pen);
    }
}

// On the lid and above it, fuller to the outside; below the shut eye there is none.
void Shadow(cairo_t* pen, const Colour& first, const Colour& second) {
    OnEyes(pen, [&] {
        // The region is bounded by the lid's curve, by 0.55 to the outside and by 0.6 above. As a
        // clip it stops the clouds at the lid, and the restore in OnEyes lifts it before the next
        // eye.
        cairo_move_to(pen, -0.5, facemap::LidEnd);
        AddLid(pen);
        cairo_line_to(pen, 0.55, 0.06);
        cairo_line_to(pen, 0.55, 0.6);
        cairo_line_to(pen, -0.5, 0.6);
        cairo_close_path(pen);
        cairo_clip(pen);
        // Translucent layers add up: where one covers half, three cover 1 - 0.5 * 0.5 * 0.5 =
        // 0.875, which strengthens the patch and keeps its edge soft. The second colour follows in
        // two smaller layers, further out and up, so it tints mainly the outer part.
        for (int i = 0; i < 3; ++i) DrawCloud(pen, 0.07, 0.08, 0.31, 0.38, first.Alpha(0.9f));
        for (int i = 0; i < 2; ++i) DrawCloud(pen, 0.2, 0.18, 0.18, 0.24, second.Alpha(0.9f));
    });
}

// Along the shut lid, which an open eye hides, and out into a wing that both show.
void Line(cairo_t* pen, const Colour& colour) {
    OnEyes(pen, [&] {
        SetInk(pen, colour);
        cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
        cairo_set_line_join(pen, CAIRO_LINE_JOIN_ROUND);
        cairo_set_line_width(pen, 0.036);
        AddLid(pen);
        cairo_stroke(pen);
        const double x = facemap::EyeHalf.x;
        // It ends before the texture does, whose edge would run on to the ear.
        cairo_move_to(pen, 0.86 * x, -0.105);
        // This edge runs out to the tip at 1.6 * x, and the next curve comes back above it. At the
        // eye the two are 0.05 apart in height, -0.105 and -0.055, so the filled wing tapers from
        // there to a point.
        cairo_curve_to(pen, 1.1 * x, -0.08, 1.35 * x, -0.02, 1.6 * x, 0.1);
        cairo_curve_to(pen, 1.35 * x, 0.05, 1.12 * x, 0, 0.92 * x, -0.055);
        cairo_close_path(pen);
        cairo_fill(pen);
    });
}

// Only adds the outline to the path; the caller sets the ink and fills it. grow is added to the
// half width and to both heights, so 0.01 takes the half width from 0.135 to 0.145.
void LipShape(cairo_t* pen, double grow) {
    const double y = facemap::Mouth.y, w = 0.135 + grow, up = 0.045 + grow, down = 0.105 + grow;
    cairo_move_to(pen, -w, y);
    cairo_curve_to(pen, -0.6 * w, y + up * 0.6, -0.35 * w, y + up, -0.18 * w, y + up * 0.7);
    // The dip between the two peaks of the upper lip. Its ends lie at 0.7 of up and its handles at
    // 0.3, so the middle comes to 0.25 * 0.7 + 0.75 * 0.3 = 0.4 of up.
    cairo_curve_to(pen, -0.05 * w, y + up * 0.3, 0.05 * w, y + up * 0.3, 0.18 * w, y + up * 0.7);
    cairo_curve_to(pen, 0.35 * w, y + up, 0.6 * w, y + up * 0.6, w, y);
    // In its middle such a curve gets only three quarters of the way to its handles: with grow 0
    // the lower lip ends at 0.75 * 1.1 * 0.105, about 0.087 below y.
    cairo_curve_to(pen, 0.6 * w, y - down * 1.1, -0.6 * w, y - down * 1.1, -w, y);
    cairo_close_path(pen);
}

void Lips(cairo_t* pen, const Colour& colour, bool gloss) {
    const double y = facemap::Mouth.y, w = 0.132;
    // Gloss lets more of what lies beneath show through and gets a wider, brighter highlight
    // further down.
    SetInk(pen, colour.Alpha(gloss ? 0.72f : 0.95f));
    LipShape(pen, 0);
    cairo_fill(pen);
    SetInk(pen, colour.Mix(palette::Ink, 0.5f));
    cairo_set_line_width(pen, 0.016);
    cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
    cairo_move_to(pen, -w, y);
    cairo_curve_to(pen, -0.5 * w, y - 0.05, 0.5 * w, y - 0.05, w, y);
    cairo_stroke(pen);
    SetInk(pen, Hex(0xFFFFFF).Alpha(gloss ? 0.9f : 0.4f));
    // The highlight belongs on the lower lip: 0.066 below y is between the line where the lips
    // meet, which sinks to 0.0375 in the middle, and the lower edge.
    AddOval(pen, -0.035, y - 0.066, gloss ? 0.03 : 0.022, 0.011);
    cairo_fill(pen);
}

// The tools' peach, strong enough to be seen on peach skin.
constexpr Colour Coral = Colour::Hex(0xFC8A62);

// Shadow spreads the first colour over the lid and lays the second over its outer part, so
// swapping a pair changes the look.
const std::map<int, std::pair<Colour, Colour>> Shadows = {
    {1, {palette::Pink, palette::Lilac}},    {2, {palette::Lilac, palette::Sky}},
    {3, {palette::Sky, palette::Leaf}},      {4, {Coral, palette::Sun}},
    {5, {palette::PinkDeep, palette::Pink}}, {7, {palette::Leaf, palette::Sun}},
    {8, {Hex(0xB98AE6), palette::Pink}},     {11, {palette::Sun, palette::Peach}}};
const std::map<int, Colour> Liners = {{1, palette::Ink},
                                      {2, Brown},
                                      {5, Hex(0x3F7FD0)},
                                      {6, Hex(0x7C5BC9)},
                                      {7, palette::Leaf.Mix(palette::Ink, 0.3f)},
                                      {8, palette::PinkDeep},
                                      {9, Hex(0x4FB7A8)},
                                      {10, palette::Sun.Mix(Brown, 0.3f)}};
const std::map<int, Colour> Sticks = {
    {1, palette::Pink}, {2, palette::PinkDeep}, {3, Hex(0xF2607A)}, {4, Coral},
    {5, Hex(0xD94A6A)}, {6, Hex(0xC86AC0)},     {7, Hex(0xF7A1B8)}, {8, Hex(0xA8476E)}};
const std::map<int, Colour> Glosses = {{1, palette::Pink}, {2, palette::PinkDeep},
                                       {3, Coral},         {4, Hex(0xF2607A)},
                                       {5, Hex(0xF7A1B8)}, {6, palette::Lilac},
                                       {7, Hex(0xC86AC0)}, {12, palette::Sun.Mix(Coral, 0.5f)}};

// ---- Face painting ----

void FillFlower(cairo_t* pen, double x, double y, double size, const Colour& petals) {
    SetInk(pen, petals);
    for (int i = 0; i < 5; ++i) {
        // The quarter turn puts the first petal towards larger y; the others follow 72 degrees
        // apart.
        const double angle = 6.2831853 * i / 5 + 1.5707963;
        AddOval(pen, x + size * 0.6 * std::cos(angle), y + size * 0.6 * std::sin(angle),
                size * 0.42, size * 0.42);
        cairo_fill(pen);
    }
    // The middle goes on last, on top of the petals. It leaves the pen with this ink, so a caller
    // has to set its own again before it draws on.
    SetInk(pen, palette::Sun);
    AddOval(pen, x, y, size * 0.32, size * 0.32);
    cairo_fill(pen);
}

void Stroke(cairo_t* pen, const Colour& colour, double width, const std::vector<Point>& points) {
    SetInk(pen, colour);
    cairo_set_line_width(pen, width);
    cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
    std::vector<glm::vec3> path;
    for (const Point& point : points) path.emplace_back(point.x, point.y, 0);
    // Along is asked for 25 places from 0 to 1, which 24 straight pieces join into one line. The
    // first cairo_line_to acts as a move only while the path is empty, so callers must not leave
    // one unfinished.
    for (int i = 0; i <= 24; ++i) {
        const glm::vec3 place = Along(path, static_cast<float>(i) / 24);
        cairo_line_to(pen, place.x, place.y);
    }
    cairo_stroke(pen);
}

void Painting(cairo_t* pen, int number) {
    const double x = facemap::Cheek.x - 0.02, y = facemap::Cheek.y;
    // Draws twice, once mirrored about x = 0 of the coordinates in force at the call. That is the
    // middle of the face, except for the butterfly, which first moves the origin onto the cheek
    // and so gets its pair of wings.
    const auto mirrored = [pen](const std::function<void()>& draw) {
        for (const double side : {-1.0, 1.0}) {
            cairo_save(pen);
            cairo_scale(pen, side, 1);
            draw();
            cairo_restore(pen);
        }
    };
    // What is drawn without mirrored shows on one side of the face only, or in the middle like the
    // cat's nose. A number without a case draws nothing.
    switch (number) {
        case 1:
            SetInk(pen, palette::Pink);
            mirrored([&] { FillHeart(pen, x, y, 0.1); });
            break;
        case 2:
            SetInk(pen, palette::Sun);
            FillStar(pen, x, y + 0.02, 0.14);
            FillStar(pen, x - 0.15, y - 0.12, 0.06);
            FillStar(pen, x, y - 0.19, 0.05);
            break;
        case 3:
            FillFlower(pen, x, y, 0.13, palette::Pink);
            FillFlower(pen, x - 0.1, y - 0.19, 0.07, palette::PinkPale);
            break;
        case 4:  // a butterfly
            cairo_save(pen);
            cairo_translate(pen, x, y + 0.02);
            mirrored([&] {
                SetInk(pen, palette::Lilac);
                AddOval(pen, 0.075, 0.045, 0.075, 0.06);
                cairo_fill(pen);
                SetInk(pen, Hex(0xB98AE6));
                AddOval(pen, 0.06, -0.05, 0.055, 0.05);
                cairo_fill(pen);
            });
            Stroke(pen, palette::Ink, 0.02, {{0, 0.07f}, {0, -0.08f}});
            cairo_restore(pen);
            break;
        case 5:
            // The bands are nested. Near x = 0.62 their points are 0.05 apart, more than the 0.035
            // and 0.03 they are wide, which leaves a gap for the ink from Outlined.
            Stroke(pen, palette::Sky, 0.035,
                   {{0.38f, -0.58f}, {0.48f, -0.44f}, {0.62f, -0.42f}, {0.74f, -0.52f}});
            Stroke(pen, palette::Sun, 0.03,
                   {{0.42f, -0.6f}, {0.5f, -0.49f}, {0.62f, -0.47f}, {0.7f, -0.55f}});
            Stroke(pen, palette::Pink, 0.03,
                   {{0.46f, -0.62f}, {0.53f, -0.54f}, {0.61f, -0.52f}, {0.67f, -0.58f}});
            break;
        case 6:
            mirrored([&] {
                SetInk(pen, palette::Sky);
                for (int i = 0; i < 3; ++i) {
                    // The square bends the row upwards to the outside: the gems sit at (0.45,
                    // -0.57), (0.58, -0.54) and (0.71, -0.45).
                    const double gx = 0.45 + 0.13 * i, gy = -0.57 + 0.03 * i * i, size = 0.05;
                    cairo_move_to(pen, gx, gy + size);
                    cairo_line_to(pen, gx + size, gy);
                    cairo_line_to(pen, gx, gy - size * 1.4);
                    cairo_line_to(pen, gx - size, gy);
                    cairo_close_path(pen);
                    cairo_fill(pen);
                }
            });
            break;
        case 7:  // a cat
            mirrored([&] {
                Stroke(pen, palette::Ink, 0.008,
                       {{0.36f, -0.56f}, {0.56f, -0.53f}, {0.74f, -0.46f}});
                Stroke(pen, palette::Ink, 0.008,
                       {{0.36f, -0.62f}, {0.56f, -0.63f}, {0.72f, -0.62f}});
            });
            SetInk(pen, palette::Pink);
            FillHeart(pen, 0, facemap::Nose.y - 0.01, 0.055);
            break;
        case 8:
            // The stem goes first, because the flowers sit along it and have to cover it.
            Stroke(pen, palette::Leaf, 0.022,
                   {{0.36f, -0.62f}, {0.52f, -0.6f}, {0.68f, -0.5f}, {0.78f, -0.34f}});
            FillFlower(pen, 0.48, -0.6, 0.08, palette::Pink);
            FillFlower(pen, 0.68, -0.5, 0.08, palette::Lilac);
            FillFlower(pen, 0.79, -0.32, 0.06, palette::Peach);
            break;
    }
}

// ---- Spa ----

// A point of the whole face's texture in face coordinates.
Point At(float u, float v) {
    return facemap::FromFace({u, v});
}

// Covers the face from the hairline to the chin, but neither eyes nor mouth unless asked.
void Cream(cairo_t* pen, const Colour& colour, bool holes) {
    SetInk(pen, colour);
    AddOval(pen, 0, -0.18, 0.86, 0.8);
    if (holes) {
        // These ovals join the one of the face in a single path. OnEyes restores the pen after
        // each eye, but cairo does not count the path among the saved state, so they are still
        // there for the fill.
        OnEyes(pen, [&] { AddOval(pen, 0, -0.02, 0.27, 0.24); });
        AddOval(pen, 0, facemap::Mouth.y - 0.02, 0.19, 0.1);
        // With this rule a place inside two ovals stays empty, whichever way round they run; one
        // eye is mirrored and runs the other way. The holes must not overlap each other, or the
        // shared part would be filled again.
        cairo_set_fill_rule(pen, CAIRO_FILL_RULE_EVEN_ODD);
    }
    cairo_fill(pen);
    // Puts back cairo's default rule for whatever the caller fills next.
    cairo_set_fill_rule(pen, CAIRO_FILL_RULE_WINDING);
}

void Specks(cairo_t* pen, const Colour& colour, int count, double size, double alpha) {
    for (int i = 0; i < count; ++i) {
        // Steps of about 137.5 degrees keep the specks from lining up, and the square root spreads
        // them evenly over the disc instead of crowding its middle. For 16 specks the radius goes
        // from 0.127 to 0.709. Nothing is random, so each run draws the same picture.
        const double angle = i * 2.39996, radius = 0.72 * std::sqrt((i + 0.5) / count);
        // Width cycles through three factors and height through four, so a shape comes back only
        // after 12 specks.
        DrawCloud(pen, radius * std::cos(angle), -0.22 + radius * std::sin(angle),
                  size * (0.7 + 0.3 * (i % 3)), size * (0.6 + 0.2 * (i % 4)),
                  colour.Alpha(static_cast<float>(alpha)));
    }
}

void Bubbles(cairo_t* pen) {
    constexpr int count = 46;
    cairo_set_line_width(pen, 0.012);
    for (int i = 0; i < count; ++i) {
        // The same spiral as in Specks, a little wider.
        const double angle = i * 2.39996, radius = 0.8 * std::sqrt((i + 0.5) / count);
        const double x = radius * std::cos(angle), y = -0.2 + radius * std::sin(angle);
        const double size = 0.03 + 0.016 * (i % 4);
        SetInk(pen, palette::Sky.Alpha(0.25f));
        AddOval(pen, x, y, size, size);
        // Keeps the path, so that the stronger ink can rim the same oval.
        cairo_fill_preserve(pen);
        SetInk(pen, palette::Sky.Alpha(0.8f));
        cairo_stroke(pen);
        SetInk(pen, Hex(0xFFFFFF));
        AddOval(pen, x - size * 0.35, y + size * 0.35, size * 0.25, size * 0.25);
        cairo_fill(pen);
    }
}

// A single touch of the soft brush takes it away: it is nowhere more opaque than that.
std::shared_ptr<Picture> Pimple(const Colour& ring, const Colour& top) {
    return Picture::Drawn(32, 32, [&](cairo_t* pen) {
        DrawCloud(pen, 0.5, 0.5, 0.36, 0.36, ring.Alpha(0.95f));
        // From here on paint lands only where the ring already is and leaves the alpha as it was,
        // so the dot cannot lift it above the ring's 0.95.
        cairo_set_operator(pen, CAIRO_OPERATOR_ATOP);
        SetInk(pen, top);
        AddOval(pen, 0.5, 0.5, 0.13, 0.13);
        cairo_fill(pen);
    });
}

// ---- Tattoos, seen on both upper arms ----

std::shared_ptr<Picture> Tattoo(int number) {
    return Picture::Drawn(512, 512, [&](cairo_t* pen) {
        // Turns the y axis round so that it counts up from the lower edge, which the shapes need
        // to stand upright.
        cairo_translate(pen, 0, 1);
        cairo_scale(pen, 1, -1);
        const Point place = TattooPlace();
        const Colour colours[] = {palette::PinkDeep, Hex(0x3F7FD0), Hex(0x7C5BC9),
                                  Hex(0x4FB7A8),     palette::Ink,  Hex(0xF2607A)};
        for (const double side : {-1.0, 1.0}) {
            // Mirrors the place about the middle of the texture: a place.x of 0.7 would give 0.3
            // and 0.7.
            const double x = 0.5 + side * (place.x - 0.5);
            // Numbers count from 1: 4 takes colours[3], and 7 would start again with the first. A
            // 0 would index before the array.
            SetInk(pen, colours[(number - 1) % 6]);
            // The remainder picks the shape: 1 and 4 are hearts, 2 and 5 stars, 3 and 6 flowers.
            if (number % 3 == 1) FillHeart(pen, x, place.y, 0.016);
            if (number % 3 == 2) FillStar(pen, x, place.y, 0.02);
            if (number % 3 == 0) FillFlower(pen, x, place.y, 0.02, colours[(number - 1) % 6]);
        }
    });
}

}  // namespace

void AddMakeup(Recipes& recipes) {
    // Only stores the closure; drawing waits until the recipe is called with a target. A closure
    // passed in may therefore hold copies, or references to things that outlive AddMakeup, but
    // none to its locals.
    const auto add = [&](std::string path, std::function<std::shared_ptr<Picture>()> make) {
        recipes.push_back(
            {path + ".png", "", [make = std::move(make)](const std::filesystem::path& target) {
                 make()->Write(target);
             }});
    };
    const auto item = [](const char* word, int number) {
        // The word serves as both folder and file name: "eyebrow" and 8 give
        // textures/makeup/eyebrow/eyebrow_008, to which add appends the ending.
        return fmt::format("textures/makeup/{0}/{0}_{1:03}", word, number);
    };
    // The captured row is an element of the table itself, so the reference still holds when the
    // loop has ended. The loops over the other tables count on the same.
    for (const auto& row : Brows)
        add(item("eyebrow", row.first), [&row] { return BrowPicture(row.second); });
    for (const auto& row : Irises)
        add(item("eyecolor", row.first), [&row] { return EyePicture(row.second); });
    for (const auto& row : Lashes)
        add(item("eyelash", row.first), [&row] { return LashPicture(row.second); });
    for (const auto& row : Shadows)
        add(item("eyeshadow", row.first), [&row] {
            return OnLidTexture(
                256, [&](cairo_t* pen) { Shadow(pen, row.second.first, row.second.second); });
        });
    for (const auto& row : Liners)
        add(item("eyeline", row.first),
            [&row] { return OnLidTexture(256, [&](cairo_t* pen) { Line(pen, row.second); }); });
    // The list holds pointers so that row refers to the real tables. Copies of the maps would
    // vanish with the list while the recipes still referred to them. gloss belongs to the list, so
    // it is copied into the closure.
    for (const auto& [rows, word, gloss] :
         {std::tuple(&Sticks, "lipstick", false), std::tuple(&Glosses, "lipgloss", true)})
        for (const auto& row : *rows)
            add(item(word, row.first), [&row, gloss = gloss] {
                return OnFaceTexture(512, [&](cairo_t* pen) { Lips(pen, row.second, gloss); });
            });
    // Here the counter is a local of the loop, so the closures take it by value.
    for (int i = 1; i <= 8; ++i)
        add(item("painting", i), [i] {
            return OnFaceTexture(
                512, [i](cairo_t* pen) { Outlined(pen, 0.011, [&] { Painting(pen, i); }); });
        });
    // Takes the colour of the powder.
    add("textures/makeup/cheek/cheek", [] {
        return OnFaceTexture(512, [](cairo_t* pen) {
            for (const double side : {-1.0, 1.0})
                DrawCloud(pen, side * facemap::Cheek.x, facemap::Cheek.y, 0.3, 0.26,
                          Hex(0xFFFFFF).Alpha(0.85f));
        });
    });

    // What the face shows before anything is painted on it.
    add("textures/makeup/default_cheek", [] { return FacePicture({}); });
    add("textures/makeup/default_lip",
        [] { return std::make_shared<Picture>(512, 512, glm::vec4(1, 1, 1, 0)); });
    add("textures/makeup/default_eyelid",
        [] { return std::make_shared<Picture>(256, 256, glm::vec4(1, 1, 1, 0)); });

    // Also a local, so the closures below copy it.
    const Colour white = Hex(0xFFFFFF);
    add("mask/eyeshadow_mask", [=] {
        return OnLidTexture(256, [=](cairo_t* pen) {
            SetInk(pen, white);
            OnEyes(pen, [&] {
                AddOval(pen, 0.03, 0.04, 0.39, 0.4);
                cairo_fill(pen);
            });
        });
    });
    add("mask/lip_mask", [=] {
        return OnFaceTexture(512, [=](cairo_t* pen) {
            SetInk(pen, white);
            // Reaches 0.01 further than the shape Lips fills, so the edge of the lips lies within
            // the mask.
            LipShape(pen, 0.01);
            cairo_fill(pen);
        });
    });
    add("mask/cheek_mask", [=] {
        return OnFaceTexture(512, [=](cairo_t* pen) {
            SetInk(pen, white);
            for (const double side : {-1.0, 1.0}) {
                // Slightly larger than the blush above, 0.32 by 0.28 against 0.3 by 0.26.
                AddOval(pen, side * facemap::Cheek.x, facemap::Cheek.y, 0.32, 0.28);
                cairo_fill(pen);
            }
        });
    });
    add("brush/brush", [=] {
        return Picture::Drawn(64, 64,
                              [=](cairo_t* pen) { DrawCloud(pen, 0.5, 0.5, 0.5, 0.5, white); });
    });

    // Layers over the whole face, in the order in which the spa treats them. Those that belong to
    // the skin get much warmer colours from it.
    const auto layer = [&](const char* name, FaceDrawing draw) {
        add(std::string("Spa/") + name,
            [draw = std::move(draw)] { return OnFaceTexture(512, draw); });
    };
    layer("cleanser_002", [](cairo_t* pen) { Specks(pen, Hex(0xA8998A), 16, 0.2, 0.5); });
    layer("mask_004", [](cairo_t* pen) { Specks(pen, Hex(0xDCC6B6), 11, 0.26, 0.4); });
    layer("noseStrip_001", [](cairo_t* pen) {
        SetInk(pen, Hex(0x9A7264).Alpha(0.8f));
        for (int i = 0; i < 9; ++i) {
            // The remainder gives the column and the whole division the row, of which the middle
            // one is shifted by 0.01. For i = 4 that makes x = 0.01 and y = Nose.y + 0.015.
            AddOval(pen, 0.035 * (i % 3 - 1) + 0.01 * (i / 3 % 2),
                    facemap::Nose.y + 0.05 - 0.035 * (i / 3), 0.008, 0.008);
            cairo_fill(pen);
        }
    });
    layer("steam_001", [](cairo_t* pen) {
        for (const double side : {-1.0, 1.0})
            DrawCloud(pen, side * 0.6, -0.5, 0.24, 0.2, Hex(0xFFC0C4).Alpha(0.3f));
    });
    layer("pouch_001", [](cairo_t* pen) {
        // Both places are given in texture coordinates, each for itself instead of mirrored; the
        // shift of 0.04 down is in face coordinates.
        for (const Point& at : {At(0.2524f, 0.7003f), At(0.6013f, 0.6958f)})
            DrawCloud(pen, at.x, at.y - 0.04, 0.22, 0.09, Hex(0xA98BB8).Alpha(0.75f));
    });
    layer("concealer", [](cairo_t* pen) {
        for (const Point& at : {At(0.2227f, 0.6328f), At(0.2617f, 0.5878f), At(0.5898f, 0.5938f),
                                At(0.6406f, 0.6055f)})
            DrawCloud(pen, at.x, at.y, 0.055, 0.05, Hex(0xB98566).Alpha(0.85f));
    });
    layer("foam_001", [](cairo_t* pen) {
        // No holes, so the foam covers eyes and mouth too. The bubbles have to come afterwards to
        // lie on top of it.
        Cream(pen, Hex(0xFFFFFF).Alpha(0.93f), false);
        Bubbles(pen);
    });
    layer("cream_001",
          [](cairo_t* pen) { Cream(pen, palette::Leaf.Mix(Hex(0xFFFFFF), 0.45f), true); });
    // What wet skin looks like: drops, and a shine on forehead, nose and cheeks.
    layer("water_001", [=](cairo_t* pen) {
        const double shines[][4] = {{0, 0.45, 0.4, 0.1},
                                    {0, -0.4, 0.05, 0.12},
                                    {-0.6, -0.45, 0.14, 0.1},
                                    {0.6, -0.45, 0.14, 0.1}};
        for (const auto& [x, y, width, height] : shines)
            DrawCloud(pen, x, y, width, height, Colour(white).Alpha(0.5f));
        for (int i = 0; i < 26; ++i) {
            // The spiral from Specks again. Drops come in three sizes, 0.018, 0.025 and 0.032, and
            // are stretched by 1.4 in height.
            const double angle = i * 2.39996, radius = 0.85 * std::sqrt((i + 0.5) / 26);
            const double x = radius * std::cos(angle), y = -0.2 + radius * std::sin(angle);
            const double size = 0.018 + 0.007 * (i % 3);
            SetInk(pen, palette::Sky.Alpha(0.8f));
            AddOval(pen, x, y, size, size * 1.4);
            cairo_fill(pen);
            SetInk(pen, white);
            AddOval(pen, x - size * 0.3, y + size * 0.5, size * 0.3, size * 0.4);
            cairo_fill(pen);
        }
    });
    add("Spa/pimple_001", [] { return Pimple(Hex(0xEE9A9C), Hex(0xFFF6E4)); });
    add("Spa/pimple_002", [] { return Pimple(Hex(0xF0B0AC), Hex(0xEA9A9A)); });

    // Six numbers use each colour in Tattoo once and each shape twice.
    for (int i = 1; i <= 6; ++i)
        add(fmt::format("tattoo/tattoo_{:03}", i), [i] { return Tattoo(i); });
}

}  // namespace models
