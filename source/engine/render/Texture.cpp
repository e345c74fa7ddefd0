/*
 * Turns PNG and JPEG bytes, or pixels set by the program, into textures on the GPU. A decoded
 * texture knows its size at once, while its pixels are unpacked as a separate task whose result
 * Settle collects. GetGpuName makes the GPU object when it is first asked for, lets Send fill it
 * and sets filter and wrap again after a change. Once sent, pixels that came from a file are
 * dropped, and Settle unpacks them again from the kept bytes if somebody asks. Edited pixels have
 * no such source, so they stay in memory.
 */
#include "engine/render/Texture.h"

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include <cstring>

#include "engine/device/Console.h"
#include "engine/render/PictureFile.h"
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

// Where a picture is clear it has no colour, but filtering mixes it into the edge: it takes that of
// the visible pixels around it.
void ColorEdges(std::vector<Color32>& pixels, int width, int height) {
    for (int y = 0; y < height; ++y) {
        Color32* row = &pixels[static_cast<std::size_t>(y) * width];
        for (int x = 0; x < width; ++x) {
            if (row[x].a != 0) continue;
            int r = 0, g = 0, b = 0, count = 0;
            // The neighbourhood is 3 x 3, cut off at the edges of the picture.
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
            // It stays clear, so pixels filled earlier in this pass don't count for their
            // neighbours, and colour spreads by one pixel only.
            row[x] =
                Color32(static_cast<std::uint8_t>(r / count), static_cast<std::uint8_t>(g / count),
                        static_cast<std::uint8_t>(b / count), 0);
        }
    }
}

// The next smaller level of a picture: each pixel is the mean of four, and of their colours as much
// as is seen of each.
std::vector<Color32> Halved(const std::vector<Color32>& pixels, int width, int height) {
    // An odd last row or column is left out: 5 pixels become 2, made from the first 4. A side of 1
    // stays 1, and its one row or column is then read twice.
    const int halfWidth = std::max(width / 2, 1), halfHeight = std::max(height / 2, 1);
    std::vector<Color32> result(static_cast<std::size_t>(halfWidth) * halfHeight);
    Color32* target = result.data();
    for (int y = 0; y < halfHeight; ++y) {
        const Color32* lower = &pixels[static_cast<std::size_t>(2 * y) * width];
        const Color32* upper = height > 1 ? lower + width : lower;
        for (int x = 0; x < halfWidth; ++x) {
            const int left = 2 * x, right = std::min(left + 1, width - 1);
            const Color32 &a = lower[left], &b = lower[right], &c = upper[left], &d = upper[right];
            const int alpha = a.a + b.a + c.a + d.a;
            const auto mean = [&](std::uint8_t Color32::*part) {
                // Equal weights do when all four are clear, where alpha would divide by zero, or
                // all solid. Otherwise alpha is the weight: one solid pixel with red 200 beside
                // three clear ones gives red 200 and alpha 64, not a darkened red 50.
                const int sum = alpha == 0 || alpha == 4 * 255
                                    ? (a.*part + b.*part + c.*part + d.*part + 2) / 4
                                    : (a.*part * a.a + b.*part * b.a + c.*part * c.a +
                                       d.*part * d.a + alpha / 2) /
                                          alpha;
                return static_cast<std::uint8_t>(sum);
            };
            *target++ = Color32(mean(&Color32::r), mean(&Color32::g), mean(&Color32::b),
                                static_cast<std::uint8_t>((alpha + 2) / 4));
        }
    }
    return result;
}

// All of them, down to a single pixel.
std::vector<std::vector<Color32>> SmallerLevels(const std::vector<Color32>& pixels, int width,
                                                int height) {
    std::vector<std::vector<Color32>> levels;
    // 256 x 64 gives eight levels: 128 x 32 and so on to 4 x 1, 2 x 1 and 1 x 1.
    while (width > 1 || height > 1) {
        levels.push_back(Halved(levels.empty() ? pixels : levels.back(), width, height));
        width = std::max(width / 2, 1);
        height = std::max(height / 2, 1);
    }
    return levels;
}

const stbi_uc* Data(std::string_view bytes) {
    return reinterpret_cast<const stbi_uc*>(bytes.data());
}

}  // namespace

// The size is read from the header first, so a picture that is too large is turned down before it
// is unpacked. Then all of it is decoded, because a good header says nothing about the rest.
bool IsPictureFile(const std::string& bytes) {
    int width = 0, height = 0, channels = 0;
    const int size = static_cast<int>(bytes.size());
    if (!stbi_info_from_memory(Data(bytes), size, &width, &height, &channels) ||
        width > Texture::LargestFromServer || height > Texture::LargestFromServer)
        return false;
    const std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
        stbi_load_from_memory(Data(bytes), size, &width, &height, &channels, 4), stbi_image_free);
    return !!pixels;
}

