/*
 * Converts colours between RGB and HSL. Hsl2Rgb derives two bounds from lightness and saturation
 * and lets H2Rgb place each channel between them, a third of the hue circle apart; Rgb2Hsl goes
 * the other way and drops alpha, which comes back as 1.
 */
#include "painting/FenuColorConvert.h"

#include <algorithm>

namespace game {

Color FenuColorConvert::Hsl2Rgb(float hue, float saturation, float lightness) {
    if (saturation == 0) return {lightness, lightness, lightness, 1};
    // Pure red, hue 0, saturation 1, lightness 0.5, gives t2 = 1 and t1 = 0, so red gets 1, green
    // and blue 0.
    const float t2 = lightness < 0.5f ? lightness * (1 + saturation)
                                      : lightness + saturation - lightness * saturation;
    const float t1 = 2 * lightness - t2;
    return {H2Rgb(t1, t2, hue + 1 / 3.0f), H2Rgb(t1, t2, hue), H2Rgb(t1, t2, hue - 1 / 3.0f), 1};
}

float FenuColorConvert::H2Rgb(float t1, float t2, float h) {
    // The shift by a third can leave the range by less than one turn, so one step suffices for
    // hues from 0 to 1.
    if (h < 0) ++h;
    if (h > 1) --h;
    if (6 * h < 1) return t1 + (t2 - t1) * 6 * h;
    if (2 * h < 1) return t2;
    if (3 * h < 2) return t1 + (t2 - t1) * (2 / 3.0f - h) * 6;
    return t1;
}

glm::vec3 FenuColorConvert::Rgb2Hsl(const Color& color) {
    const float highest = std::max({color.r, color.g, color.b});
    const float lowest = std::min({color.r, color.g, color.b});
    const float lightness = (highest + lowest) / 2, chroma = highest - lowest;
    // Greys have no hue, and the divisions below would be by zero.
    if (chroma == 0) return {0, 0, lightness};
    const float saturation =
        lightness < 0.5f ? chroma / (highest + lowest) : chroma / (2 - highest - lowest);
    float hue = color.r == highest   ? (color.g - color.b) / chroma
                : color.g == highest ? 2 + (color.b - color.r) / chroma
                                     : 4 + (color.r - color.g) / chroma;
    hue /= 6;
    // With red highest and blue above green the hue is negative: (1, 0, 0.5) gives -0.083, which
    // wraps to 0.917.
    if (hue < 0) ++hue;
    if (hue > 1) --hue;
    return {hue, saturation, lightness};
}

}  // namespace game
