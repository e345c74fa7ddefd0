#pragma once

#include <string>
#include <string_view>

#include <glm/vec4.hpp>

namespace engine {

// Red, green, blue and alpha, each 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color() = default;
    constexpr Color(float red, float green, float blue, float alpha = 1)
        : r(red), g(green), b(blue), a(alpha) {}
    explicit constexpr Color(const glm::vec4& v) : r(v.r), g(v.g), b(v.b), a(v.a) {}
    constexpr glm::vec4 Vector() const { return {r, g, b, a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // From this colour (0) to the other (1); the share is clamped.
    Color Lerp(const Color& other, float share) const;

    // Reads "#RRGGBB" or "#RRGGBBAA"; false leaves the colour as it was.
    static bool Parse(std::string_view text, Color& color);
    // "#RRGGBB", with alpha appended where it isn't full.
    std::string Text() const;

    friend constexpr bool operator==(const Color&, const Color&) = default;

    static const Color White, Black, Clear;
};

}  // namespace engine