Texture::Texture(int width, int height, Color32 color, bool hasAlpha)
    : Texture(width, height, hasAlpha, Bare()) {
    if (!hasAlpha) color.a = 255;
    // Counts with the members, which the other constructor has clamped, not with the parameters: a
    // width of 0 has become 1.
    m_pixels.assign(static_cast<std::size_t>(m_width) * m_height, color);
}

Texture::Texture(int width, int height, bool hasAlpha, Bare)
    : m_width(std::clamp(width, 1, LargestSide)),
      m_height(std::clamp(height, 1, LargestSide)),
      m_hasAlpha(hasAlpha) {}

Texture::~Texture() = default;

// Waits for the pixels, so unlike DecodeMeanwhile it can return null for a picture that breaks off
// after its header.
std::shared_ptr<Texture> Texture::Decode(std::string_view bytes, const std::string& name,
                                         int largestSide) {
    auto texture = DecodeMeanwhile(std::string(bytes), name, largestSide);
    return texture && texture->Settle() ? texture : nullptr;
}

std::shared_ptr<Texture> Texture::ReadFile(const std::filesystem::path& file) {
    const auto bytes = Files::Read(file);
    return bytes ? Decode(*bytes, file.string()) : nullptr;
}

// Only the header is checked here. Damage further on shows when Settle takes the result; the
// texture then keeps its size, without the picture.
std::shared_ptr<Texture> Texture::DecodeMeanwhile(std::string bytes, const std::string& name,
                                                  int largestSide) {
    int width = 0, height = 0, channels = 0;
    if (!stbi_info_from_memory(Data(bytes), static_cast<int>(bytes.size()), &width, &height,
                               &channels) ||
        width > largestSide || height > largestSide) {
        Console::Error(fmt::format("{} is not a PNG or JPEG picture that can be shown", name));
        return nullptr;
    }
    // Two channels are grey with alpha and four are colour with alpha, so an even number means
    // alpha.
    std::shared_ptr<Texture> texture(new Texture(width, height, channels % 2 == 0, Bare()));
    texture->m_hasLevels = true;
    texture->m_source = std::make_shared<Source>(Source{std::move(bytes), name});
    texture->BeginUnpacking();
    texture->m_unpacking->Begin();
    return texture;
}

void Texture::BeginUnpacking() const {
    // The task holds its own share of the source, so the bytes outlive the texture or a reset of
    // m_source while it runs.
    m_unpacking.emplace([source = m_source] { return Unpack(*source); });
}

// Works from the source alone and touches no texture. A fault is returned in the picture and
// logged by Settle.
Texture::Picture Texture::Unpack(const Source& source) {
    const auto& [bytes, name] = source;
    Picture picture;
    int width = 0, height = 0, channels = 0;
    const std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
        stbi_load_from_memory(Data(bytes), static_cast<int>(bytes.size()), &width, &height,
                              &channels, 4),
        stbi_image_free);
    if (!pixels) {
        picture.fault = fmt::format("the picture {} is broken: {}", name, stbi_failure_reason());
        return picture;
    }
    const std::size_t row = static_cast<std::size_t>(width) * sizeof(Color32);
    picture.pixels.resize(static_cast<std::size_t>(width) * height);
    // The rows are turned over, since textures begin at the lower edge: of three rows, the file's
    // first becomes row 2.
    for (int y = 0; y < height; ++y)  // files begin at the upper edge
        std::memcpy(&picture.pixels[static_cast<std::size_t>(height - 1 - y) * width],
                    pixels.get() + row * y, row);
    if (channels % 2 == 0) ColorEdges(picture.pixels, width, height);
    // A driver that draws in software needs longer to get ready for this than all of it takes here.
    picture.smaller = SmallerLevels(picture.pixels, width, height);
    return picture;
}

// Makes sure that m_pixels is filled, and returns false only in the call that finds the picture
// broken.
bool Texture::Settle() const {
    if (!m_unpacking) {
        // Pixels are there, or there is no file to get them from. Empty pixels with a source mean
        // that Send has dropped them.
        if (!m_pixels.empty() || !m_source) return true;
        BeginUnpacking();
    }
    Picture picture = m_unpacking->Take();
    m_unpacking.reset();
    m_pixels = std::move(picture.pixels);
    // Once uploaded, the GPU has the smaller levels, and only the pixels are wanted back.
    if (!m_isUploaded) m_smaller = std::move(picture.smaller);
    if (picture.fault.empty()) return true;
    Console::Error(picture.fault);
    // Without the source the broken bytes aren't tried again, and pixels of the full size give
    // callers and Send something that fits.
    m_source.reset();
    m_pixels.resize(static_cast<std::size_t>(m_width) * m_height);
    return false;
}

