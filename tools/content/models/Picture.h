#pragma once

#include <cairo.h>

#include <cstdint>
#include <filesystem>
#include <functional>
#include <glm/glm.hpp>
#include <memory>
#include <string>
#include <vector>

#include "../Palette.h"

namespace models {

glm::vec4 Rgba(const Colour& colour);
Colour Hex(std::uint32_t rgb);
std::string HexText(const Colour& colour);

// A small picture: the texture of a material, or what the camera saw.
class Picture {
public:
    Picture(int width, int height, const glm::vec4& colour = glm::vec4(0));
    // Drawn with Cairo in units of the whole picture's width, from the upper left corner.
    static std::shared_ptr<Picture> Drawn(int width, int height,
                                          const std::function<void(cairo_t*)>& draw);

    int Width() const { return m_Width; }
    int Height() const { return m_Height; }
    // Straight alpha, 0 to 1, row 0 at the top.
    glm::vec4& At(int x, int y) { return m_Pixels[static_cast<std::size_t>(y) * m_Width + x]; }
    const glm::vec4& At(int x, int y) const {
        return m_Pixels[static_cast<std::size_t>(y) * m_Width + x];
    }
    // Between the pixels; repeats beyond the edges.
    glm::vec4 Sample(const glm::vec2& uv) const;
    // With a line around all that isn't clear, in pixels.
    Picture Outlined(float width, const Colour& colour) const;
    // Puts another picture on top.
    void Place(const Picture& other, int x, int y);

    std::vector<std::uint8_t> Png() const;
    void Write(const std::filesystem::path& target) const;
    // With at most 256 colours, which makes a much smaller file of a picture with flat areas.
    void WriteSmall(const std::filesystem::path& target) const;

private:
    std::vector<std::uint8_t> Bytes() const;

    int m_Width, m_Height;
    std::vector<glm::vec4> m_Pixels;
};

}  // namespace models
