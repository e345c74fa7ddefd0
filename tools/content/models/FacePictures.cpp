/*
 * Draws the pictures a face is made of with cairo: skin with cheeks, closed mouth and nose, then
 * eyes, lashes, brows and the open mouth. FacePicture works in face coordinates with y upwards,
 * and OnFaceTexture bends its drawing onto the texture. The eye, lash, brow and open mouth
 * pictures are drawn straight in units of the picture, with y downwards. LashPicture takes its
 * line from EyeEdge, so a change to that outline moves the lashes too. Later shapes cover earlier
 * ones, so the order of the calls matters.
 */
#include "FacePictures.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "Body.h"
#include "Shapes.h"

namespace models {
namespace {

using facemap::Point;

constexpr float Pi = glm::pi<float>();
// Faces are drawn this far around their middle before they are bent.
constexpr float Reach = 1.2f;

}  // namespace

// Angle 0 is the corner at the nose, at negative x; half of Pi is the top and Pi the outer corner.
// The outline is an ellipse whose sine and cosine are raised to powers below 1, which makes it
// fuller.
Point EyeEdge(float angle, const Face& face) {
    const float c = std::cos(angle), s = std::sin(angle);
    // The sign is kept apart, because pow gives no number for a negative value and a broken power.
    // A cosine of 0.5 becomes about 0.55 with the power 0.85.
    const auto square = [](float value, float power) {
        return std::copysign(std::pow(std::abs(value), power), value);
    };
    Point edge = {-facemap::EyeHalf.x * face.eyeWidth * square(c, 0.85f),
                  facemap::EyeHalf.y * face.eyeHeight * square(s, s > 0 ? 0.9f : 0.8f)};
    // The lower half is shallower. This has to come before the slant, which would otherwise be
    // squeezed as well.
    if (s < 0) edge.y *= 0.92f;
    // A shear, not a turn: without tilt, a point 0.2 towards the outer corner rises by 0.024, and
    // one as far towards the nose sinks by as much.
    edge.y += edge.x * (0.1f + face.eyeTilt) * 1.2f;
    return edge;
}

// Draws flat first, then asks for each texel which point of the face it shows. Going from texel to
// face leaves no holes, however the map bends.
std::shared_ptr<Picture> OnFaceTexture(int size, const FaceDrawing& draw) {
    const auto face = Picture::Drawn(1024, 1024, [&](cairo_t* pen) {
        // Puts the face's middle in the centre and turns y upwards: the point (0.6, 0.6) lands
        // 0.75 across and 0.25 down. The formula for place below is the same mapping, so the two
        // must change together.
        cairo_translate(pen, 0.5, 0.5);
        cairo_scale(pen, 0.5 / Reach, -0.5 / Reach);
        draw(pen);
    });
    auto texture = std::make_shared<Picture>(size, size);
    const auto side = static_cast<float>(size);
    for (int j = 0; j < size; ++j) {
        for (int i = 0; i < size; ++i) {
            // Texels are taken at their centres. Rows count from the top but the map's second
            // coordinate from the bottom, hence the 1 minus.
            const Point at = facemap::FromFace({(i + 0.5f) / side, 1 - (j + 0.5f) / side});
            const glm::vec2 place((at.x + Reach) / 2 / Reach, (Reach - at.y) / 2 / Reach);
            // Points beyond Reach take the colour just inside the rim of the drawing.
            texture->At(i, j) = face->Sample(glm::clamp(place, 0.002f, 0.998f));
        }
    }
    return texture;
}

std::shared_ptr<Picture> OnLidTexture(int size, const FaceDrawing& draw) {
    // This part is an upright rectangle of the face, so the pen's matrix is enough and nothing is
    // sampled again. The corner (from.x, to.y) lands top left and (to.x, from.y) bottom right.
    return Picture::Drawn(size, size, [&](cairo_t* pen) {
        const Point from = facemap::LidsFrom, to = facemap::LidsTo;
        cairo_scale(pen, 1 / (to.x - from.x), -1 / (to.y - from.y));
        cairo_translate(pen, -from.x, -to.y);
        draw(pen);
    });
}

void SetInk(cairo_t* pen, const Colour& colour) {
    cairo_set_source_rgba(pen, colour.r, colour.g, colour.b, colour.a);
}

// Only adds to the path; the caller fills or strokes it. Neither radius may be 0, as cairo takes a
// matrix without an inverse for an error and then stops drawing.
void AddOval(cairo_t* pen, double x, double y, double rx, double ry) {
    cairo_save(pen);
    cairo_translate(pen, x, y);
    cairo_scale(pen, rx, ry);
    // Without this, a line would run from the path's last point to the oval.
    cairo_new_sub_path(pen);
    cairo_arc(pen, 0, 0, 1, 0, 2 * Pi);
    // The path outlives the restore. With the scale gone, a stroke around the oval keeps an even
    // width.
    cairo_restore(pen);
}

// The colour has its own alpha in the middle, 0.7 of that at 45 per cent of the way out, and is
// clear on the rim. The path must be empty before the call, as an open one would be joined to the
// circle and filled with it.
void DrawCloud(cairo_t* pen, double x, double y, double rx, double ry, const Colour& colour) {
    cairo_save(pen);
    cairo_translate(pen, x, y);
    cairo_scale(pen, rx, ry);
    cairo_pattern_t* cloud = cairo_pattern_create_radial(0, 0, 0, 0, 0, 1);
    cairo_pattern_add_color_stop_rgba(cloud, 0, colour.r, colour.g, colour.b, colour.a);
    cairo_pattern_add_color_stop_rgba(cloud, 0.45, colour.r, colour.g, colour.b, colour.a * 0.7);
    cairo_pattern_add_color_stop_rgba(cloud, 1, colour.r, colour.g, colour.b, 0);
    // The source is fixed under the matrix of this moment, so the round gradient stretches with
    // the oval.
    cairo_set_source(pen, cloud);
    cairo_arc(pen, 0, 0, 1, 0, 2 * Pi);
    cairo_fill(pen);
    cairo_pattern_destroy(cloud);
    cairo_restore(pen);
}

void AddLid(cairo_t* pen) {
    // A curve whose two inner control points share a height comes three quarters of the way to it.
    // As 0.75 * 1.33 is about 1, the line hangs down to about LidLow in its middle.
    constexpr double x = facemap::EyeHalf.x,
                     low = facemap::LidEnd + 1.33 * (facemap::LidLow - facemap::LidEnd);
    // On an empty path this starts a new line; after other points it would be tied to them.
    cairo_line_to(pen, -0.86 * x, facemap::LidEnd - 0.02);
    cairo_curve_to(pen, -0.5 * x, low, 0.5 * x, low, 0.95 * x, facemap::LidEnd);
}

// The colours are those on very light skin; the material makes them darker.
std::shared_ptr<Picture> FacePicture(const Looks& looks) {
    return OnFaceTexture(512, [&](cairo_t* pen) {
        SetInk(pen, LightSkin);
        cairo_paint(pen);
        for (const double side : {-1.0, 1.0}) {
            const double x = side * facemap::Cheek.x, y = facemap::Cheek.y;
            DrawCloud(pen, x, y, 0.25, 0.25, Hex(0xFF9FA8).Alpha(0.75f * looks.blush));
            // Skips the freckles alone; the other cheek still gets its blush.
            if (!looks.freckles) continue;
            SetInk(pen, Hex(0xDDA58C));
            for (int i = -1; i <= 1; ++i) {
                AddOval(pen, x + 0.058 * i, y + (i == 0 ? 0.05 : 0.01), 0.012, 0.012);
                cairo_fill(pen);
            }
        }
        // Thin lashes alone would hardly show that an eye is shut; an open one hides this line.
        for (const double side : {-1.0, 1.0}) {
            // The test is the same for both sides, so the first round already ends the loop.
            if (looks.lashes >= 0.5f) break;
            cairo_save(pen);
            // Mirroring comes before moving, so the eye's middle lands on the wanted side and the
            // outer corner points away from the nose on both.
            cairo_scale(pen, side, 1);
            cairo_translate(pen, facemap::Eye.x, facemap::Eye.y);
            cairo_rectangle(pen, -0.18, -1, 0.36, 2);
            // Keeps what lies within 0.18 of the eye's middle to either side. Clipping also
            // empties the path, so AddLid starts afresh.
            cairo_clip(pen);
            AddLid(pen);
            SetInk(pen, looks.brow.Mix(palette::Ink, 0.6f));
            cairo_set_line_width(pen, 0.025);
            cairo_stroke(pen);
            cairo_restore(pen);
        }
        // The mouth: a smiling line between two soft lips.
        const double y = facemap::Mouth.y, w = 0.132;
        // Stays in force for the nose's line as well.
        cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
        SetInk(pen, looks.lips.Alpha(0.38f));
        // The upper lip goes out along its top, with a dip in the middle, and back along its lower
        // edge.
        cairo_move_to(pen, -0.8 * w, y - 0.012);
        cairo_curve_to(pen, -0.5 * w, y + 0.018, -0.3 * w, y + 0.026, -0.16 * w, y + 0.016);
        cairo_curve_to(pen, -0.05 * w, y + 0.004, 0.05 * w, y + 0.004, 0.16 * w, y + 0.016);
        cairo_curve_to(pen, 0.3 * w, y + 0.026, 0.5 * w, y + 0.018, 0.8 * w, y - 0.012);
        cairo_curve_to(pen, 0.3 * w, y - 0.045, -0.3 * w, y - 0.045, -0.8 * w, y - 0.012);
        cairo_fill(pen);
        SetInk(pen, looks.lips.Alpha(0.8f));
        cairo_move_to(pen, -0.66 * w, y - 0.03);
        cairo_curve_to(pen, -0.32 * w, y - 0.108, 0.32 * w, y - 0.108, 0.66 * w, y - 0.03);
        cairo_curve_to(pen, 0.3 * w, y - 0.052, -0.3 * w, y - 0.052, -0.66 * w, y - 0.03);
        cairo_fill(pen);
        // Comes last to cover the gap between the lips: in the middle the upper one ends near y -
        // 0.037, the lower one starts near y - 0.047, and this line is 0.02 wide around y -
        // 0.0375.
        SetInk(pen, looks.lips.Mix(palette::Ink, 0.55f));
        cairo_set_line_width(pen, 0.02);
        cairo_move_to(pen, -w, y);
        cairo_curve_to(pen, -0.5 * w, y - 0.05, 0.5 * w, y - 0.05, w, y);
        cairo_stroke(pen);
        // The nose: light on its tip, a touch of shade below.
        const double nose = facemap::Nose.y;
        SetInk(pen, Hex(0xFFFFFF).Alpha(0.75f));
        AddOval(pen, -0.008, nose + 0.028, 0.02, 0.015);
        cairo_fill(pen);
        SetInk(pen, Hex(0xD99AA0));
        cairo_set_line_width(pen, 0.021);
        cairo_move_to(pen, -0.042, nose - 0.032);
        cairo_curve_to(pen, -0.02, nose - 0.062, 0.02, nose - 0.062, 0.042, nose - 0.032);
        cairo_stroke(pen);
    });
}

std::shared_ptr<Picture> EyePicture(const Colour& iris) {
    return Picture::Drawn(256, 256, [&](cairo_t* pen) {
        SetInk(pen, Hex(0xFFFDFB));
        cairo_paint(pen);
        // The upper lid's shade on the white.
        cairo_pattern_t* lid = cairo_pattern_create_linear(0, 0, 0, 0.4);
        cairo_pattern_add_color_stop_rgba(lid, 0, 0.72, 0.6, 0.8, 0.95);
        cairo_pattern_add_color_stop_rgba(lid, 0.5, 0.8, 0.72, 0.88, 0.6);
        cairo_pattern_add_color_stop_rgba(lid, 1, 1, 1, 1, 0);
        cairo_set_source(pen, lid);
        cairo_paint(pen);
        cairo_pattern_destroy(lid);

        const double cx = 0.5, cy = 0.5, rx = 0.385, ry = 0.44;
        // This dark oval shows only as a ring, as the coloured one on top of it is about a tenth
        // smaller.
        SetInk(pen, iris.Mix(palette::Ink, 0.72f));
        AddOval(pen, cx, cy, rx, ry);
        cairo_fill(pen);
        cairo_pattern_t* glow = cairo_pattern_create_linear(0, cy - ry, 0, cy + ry);
        const Colour dark = iris.Mix(palette::Ink, 0.5f), light = iris.Mix(Hex(0xFFFFFF), 0.5f);
        cairo_pattern_add_color_stop_rgb(glow, 0, dark.r, dark.g, dark.b);
        cairo_pattern_add_color_stop_rgb(glow, 0.55, iris.r, iris.g, iris.b);
        cairo_pattern_add_color_stop_rgb(glow, 1, light.r, light.g, light.b);
        cairo_set_source(pen, glow);
        AddOval(pen, cx, cy, rx * 0.88, ry * 0.9);
        cairo_fill(pen);
        cairo_pattern_destroy(glow);
        // A glow from below, the pupil, and two white lights.
        SetInk(pen, iris.Mix(Hex(0xFFFFFF), 0.62f).Alpha(0.55f));
        // Has to come before the pupil, which covers its upper end.
        AddOval(pen, cx, cy + 0.25, rx * 0.6, ry * 0.28);
        cairo_fill(pen);
        SetInk(pen, palette::Ink.Mix(Hex(0x000000), 0.2f));
        AddOval(pen, cx, cy - 0.02, rx * 0.46, ry * 0.48);
        cairo_fill(pen);
        SetInk(pen, Hex(0xFFFFFF));
        AddOval(pen, cx - 0.13, cy - 0.18, 0.115, 0.13);
        cairo_fill(pen);
        AddOval(pen, cx + 0.15, cy + 0.19, 0.058, 0.064);
        cairo_fill(pen);
    });
}

// Follows the upper edge of the eye; drawn for an eye whose outer corner is on the right.
std::shared_ptr<Picture> LashPicture(const LashStyle& style) {
    return Picture::Drawn(256, 256, [&](cairo_t* pen) {
        // Share 0 starts just above the nose's corner and share 1 ends at 1.08 Pi, a little past
        // the outer corner and below it. The result is in units of the picture.
        const auto place = [](float share) {
            const Point edge = EyeEdge((0.02f + 1.06f * share) * Pi);
            return glm::dvec2(0.5 + 0.5 * edge.x / LashHalf.x, 0.5 - 0.5 * edge.y / LashHalf.y);
        };
        // A direction of length 1 away from a point just below the picture's middle, so lashes fan
        // out.
        const auto out = [&](float share) {
            return glm::normalize(place(share) - glm::dvec2(0.5, 0.52));
        };
        SetInk(pen, style.colour);
        // A band that swells towards the outer corner and runs out on both ends.
        constexpr int Steps = 48;
        const auto thick = [&](float share) {
            return (0.016 + 0.05 * Ease(0.1f, 0.85f, share)) * Ease(0, 0.12f, share) *
                   Ease(0.95f, 0.72f, share) * style.thick;
        };
        // First the edge towards the eye, from the nose outwards, then the outer edge back, so
        // that both make one closed outline. This side dips a little into the eye.
        for (int i = 0; i <= Steps; ++i) {
            const float share = static_cast<float>(i) / Steps;
            const glm::dvec2 p =
                place(share) - out(share) * 0.016 * static_cast<double>(Ease(1, 0.9f, share));
            cairo_line_to(pen, p.x, p.y);
        }
        for (int i = Steps; i >= 0; --i) {
            const float share = static_cast<float>(i) / Steps;
            const glm::dvec2 p = place(share) + out(share) * thick(share);
            cairo_line_to(pen, p.x, p.y);
        }
        cairo_close_path(pen);
        cairo_fill(pen);
        for (const LashStyle::Flick& flick : style.flicks) {
            // Curved, and more so towards the outer corner.
            const double length = flick.length, lean = 0.35 * (flick.share * 2 - 1);
            // The root spans from 0.05 further out to 0.07 further in, on the eye's edge, so it
            // merges with the band.
            const glm::dvec2 low = place(flick.share + 0.05f), high = place(flick.share - 0.07f);
            const glm::dvec2 way = glm::normalize(out(flick.share) + glm::dvec2(lean, -0.25));
            const glm::dvec2 tip =
                place(flick.share) + out(flick.share) * thick(flick.share) + way * length;
            // At share 0.5 both factors are 0.5 and the bend lies on the straight way to the tip.
            // At 0.9 the second is 0.18, so the lash is almost at the tip's height halfway out.
            const glm::dvec2 bend =
                tip - glm::dvec2(way.x * 0.5, way.y * (0.9 - 0.8 * flick.share)) * length;
            cairo_move_to(pen, low.x, low.y);
            cairo_curve_to(pen, bend.x, bend.y + 0.01, bend.x, bend.y + 0.01, tip.x, tip.y);
            cairo_curve_to(pen, bend.x - 0.01, bend.y - 0.02, bend.x - 0.02, bend.y - 0.02, high.x,
                           high.y);
            cairo_close_path(pen);
            cairo_fill(pen);
        }
        // An empty function would throw when called.
        if (style.extra) style.extra(pen);
    });
}

// The outer end is on the right.
std::shared_ptr<Picture> BrowPicture(const BrowStyle& style) {
    return Picture::Drawn(256, 128, [&](cairo_t* pen) {
        SetInk(pen, style.colour);
        // A change of length moves only the outer end, to 0.88 at length 1; the inner end stays.
        const double thick = 0.05 * style.thick, end = 0.5 + 0.38 * style.length;
        // A straight brow whose outer end hangs would look sad.
        const double flat = 0.27, top = flat - 0.14 * style.arch,
                     low = 0.25 + 0.08 * std::min(style.arch, 1.0f) - 0.1 * style.tilt;
        cairo_move_to(pen, 0.14, flat - 0.02);
        cairo_curve_to(pen, 0.34, top, 0.64, top + 0.01, end, low);
        // Back along the lower edge. Both edges meet in the outer end, which makes it pointed,
        // while the inner one is 1.3 times thick high and rounded.
        cairo_curve_to(pen, 0.66, top + 0.04 + 0.9 * thick, 0.36, top + 0.02 + 1.2 * thick, 0.16,
                       flat - 0.02 + 1.3 * thick);
        cairo_curve_to(pen, 0.1, flat + thick, 0.1, flat, 0.14, flat - 0.02);
        cairo_fill(pen);
    });
}

std::shared_ptr<Picture> MouthPicture() {
    return Picture::Drawn(128, 98, [&](cairo_t* pen) {
        const auto shape = [pen] {
            cairo_move_to(pen, 0.08, 0.12);
            cairo_curve_to(pen, 0.3, 0.24, 0.7, 0.24, 0.92, 0.12);
            cairo_curve_to(pen, 0.94, 0.46, 0.72, 0.7, 0.5, 0.7);
            cairo_curve_to(pen, 0.28, 0.7, 0.06, 0.46, 0.08, 0.12);
        };
        shape();
        // The tongue and the teeth reach beyond the mouth, and the clip cuts them to its shape.
        cairo_save(pen);
        cairo_clip(pen);
        SetInk(pen, Hex(0x9C3450));
        cairo_paint(pen);
        SetInk(pen, Hex(0xFF8FA0));
        AddOval(pen, 0.5, 0.72, 0.26, 0.2);
        cairo_fill(pen);
        SetInk(pen, Hex(0xFFFFFF));
        AddOval(pen, 0.5, 0.13, 0.33, 0.13);
        cairo_fill(pen);
        cairo_restore(pen);
        // The clip used up the path, so it is laid again. The outline comes after the restore, or
        // the clip would cut off its outer half.
        shape();
        SetInk(pen, Hex(0x7A2A46));
        cairo_set_line_join(pen, CAIRO_LINE_JOIN_ROUND);
        cairo_set_line_width(pen, 0.05);
        cairo_stroke(pen);
    });
}

}  // namespace models