const std::vector<Color32>& Texture::GetPixels() const {
    Settle();
    return m_pixels;
}

std::vector<Color32>& Texture::EditPixels() {
    Settle();
    // The file no longer matches what the caller is about to write. Were the source kept, Send
    // would drop the edited pixels and Settle would bring back the old ones; the smaller levels
    // are out of date as well.
    m_source.reset();
    m_smaller.clear();
    return m_pixels;
}

std::string Texture::EncodePng() const {
    return engine::EncodePng(GetPixels(), m_width, m_height, m_hasAlpha);
}

void Texture::SetPixels(std::vector<Color32> pixels) {
    // GetPixels and Send count on exactly width times height pixels.
    if (pixels.size() != static_cast<std::size_t>(m_width) * m_height) {
        Console::Error(fmt::format("a texture of {} x {} can't take {} pixels", m_width, m_height,
                                   pixels.size()));
        return;
    }
    EditPixels() = std::move(pixels);
}

void Texture::SetFilter(TextureFilter filter) {
    m_filter = filter;
    m_isSetUp = false;
}

void Texture::KeepLevels() {
    if (m_hasLevels) return;
    m_hasLevels = true;
    m_gpu.Free();  // there it has room for itself only
}

void Texture::SetWrap(TextureWrap wrap) {
    m_wrap = wrap;
    m_isSetUp = false;
}

const std::shared_ptr<Texture>& Texture::White() {
    static const auto white = std::make_shared<Texture>(1, 1, Color32(255, 255, 255));
    return white;
}

// Needs a context that can draw. When nothing has changed it only returns the name.
unsigned Texture::GetGpuName() const {
    if (!m_gpu.Name()) {
        m_gpu.Make(GpuObject::Kind::Texture);
        // A new object has neither room, pixels nor settings, whatever the one before it had.
        m_hasRoom = m_isUploaded = m_isSetUp = false;
    }
    if (!m_isUploaded) Send();
    if (!m_isSetUp) {
        const bool smooth = m_filter == TextureFilter::Linear;
        const GLint wrap = m_wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        glBindTexture(GL_TEXTURE_2D, m_gpu.Name());
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
        // Smaller levels are used with linear filtering only; nearest reads the full picture at
        // any distance.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                        !smooth       ? GL_NEAREST
                        : m_hasLevels ? GL_LINEAR_MIPMAP_LINEAR
                                      : GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
        m_isSetUp = true;
    }
    return m_gpu.Name();
}

// False means that the pixels are still being unpacked and the caller should ask again. True
// doesn't promise an upload: without a context that can draw, GetGpuName does it later.
bool Texture::SendAhead() const {
    if (m_unpacking && !m_unpacking->IsReady()) return false;
    if (GpuObject::CanDraw()) GetGpuName();
    return true;
}

void Texture::Send() const {
    // This must come before m_isUploaded is set, or Settle would throw away the smaller levels
    // that are sent below.
    Settle();
    m_isUploaded = true;
    if (m_pixels.empty()) return;
    if (m_hasLevels && m_smaller.empty()) m_smaller = SmallerLevels(m_pixels, m_width, m_height);
    glBindTexture(GL_TEXTURE_2D, m_gpu.Name());
    // This storage can't be resized and may be made only once for each object, so later uploads
    // just fill it again. The full picture is one level more than m_smaller has.
    if (std::exchange(m_hasRoom, true) == false)
        glTexStorage2D(GL_TEXTURE_2D, static_cast<GLsizei>(m_smaller.size()) + 1, GL_RGBA8, m_width,
                       m_height);
    int level = 0, width = m_width, height = m_height;
    // Each call goes one level down and halves the size by the same rule as SmallerLevels, so the
    // order must be from large to small.
    const auto send = [&](const std::vector<Color32>& pixels) {
        glTexSubImage2D(GL_TEXTURE_2D, level++, 0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE,
                        pixels.data());
        width = std::max(width / 2, 1);
        height = std::max(height / 2, 1);
    };
    send(m_pixels);
    for (const std::vector<Color32>& pixels : m_smaller) send(pixels);
    m_smaller.clear();
    // Assigning nothing would keep the room.
    if (m_source) std::vector<Color32>().swap(m_pixels);
}

}  // namespace engine
