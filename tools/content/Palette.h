/*
 * Keeps shared colours as compile-time constants: Hex turns a 24-bit number into shares from 0 to
 * 1, and Mix and Alpha return new colours without changing the one they are called on.
 */
#pragma once

#include <array>
#include <cstdint>

// The colours of the whole game: a change here reaches every picture and model.
struct Colour {
    float r = 0, g = 0, b = 0, a = 1;

    // The bytes are red, green and blue from the top: 0xFF8FB8 holds 255, 143 and 184, which gives
    // about 1, 0.56 and 0.72.
    static constexpr Colour Hex(std::uint32_t rgb, float alpha = 1) {
        return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
                static_cast<float>(rgb & 255) / 255, alpha};
    }
    // A share of 0 keeps this colour and 1 gives the other; opacity is mixed too, and shares
    // beyond that range aren't clamped.
    constexpr Colour Mix(Colour other, float share) const {
        return {r + (other.r - r) * share, g + (other.g - g) * share, b + (other.b - b) * share,
                a + (other.a - a) * share};
    }
    constexpr Colour Alpha(float alpha) const { return {r, g, b, alpha}; }
};

namespace palette {
inline constexpr std::array<Colour, 4> Skins = {Colour::Hex(0xFFE0CC), Colour::Hex(0xF6C7A4),
                                                Colour::Hex(0xD99A73), Colour::Hex(0xA76B4A)};
inline constexpr Colour SkinShadow = Colour::Hex(0xB55D7C);
inline constexpr Colour White = Colour::Hex(0xFFF8F2);
inline constexpr Colour PinkPale = Colour::Hex(0xFFC7DA);
inline constexpr Colour Pink = Colour::Hex(0xFF8FB8);
inline constexpr Colour PinkDeep = Colour::Hex(0xE85A92);
inline constexpr Colour Leaf = Colour::Hex(0x8FD6A3);
inline constexpr Colour Sky = Colour::Hex(0x8FCDF2);
inline constexpr Colour Lilac = Colour::Hex(0xC7A8F0);
inline constexpr Colour Sun = Colour::Hex(0xFFD765);
inline constexpr Colour Peach = Colour::Hex(0xFFB38A);
inline constexpr Colour Ink = Colour::Hex(0x5A2A4C);
inline constexpr Colour Panel = Colour::Hex(0xFFF3F8);
}  // namespace palette
