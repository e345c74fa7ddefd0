#include "engine/render/Texture.h"

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include <array>
#include <cstring>

#include "engine/device/Console.h"
#include "engine/render/Png.h"
#include "engine/resource/Files.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop

namespace engine {
namespace {

// Larger ones are no pictures of this game, but might be an attempt to use up all memory.
constexpr int LargestSide = 8192;

// Where a picture is clear it has no colour, but filtering mixes it into the edge: it takes that of
// the visible pixels around it.
std::vector<Color32> WithColoredEdges(const std::vector<Color32>& pixels, int width, int height) {
    std::vector<Color32> result = pixels;
    for (int y = 0; y < height; ++y) {
        const Color32* row = &pixels[static_cast<std::size_t>(y) * width];
        for (int x = 0; x < width; ++x) {
            if (row[x].a != 0) continue;
            int r = 0, g = 0, b = 0, count = 0;
            for (int j = std::max(y - 1, 0); j <= std::min(y + 1, height - 1); ++j) {
                for (int i = std::max(x - 1, 0); i <= std::min(x + 1, width - 1); ++i) {
                    const Color32& near = pixels[static_cast<std::size_t>(j) * width + i];
                    if (near.a == 0) continue;
                    r += near.r;
                    g += near.g;
                    b += near.b;
                    ++count;
                }
            }
            if (!count) continue;
            result[static_cast<std::size_t>(y) * width + x] =
                Color32(static_cast<std::uint8_t>(r / count), static_cast<std::uint8_t>(g / count),
                        static_cast<std::uint8_t>(b / count), 0);
        }
    }
    return result;
}

}  // namespace

Texture::Texture(int width, int height, Color32 color, bool hasAlpha)
    : Texture(width, height, hasAlpha, Bare()) {
    if (!hasAlpha) color.a = 255;
    m_pixels.assign(static_cast<std::size_t>(m_width) * m_height, color);
}

Texture::Texture(int width, int height, bool hasAlpha, Bare)
    : m_width(std::clamp(width, 1, LargestSide)),
      m_height(std::clamp(height, 1, LargestSide)),
      m_hasAlpha(hasAlpha) {}

Texture::~Texture() = default;

std::shared_ptr<Texture> Texture::Decode(std::string_view bytes, const std::string& name) {
    const auto* data = reinterpret_cast<const stbi_uc*>(bytes.data());
    const int size = static_cast<int>(bytes.size());
    int width = 0, height = 0, channels = 0;
    if (!stbi_info_from_memory(data, size, &width, &height, &channels) || width > LargestSide ||
        height > LargestSide) {
        Console::Error(fmt::format("{} is not a PNG or JPEG picture that can be shown", name));
        return nullptr;
    }
    const std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
        stbi_load_from_memory(data, size, &width, &height, &channels, 4), stbi_image_free);
    if (!pixels) {
        Console::Error(fmt::format("the picture {} is broken: {}", name, stbi_failure_reason()));
        return nullptr;
    }
    std::shared_ptr<Texture> texture(new Texture(width, height, channels % 2 == 0, Bare()));
    texture->m_isFromFile = true;
    texture->m_pixels.resize(static_cast<std::size_t>(width) * height);
    const std::size_t row = static_cast<std::size_t>(width) * 4;
    for (int y = 0; y < height; ++y)  // files begin at the upper edge
        std::memcpy(&texture->m_pixels[static_cast<std::size_t>(height - 1 - y) * width],
                    pixels.get() + row * y, row);
    return texture;
}

std::shared_ptr<Texture> Texture::ReadFile(const std::filesystem::path& file) {
    const auto bytes = Files::Read(file);
    return bytes ? Decode(*bytes, file.string()) : nullptr;
}

std::string Texture::EncodePng() const {
    return engine::EncodePng(GetPixels(), m_width, m_height, m_hasAlpha);
}

void Texture::SetPixels(std::vector<Color32> pixels) {
    if (pixels.size() != static_cast<std::size_t>(m_width) * m_height) {
        Console::Error(fmt::format("a texture of {} x {} can't take {} pixels", m_width, m_height,
                                   pixels.size()));
        return;
    }
    m_pixels = std::move(pixels);
}

void Texture::SetFilter(TextureFilter filter) {
    m_filter = filter;
    m_isSetUp = false;
}

void Texture::SetWrap(TextureWrap wrap) {
    m_wrap = wrap;
    m_isSetUp = false;
}

const std::shared_ptr<Texture>& Texture::White() {
    static const auto white = std::make_shared<Texture>(1, 1, Color32(255, 255, 255));
    return white;
}

unsigned Texture::GetGpuName() const {
    if (!m_gpu.Name()) {
        m_gpu.Make(GpuObject::Kind::Texture);
        m_isUploaded = m_isSetUp = false;
    }
    if (!m_isUploaded) Send();
    if (!m_isSetUp) {
        const bool smooth = m_filter == TextureFilter::Linear;
        const GLint wrap = m_wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        glBindTexture(GL_TEXTURE_2D, m_gpu.Name());
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                        !smooth        ? GL_NEAREST
                        : m_isFromFile ? GL_LINEAR_MIPMAP_LINEAR
                                       : GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
        m_isSetUp = true;
    }
    return m_gpu.Name();
}

void Texture::Send() const {
    m_isUploaded = true;
    if (m_pixels.empty()) return;
    glBindTexture(GL_TEXTURE_2D, m_gpu.Name());
    const std::vector<Color32> colored = m_isFromFile && m_hasAlpha
                                             ? WithColoredEdges(m_pixels, m_width, m_height)
                                             : std::vector<Color32>();
    const std::vector<Color32>& pixels = colored.empty() ? m_pixels : colored;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, m_width, m_height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels.data());
    if (m_isFromFile) glGenerateMipmap(GL_TEXTURE_2D);
}

}  // namespace engine
