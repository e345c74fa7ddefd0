/*
 * Keeps a picture as floating-point colours with straight alpha and writes it as PNG. Drawn takes
 * over what Cairo painted, and Outlined uses Place to lay the original over its own line. On the
 * way out Bytes rounds to 8 bits, Encode packs and Save stores: Write keeps all colours, while
 * WriteSmall first gathers them into at most 256 groups and stores one index for each pixel.
 * Failures of libpng and of the file are thrown as std::runtime_error.
 */
#include "Picture.h"

#include <png.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <map>
#include <stdexcept>

namespace models {

glm::vec4 Rgba(const Colour& colour) {
    return {colour.r, colour.g, colour.b, colour.a};
}

Colour Hex(std::uint32_t rgb) {
    return Colour::Hex(rgb);
}

std::string HexText(const Colour& colour) {
    // Components are expected in 0 to 1. The mask keeps each to two digits, so that the text fits
    // its 8 characters, but it wraps and doesn't clamp: 258 would become 02. Alpha is left out.
    const auto byte = [](float value) { return static_cast<int>(std::lround(value * 255)); };
    char text[8];
    std::snprintf(text, sizeof text, "#%02X%02X%02X", byte(colour.r) & 255, byte(colour.g) & 255,
                  byte(colour.b) & 255);
    return text;
}

Picture::Picture(int width, int height, const glm::vec4& colour)
    : m_Width(width),
      m_Height(height),
      m_Pixels(static_cast<std::size_t>(width) * height, colour) {}

std::shared_ptr<Picture> Picture::Drawn(int width, int height,
                                        const std::function<void(cairo_t*)>& draw) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    cairo_t* pen = cairo_create(surface);
    // Both directions are scaled by the width, so units stay square: a picture of 768 by 384 ends
    // at y = 0.5.
    cairo_scale(pen, width, width);
    draw(pen);
    cairo_destroy(pen);
    // Cairo may still hold back drawing, so it has to be flushed before its memory is read.
    cairo_surface_flush(surface);

    auto picture = std::make_shared<Picture>(width, height);
    const std::uint8_t* rows = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < height; ++y) {
        // A row may be longer than its pixels, so rows are found by the stride, which counts
        // bytes.
        const auto* row = reinterpret_cast<const std::uint32_t*>(rows + y * stride);
        for (int x = 0; x < width; ++x) {
            const std::uint32_t pixel = row[x];
            const float alpha = static_cast<float>(pixel >> 24) / 255;
            // Clear pixels stay at zero, and the division below never meets an alpha of 0.
            if (alpha <= 0) continue;
            const glm::vec3 colour(pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255);
            // Cairo stores colours already multiplied by alpha. Dividing makes them straight
            // again: half clear white is stored as 128 of 255 with alpha 128, and comes out as 1.
            picture->At(x, y) = glm::vec4(colour / 255.0f / alpha, alpha);
        }
    }
    cairo_surface_destroy(surface);
    return picture;
}

glm::vec4 Picture::Sample(const glm::vec2& uv) const {
    // Pixels have their centres at halves, so the middle of the first one becomes exactly 0.
    // Colour and alpha are mixed independently, which lets the colour of clear pixels show at soft
    // edges.
    const glm::vec2 place = uv * glm::vec2(m_Width, m_Height) - 0.5f;
    const glm::vec2 corner = glm::floor(place);
    const glm::vec2 share = place - corner;
    const auto pixel = [&](int x, int y) {
        // The remainder of a negative number is negative in C++, hence the second step: at a width
        // of 8, -1 stays -1, plus 8 is 7, the last column.
        return At(((static_cast<int>(corner.x) + x) % m_Width + m_Width) % m_Width,
                  ((static_cast<int>(corner.y) + y) % m_Height + m_Height) % m_Height);
    };
    return glm::mix(glm::mix(pixel(0, 0), pixel(1, 0), share.x),
                    glm::mix(pixel(0, 1), pixel(1, 1), share.x), share.y);
}

