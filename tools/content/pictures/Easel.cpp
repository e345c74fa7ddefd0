/*
 * Paints paths onto a cairo surface and gives them a relief that cairo itself doesn't offer. Shape
 * turns a path into a Mask of coverage, blurs a copy of it into a hill, reads light and shade from
 * the hill's slopes and paints the coloured tile back. Outline and Rim stroke straight onto the
 * surface, so they have to come before the shapes that cover their inner halves. Between calls
 * m_Outer keeps, in device pixels, the path that later inside shapes are clipped to.
 */
#include "Easel.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <vector>

namespace {

// The coverage of a shape on the part of the picture that it touches.
struct Mask {
    int x = 0, y = 0, width = 0, height = 0;
    std::vector<float> cover;

    // Outside the mask there is no cover, so the shading may look beyond its edges.
    float At(int px, int py) const {
        if (px < 0 || py < 0 || px >= width || py >= height) return 0;
        return cover[static_cast<std::size_t>(py) * width + px];
    }
};

// A running sum over the 2 * radius + 1 values around each one; those past the ends count as 0.
// With radius 1, 0 0 1 0 0 becomes 0 ⅓ ⅓ ⅓ 0. The step is 1 along a row and the mask's width down
// a column.
void BlurLine(float* line, int count, int step, int radius, std::vector<float>& copy) {
    copy.resize(count);
    for (int i = 0; i < count; ++i) copy[i] = line[static_cast<std::size_t>(i) * step];
    const float share = 1.f / static_cast<float>(2 * radius + 1);
    float sum = 0;
    for (int i = 0; i < std::min(radius, count); ++i) sum += copy[i];
    for (int i = 0; i < count; ++i) {
        if (i + radius < count) sum += copy[i + radius];
        line[static_cast<std::size_t>(i) * step] = sum * share;
        if (i >= radius) sum -= copy[i - radius];
    }
}

// Three box blurs come close to a round one.
void Blur(Mask& mask, double pixels) {
    // 5.1 pixels give radius 3, so three passes spread the cover by 9 pixels.
    const int radius = std::max(1, static_cast<int>(std::lround(pixels / 1.7)));
    std::vector<float> copy;
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < mask.height; ++y)
            BlurLine(&mask.cover[static_cast<std::size_t>(y) * mask.width], mask.width, 1, radius,
                     copy);
        for (int x = 0; x < mask.width; ++x)
            BlurLine(&mask.cover[x], mask.height, mask.width, radius, copy);
    }
}

float Step(float from, float to, float value) {
    const float t = std::clamp((value - from) / (to - from), 0.f, 1.f);
    return t * t * (3 - 2 * t);
}

Colour Lit(Colour colour) {
    return colour.Mix(Colour::Hex(0xFFFDF6), 0.55f);
}

// Shadows are tinted lilac, those of greens blue: lilac would turn them grey.
Colour Shaded(Colour colour) {
    // Green has to lead the stronger of red and blue by more than 0.04 to count, and counts fully
    // from 0.18.
    const float green = Step(0.04f, 0.18f, colour.g - std::max(colour.r, colour.b));
    return {colour.r * (0.94f - 0.2f * green), colour.g * (0.76f + 0.11f * green),
            colour.b * (0.92f + 0.04f * green), colour.a};
}

}  // namespace

