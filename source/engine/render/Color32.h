#pragma once

#include <cstdint>

#include "engine/object/Color.h"

namespace engine {

// A colour as textures store it: red, green, blue and alpha, 0 to 255.
struct Color32 {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;

    constexpr Color32() = default;
    constexpr Color32(std::uint8_t red, std::uint8_t green, std::uint8_t blue,
                      std::uint8_t alpha = 255)
        : r(red), g(green), b(blue), a(alpha) {}
    // Clamped to 0..1, times 255, cut off.
    explicit constexpr Color32(const Color& color)
        : r(Part(color.r)), g(Part(color.g)), b(Part(color.b)), a(Part(color.a)) {}

    constexpr Color ToColor() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }
    friend constexpr bool operator==(const Color32&, const Color32&) = default;

private:
    static constexpr std::uint8_t Part(float value) {
        return value >= 1 ? 255 : value > 0 ? static_cast<std::uint8_t>(value * 255) : 0;
    }
};

}  // namespace engine