Picture Picture::Outlined(float width, const Colour& colour) const {
    Picture line(m_Width, m_Height);
    const int reach = static_cast<int>(std::ceil(width));
    for (int y = 0; y < m_Height; ++y) {
        for (int x = 0; x < m_Width; ++x) {
            float covered = 0;
            // Takes the strongest pixel nearby, fading over the last pixel of distance: for a
            // width of 2, a solid pixel counts fully at distance 1, half at 2 and not at all at 3.
            // The picture doesn't grow, so a line beyond its edge is lost.
            for (int j = std::max(y - reach, 0); j <= std::min(y + reach, m_Height - 1); ++j)
                for (int i = std::max(x - reach, 0); i <= std::min(x + reach, m_Width - 1); ++i)
                    covered = std::max(
                        covered,
                        At(i, j).a * glm::clamp(width + 0.5f - glm::length(glm::vec2(i - x, j - y)),
                                                0.0f, 1.0f));
            if (covered > 0) line.At(x, y) = glm::vec4(colour.r, colour.g, colour.b, covered);
        }
    }
    line.Place(*this, 0, 0);
    return line;
}

void Picture::Place(const Picture& other, int x, int y) {
    for (int j = 0; j < other.m_Height; ++j) {
        for (int i = 0; i < other.m_Width; ++i) {
            // The other picture may stick out on any side, also with negative x or y; what lies
            // outside is skipped.
            if (x + i < 0 || y + j < 0 || x + i >= m_Width || y + j >= m_Height) continue;
            const glm::vec4 over = other.At(i, j);
            glm::vec4& under = At(x + i, y + j);
            // Straight alpha needs colours weighed by their cover and divided by the sum. Half
            // over half gives 0.5 + 0.5 * 0.5 = 0.75, of which the upper colour makes two thirds.
            // Where both are clear there is nothing to divide by.
            const float alpha = over.a + under.a * (1 - over.a);
            if (alpha <= 0) continue;
            under = glm::vec4(
                (glm::vec3(over) * over.a + glm::vec3(under) * under.a * (1 - over.a)) / alpha,
                alpha);
        }
    }
}

std::vector<std::uint8_t> Picture::Bytes() const {
    std::vector<std::uint8_t> bytes;
    bytes.reserve(m_Pixels.size() * 4);
    for (const glm::vec4& pixel : m_Pixels)
        for (int i = 0; i < 4; ++i)
            bytes.push_back(
                static_cast<std::uint8_t>(std::lround(glm::clamp(pixel[i], 0.0f, 1.0f) * 255)));
    return bytes;
}

namespace {

std::vector<std::uint8_t> Encode(png_image image, const void* pixels, const void* colours) {
    // Without memory to write to, libpng only reports the size it needs; the second call writes.
    // `image` is a copy, so the caller's stays as it was.
    png_alloc_size_t size = 0;
    if (!png_image_write_to_memory(&image, nullptr, &size, 0, pixels, 0, colours))
        throw std::runtime_error(image.message);
    std::vector<std::uint8_t> png(size);
    if (!png_image_write_to_memory(&image, png.data(), &size, 0, pixels, 0, colours))
        throw std::runtime_error(image.message);
    png.resize(size);
    return png;
}

png_image Facts(int width, int height) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGBA;
    return image;
}

void Save(const std::vector<std::uint8_t>& png, const std::filesystem::path& target) {
    std::ofstream file(target, std::ios::binary);
    file.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    // A stream stays failed, so this notices a file that couldn't be opened as well as a write
    // that went wrong.
    if (!file.flush()) throw std::runtime_error("can't write");
}

}  // namespace

std::vector<std::uint8_t> Picture::Png() const {
    // The temporary bytes live until the end of this statement, long enough for Encode.
    return Encode(Facts(m_Width, m_Height), Bytes().data(), nullptr);
}

void Picture::Write(const std::filesystem::path& target) const {
    Save(Png(), target);
}