Easel::Easel(double width, double height, double pixelsPerUnit, double ink, double pale)
    : m_Scale(pixelsPerUnit),
      m_Ink(ink),
      m_Pale(pale),
      m_Surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32,
                                           static_cast<int>(std::lround(width * pixelsPerUnit)),
                                           static_cast<int>(std::lround(height * pixelsPerUnit)))),
      m_Pen(cairo_create(m_Surface)) {
    // From here on paths are given in units; code that works in pixels has to set the identity
    // matrix first.
    cairo_scale(m_Pen, pixelsPerUnit, pixelsPerUnit);
    cairo_set_line_cap(m_Pen, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(m_Pen, CAIRO_LINE_JOIN_ROUND);
}

Easel::~Easel() {
    if (m_Outer) cairo_path_destroy(m_Outer);
    cairo_destroy(m_Pen);
    cairo_surface_destroy(m_Surface);
}

// The mix may change the alpha, so the colour's own is put back.
Colour Easel::Fade(Colour colour) const {
    const Colour faded = colour.Mix(palette::White, static_cast<float>(m_Pale));
    return faded.Alpha(colour.a);
}

Colour Easel::InkFor(const Paste& paste) const {
    return Fade(palette::Ink.Mix(paste.bottom, static_cast<float>(m_Pale > 0 ? 0.55 : 0.08)));
}

// Lines around things keep their width whatever the size of the figure, so they are laid on in
// pixels.
void Easel::Stroke(const Path& path, const Paste& paste, double width, Colour colour) {
    cairo_save(m_Pen);
    cairo_new_path(m_Pen);
    path(m_Pen);
    // The line's width is turned into pixels while the figure's transformation still holds. The
    // path's points are already fixed by then, so the identity matrix changes only the pen. A
    // stroke lies half on either side of its path, hence twice the width: a line of 8 pixels with
    // ink 3 at scale 2 gets 8 + 12 = 20.
    double lineX = paste.line, lineY = 0;
    cairo_user_to_device_distance(m_Pen, &lineX, &lineY);
    cairo_identity_matrix(m_Pen);
    cairo_set_line_width(m_Pen, std::hypot(lineX, lineY) + 2 * width * m_Scale);
    cairo_set_source_rgba(m_Pen, colour.r, colour.g, colour.b, 1);
    cairo_stroke(m_Pen);
    cairo_restore(m_Pen);
}

void Easel::Outline(const Path& path, const Paste& paste) {
    if (!paste.bare && !paste.inside && paste.blur == 0 && m_Ink > 0)
        Stroke(path, paste, m_Ink, InkFor(paste));
}

void Easel::Rim(const Path& path, const Paste& paste, double width, Colour colour) {
    if (!paste.bare && !paste.inside && paste.blur == 0) Stroke(path, paste, width, colour);
}

void Easel::Shape(const Path& path, const Paste& paste) {
    cairo_t* pen = m_Pen;
    cairo_save(pen);
    // m_Outer is in device pixels, so it is added under the identity matrix; the inner restore
    // brings the transformation back but keeps the path for the clip. Without an earlier outer
    // shape nothing is clipped.
    if (paste.inside && m_Outer) {
        cairo_save(pen);
        cairo_identity_matrix(pen);
        cairo_new_path(pen);
        cairo_append_path(pen, m_Outer);
        cairo_restore(pen);
        cairo_clip(pen);
    }
    if (!paste.bare && paste.blur == 0 && m_Ink > 0)
        Stroke(path, paste, m_Ink * 0.6, InkFor(paste));

    cairo_new_path(pen);
    path(pen);
    cairo_matrix_t matrix;
    cairo_get_matrix(pen, &matrix);
    // The square root of the area's scale, one factor even for uneven scaling: 2 across and 8 down
    // give 4.
    const double size = std::sqrt(std::abs(matrix.xx * matrix.yy - matrix.xy * matrix.yx));
    const double line = paste.line * size;
    cairo_identity_matrix(pen);
    cairo_path_t* device = cairo_copy_path(pen);
    double left, top, right, bottom;
    cairo_set_line_width(pen, std::max(line, 1.0));
    if (line > 0)
        cairo_stroke_extents(pen, &left, &top, &right, &bottom);
    else
        cairo_fill_extents(pen, &left, &top, &right, &bottom);
    cairo_new_path(pen);

    // How far the light creeps in from the edge.
    const double thick = line > 0 ? line : std::min(right - left, bottom - top);
    // 15% of the thickness, from one pixel to 9 units: at scale 2, 100 pixels give 15, but 200
    // give 18 instead of 30.
    const double depth = std::clamp(thick * 0.15, 1.0, 9 * m_Scale);
    const double cloud = paste.blur * size;
    const int margin = static_cast<int>(std::ceil(cloud > 0 ? cloud * 2.5 : depth * 2)) + 2;
    const int wholeWidth = cairo_image_surface_get_width(m_Surface);
    const int wholeHeight = cairo_image_surface_get_height(m_Surface);
    Mask mask;
    // Only the picture and a margin around it are kept, however far the shape reaches. From -50 to
    // 30 with margin 12, x is -12 and the width 54.
    mask.x = std::max(static_cast<int>(std::floor(left)) - margin, -margin);
    mask.y = std::max(static_cast<int>(std::floor(top)) - margin, -margin);
    mask.width = std::min(static_cast<int>(std::ceil(right)), wholeWidth) + margin - mask.x;
    mask.height = std::min(static_cast<int>(std::ceil(bottom)), wholeHeight) + margin - mask.y;
    if (mask.width > 0 && mask.height > 0 && right > left && bottom > top) {
        cairo_surface_t* cover =
            cairo_image_surface_create(CAIRO_FORMAT_A8, mask.width, mask.height);
        cairo_t* brush = cairo_create(cover);
        cairo_set_line_cap(brush, CAIRO_LINE_CAP_ROUND);
        cairo_set_line_join(brush, CAIRO_LINE_JOIN_ROUND);
        cairo_translate(brush, -mask.x, -mask.y);
        cairo_append_path(brush, device);
        cairo_set_line_width(brush, line);
        line > 0 ? cairo_stroke(brush) : cairo_fill(brush);
        cairo_destroy(brush);
        cairo_surface_flush(cover);
        mask.cover.resize(static_cast<std::size_t>(mask.width) * mask.height);
        const unsigned char* bytes = cairo_image_surface_get_data(cover);
        const int coverStride = cairo_image_surface_get_stride(cover);
        for (int y = 0; y < mask.height; ++y)
            for (int x = 0; x < mask.width; ++x)
                mask.cover[static_cast<std::size_t>(y) * mask.width + x] =
                    static_cast<float>(bytes[y * coverStride + x]) / 255;
        cairo_surface_destroy(cover);

        Mask hill;
        // A cloud blurs the cover itself. Otherwise only the copy is blurred, so the shape's edge
        // stays crisp; a flat shape leaves the hill empty and gets no shading.
        if (cloud > 0)
            Blur(mask, cloud);
        else if (!paste.flat) {
            hill = mask;
            Blur(hill, depth);
        }

        cairo_surface_t* tile =
            cairo_image_surface_create(CAIRO_FORMAT_ARGB32, mask.width, mask.height);
        cairo_surface_flush(tile);
        unsigned char* out = cairo_image_surface_get_data(tile);
        const int stride = cairo_image_surface_get_stride(tile);
        const int lean = std::max(1, static_cast<int>(std::lround(depth * 0.6)));
        const Colour from = Fade(paste.top), to = Fade(paste.bottom);
        for (int y = 0; y < mask.height; ++y) {
            const float share = Step(static_cast<float>(top), static_cast<float>(bottom),
                                     static_cast<float>(y + mask.y));
            const Colour base = from.Mix(to, share);
            const Colour lit = Lit(base), shaded = Shaded(base);
            auto* row =
                reinterpret_cast<std::uint32_t*>(out + static_cast<std::ptrdiff_t>(y) * stride);
            for (int x = 0; x < mask.width; ++x) {
                const float cover = mask.At(x, y) * base.a;
                if (cover <= 0) continue;
                Colour c = base;
                // On the upper left side the hill rises towards the lower right, so the slope is
                // positive and the colour gets lighter: 0.8 - 0.2 = 0.6 is full light. On level
                // ground both samples are equal and the colour stays.
                if (!hill.cover.empty()) {
                    // The slope of the rounded surface towards the lamp in the upper left.
                    const float slope = hill.At(x + lean, y + lean) - hill.At(x - lean, y - lean);
                    c = slope > 0 ? c.Mix(lit, Step(0.06f, 0.5f, slope))
                                  : c.Mix(shaded, Step(0.05f, 0.42f, -slope));
                }
                const auto byte = [&](float v) {
                    return static_cast<std::uint32_t>(std::lround(v * 255));
                };
                // Cairo expects colours already multiplied by alpha: pure red at half cover is 128
                // in both alpha and red.
                row[x] = byte(cover) << 24 | byte(c.r * cover) << 16 | byte(c.g * cover) << 8 |
                         byte(c.b * cover);
            }
        }
        cairo_surface_mark_dirty(tile);
        cairo_set_source_surface(pen, tile, mask.x, mask.y);
        cairo_paint(pen);
        cairo_surface_destroy(tile);
    }
    cairo_restore(pen);
    // Inside shapes and clouds leave m_Outer alone, so several in a row share one outer shape. Any
    // other shape hands its path over, even when nothing of it was painted.
    if (paste.inside || paste.blur > 0) {
        cairo_path_destroy(device);
        return;
    }
    if (m_Outer) cairo_path_destroy(m_Outer);
    m_Outer = device;
}

void Easel::Lay(const Easel& layer) {
    cairo_save(m_Pen);
    cairo_identity_matrix(m_Pen);
    // Pixel for pixel, whatever the pen's transformation: a layer 400 high on a picture of 600
    // starts at row 200.
    cairo_set_source_surface(m_Pen, layer.m_Surface, 0,
                             cairo_image_surface_get_height(m_Surface) -
                                 cairo_image_surface_get_height(layer.m_Surface));
    cairo_paint(m_Pen);
    cairo_restore(m_Pen);
}

void Easel::Write(const std::filesystem::path& target) const {
    const cairo_status_t status = cairo_surface_write_to_png(m_Surface, target.c_str());
    if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error(cairo_status_to_string(status));
}
