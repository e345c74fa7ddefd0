#include "Picture.h"

#include <png.h>

#include <cmath>
#include <cstdio>
#include <fstream>
#include <stdexcept>

namespace models {

glm::vec4 Rgba(const Colour& colour) {
    return {colour.r, colour.g, colour.b, colour.a};
}

Colour Hex(std::uint32_t rgb) {
    return Colour::Hex(rgb);
}

std::string HexText(const Colour& colour) {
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
    cairo_scale(pen, width, width);
    draw(pen);
    cairo_destroy(pen);
    cairo_surface_flush(surface);

    auto picture = std::make_shared<Picture>(width, height);
    const std::uint8_t* rows = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < height; ++y) {
        const auto* row = reinterpret_cast<const std::uint32_t*>(rows + y * stride);
        for (int x = 0; x < width; ++x) {
            const std::uint32_t pixel = row[x];
            const float alpha = static_cast<float>(pixel >> 24) / 255;
            if (alpha <= 0) continue;
            const glm::vec3 colour(pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255);
            picture->At(x, y) = glm::vec4(colour / 255.0f / alpha, alpha);
        }
    }
    cairo_surface_destroy(surface);
    return picture;
}

glm::vec4 Picture::Sample(const glm::vec2& uv) const {
    const glm::vec2 place = uv * glm::vec2(m_Width, m_Height) - 0.5f;
    const glm::vec2 corner = glm::floor(place);
    const glm::vec2 share = place - corner;
    const auto pixel = [&](int x, int y) {
        return At(((static_cast<int>(corner.x) + x) % m_Width + m_Width) % m_Width,
                  ((static_cast<int>(corner.y) + y) % m_Height + m_Height) % m_Height);
    };
    return glm::mix(glm::mix(pixel(0, 0), pixel(1, 0), share.x),
                    glm::mix(pixel(0, 1), pixel(1, 1), share.x), share.y);
}

void Picture::Place(const Picture& other, int x, int y) {
    for (int j = 0; j < other.m_Height; ++j) {
        for (int i = 0; i < other.m_Width; ++i) {
            if (x + i < 0 || y + j < 0 || x + i >= m_Width || y + j >= m_Height) continue;
            const glm::vec4 over = other.At(i, j);
            glm::vec4& under = At(x + i, y + j);
            const float alpha = over.a + under.a * (1 - over.a);
            if (alpha <= 0) continue;
            under = glm::vec4(
                (glm::vec3(over) * over.a + glm::vec3(under) * under.a * (1 - over.a)) / alpha,
                alpha);
        }
    }
}

std::vector<std::uint8_t> Picture::Png() const {
    std::vector<std::uint8_t> bytes;
    bytes.reserve(m_Pixels.size() * 4);
    for (const glm::vec4& pixel : m_Pixels)
        for (int i = 0; i < 4; ++i)
            bytes.push_back(
                static_cast<std::uint8_t>(std::lround(glm::clamp(pixel[i], 0.0f, 1.0f) * 255)));

    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(m_Width);
    image.height = static_cast<png_uint_32>(m_Height);
    image.format = PNG_FORMAT_RGBA;
    png_alloc_size_t size = 0;
    if (!png_image_write_to_memory(&image, nullptr, &size, 0, bytes.data(), 0, nullptr))
        throw std::runtime_error(image.message);
    std::vector<std::uint8_t> png(size);
    if (!png_image_write_to_memory(&image, png.data(), &size, 0, bytes.data(), 0, nullptr))
        throw std::runtime_error(image.message);
    png.resize(size);
    return png;
}

void Picture::Write(const std::filesystem::path& target) const {
    const std::vector<std::uint8_t> png = Png();
    std::ofstream file(target, std::ios::binary);
    file.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    if (!file.flush()) throw std::runtime_error("can't write");
}

}  // namespace models