namespace {

using Pixel = std::array<std::uint8_t, 4>;

// Colours that will share one place in a palette.
struct Group {
    std::vector<std::pair<Pixel, int>> colours;  // and how often each occurs
    int axis = 0;
    double spread = 0;  // along that axis, weighed by how much of the picture it is

    void Measure() {
        double total = 0;
        for (const auto& [colour, count] : colours) total += count;
        spread = -1;
        for (int i = 0; i < 4; ++i) {
            double sum = 0, squares = 0;
            for (const auto& [colour, count] : colours) {
                sum += count * static_cast<double>(colour[i]);
                squares += count * static_cast<double>(colour[i]) * colour[i];
            }
            // The squared distances from the mean, summed over all pixels. For three pixels of 0
            // and one of 4 that is 16 - 4 * 4 / 4 = 12. Large areas thus weigh more than rare
            // colours.
            const double wide = squares - sum * sum / total;
            if (wide <= spread) continue;
            spread = wide;
            axis = i;
        }
    }
    Pixel Mean() const {
        std::array<double, 4> sum{};
        double total = 0;
        for (const auto& [colour, count] : colours) {
            for (int i = 0; i < 4; ++i) sum[i] += count * static_cast<double>(colour[i]);
            total += count;
        }
        Pixel mean;
        for (int i = 0; i < 4; ++i)
            mean[i] = static_cast<std::uint8_t>(std::lround(sum[i] / total));
        return mean;
    }
    // Parts at the mean of the widest axis.
    Group Split() {
        const int middle = Mean()[axis];
        const auto upper = std::partition(colours.begin(), colours.end(), [&](const auto& entry) {
            return entry.first[axis] <= middle;
        });
        Group other;
        other.colours.assign(upper, colours.end());
        colours.erase(upper, colours.end());
        // Both are measured again because WriteSmall chooses the next group to part by its spread.
        Measure();
        other.Measure();
        return other;
    }
};

}  // namespace

void Picture::WriteSmall(const std::filesystem::path& target) const {
    const std::vector<std::uint8_t> bytes = Bytes();
    std::vector<Pixel> pixels;
    std::map<Pixel, int> counts;
    for (std::size_t i = 0; i < bytes.size(); i += 4) {
        pixels.push_back({bytes[i], bytes[i + 1], bytes[i + 2], bytes[i + 3]});
        // Clear pixels can't be told apart by eye, so they share one entry instead of using up the
        // palette with hidden colours.
        if (pixels.back()[3] == 0) pixels.back() = {};
        ++counts[pixels.back()];
    }
    std::vector<Group> groups(1);
    groups[0].colours.assign(counts.begin(), counts.end());
    groups[0].Measure();
    // An index has to fit in one byte, which sets the limit of 256.
    while (groups.size() < 256) {
        const auto widest =
            std::max_element(groups.begin(), groups.end(),
                             [](const Group& a, const Group& b) { return a.spread < b.spread; });
        // Stops early when parting gains next to nothing: two pixels that differ by 1 in one
        // channel have a spread of just 0.5.
        if (widest->spread <= 0.5) break;
        // Split is done before the vector grows. Growing can invalidate `widest`, so it is looked
        // up anew in each round.
        groups.push_back(widest->Split());
    }
    std::map<Pixel, std::uint8_t> places;
    std::vector<Pixel> palette;
    for (const Group& group : groups) {
        // The size before the mean is added is the place that mean will get, so index and palette
        // agree.
        for (const auto& entry : group.colours)
            places[entry.first] = static_cast<std::uint8_t>(palette.size());
        palette.push_back(group.Mean());
    }
    std::vector<std::uint8_t> chosen;
    for (const Pixel& pixel : pixels) chosen.push_back(places[pixel]);
    png_image image = Facts(m_Width, m_Height);
    // Now the pixels are indices, and the palette holds the colours as four bytes each, in the
    // order of RGBA.
    image.format = PNG_FORMAT_RGBA_COLORMAP;
    image.colormap_entries = static_cast<png_uint_32>(palette.size());
    Save(Encode(image, chosen.data(), palette.data()), target);
}

}  // namespace models
