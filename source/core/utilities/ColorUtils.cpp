/*
 * Converts colours between hex text, integer parts from 0 to 255 and hue, saturation and value,
 * and derives greys and opposites. The arithmetic works on the integer parts: reading them cuts
 * fractions off, so 0.5 becomes 127, and FromArgb divides by 255 to go back. FromArgb doesn't
 * clamp, so a part outside the range stays outside.
 */
#include "core/utilities/ColorUtils.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>

#include "engine/render/Texture.h"

namespace game {
namespace {

// How bright a colour is, in single precision like the colour itself.
float Luminance(const Color& color) {
    // The weights add up to 1, so white gives 1 and a grey its own level.
    return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
}

Color Gray(const Color& color, float level) {
    const int y = static_cast<int>(level * 255);
    return ColorUtils::FromArgb(ColorUtils::A(color), y, y, y);
}

}  // namespace

std::string ColorUtils::ColorToHex(Color32 color32, bool alpha) {
    std::string text = fmt::format("{:02X}{:02X}{:02X}", color32.r, color32.g, color32.b);
    return alpha ? text + fmt::format("{:02X}", color32.a) : text;
}

Color ColorUtils::HexToColor(std::string_view hex) {
    hex = hex.substr(0, 8);
    std::uint32_t number = 0;
    // Takes bare hex digits only: with a leading "#" or "0x" the text isn't read to its end, which
    // gives black.
    const auto [end, error] = std::from_chars(hex.begin(), hex.end(), number, 16);
    const bool isWhole = error == std::errc() && end == hex.end();
    if (!isWhole || (hex.size() != 6 && hex.size() != 8)) return Color::Black;
    // Six digits get full alpha: FF8000 becomes FF8000FF, read as red 255, green 128, blue 0,
    // alpha 255.
    if (hex.size() == 6) number = number << 8 | 0xFF;
    return FromArgb(number & 0xFF, number >> 24, number >> 16 & 0xFF, number >> 8 & 0xFF);
}

Color ColorUtils::FromArgb(int alpha, int red, int green, int blue) {
    return {red / 255.0f, green / 255.0f, blue / 255.0f, alpha / 255.0f};
}

float ColorUtils::GetHue(const Color& color) {
    const int r = R(color), g = G(color), b = B(color);
    const int max = std::max({r, g, b}), min = std::min({r, g, b});
    // Greys have no hue, and their range would be a zero divisor.
    if (max == min) return 0;
    const float range = static_cast<float>(max - min);
    const float red = (max - r) / range, green = (max - g) / range, blue = (max - b) / range;
    // Of two equal largest parts the later one counts.
    const float hue = b == max   ? 60 * (4 + green - red)
                      : g == max ? 60 * (2 + red - blue)
                                 : 60 * (6 + blue - green);
    // For red the sum lies between 300 and 420: 255, 128, 0 gives about 390 and so 30, while pure
    // red stays at 360.
    return hue > 360 ? hue - 360 : hue;
}

void ColorUtils::ColorToHSV(const Color& color, double& hue, double& saturation, double& value) {
    const int max = std::max({R(color), G(color), B(color)});
    const int min = std::min({R(color), G(color), B(color)});
    hue = GetHue(color);
    saturation = max == 0 ? 0 : 1 - static_cast<double>(min) / max;
    value = max / 255.0;
}

Color ColorUtils::ColorFromHSV(double hue, double saturation, double value) {
    // The circle has six sectors of 60 degrees; f is the place within one. Hue 30 at full
    // saturation and value gives sector 0, f 0.5 and t 128, so 255, 128, 0.
    const double turn = std::floor(hue / 60);
    const double f = hue / 60 - turn;
    const double full = value * 255;
    const auto nearest = [](double x) { return static_cast<int>(std::nearbyint(x)); };
    const int v = nearest(full);
    const int p = nearest(full * (1 - saturation));
    const int q = nearest(full * (1 - f * saturation));
    const int t = nearest(full * (1 - (1 - f) * saturation));
    // Hue 360 is sector 6 and wraps to 0, so the red that GetHue reports comes back as red.
    switch (static_cast<int>(std::fmod(turn, 6))) {
        case 0:
            return FromArgb(255, v, t, p);
        case 1:
            return FromArgb(255, q, v, p);
        case 2:
            return FromArgb(255, p, v, t);
        case 3:
            return FromArgb(255, p, q, v);
        case 4:
            return FromArgb(255, t, p, v);
        default:
            return FromArgb(255, v, p, q);
    }
}

Color ColorUtils::RGB2GRAY(const Color& color) {
    // The level runs from 0.42 for black to 0.72 for white, which is 107 to 183.
    return Gray(color, Luminance(color) * 0.3f + 0.42f);
}

Color ColorUtils::RGB2GRAYBlack(const Color& color) {
    // Here it runs from 0.175 to 0.325, which is 44 to 82.
    return Gray(color, (Luminance(color) * 0.3f + 0.35f) * 0.5f);
}

Color ColorUtils::Opposite(const Color& color) {
    return FromArgb(A(color), 255 - R(color), 255 - G(color), 255 - B(color));
}

void ColorUtils::SetTextureColor(Texture& texture, const Color& color) {
    std::ranges::fill(texture.EditPixels(), Color32(color));
}

}  // namespace game
