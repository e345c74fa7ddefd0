#pragma once

#include <string>
#include <string_view>

#include "core/Namespace.h"
#include "engine/render/Color32.h"

namespace engine {
class Texture;
}

namespace game {

class ColorUtils {
public:
    // "FF8000", with alpha "FF800040".
    static std::string ColorToHex(Color32 color32, bool alpha);
    // From six digits, or eight with alpha; opaque black for what begins otherwise.
    static Color HexToColor(std::string_view hex);
    // From 0 to 255 each.
    static Color FromArgb(int alpha, int red, int green, int blue);
    static int R(const Color& color) { return static_cast<int>(color.r * 255); }
    static int G(const Color& color) { return static_cast<int>(color.g * 255); }
    static int B(const Color& color) { return static_cast<int>(color.b * 255); }
    static int A(const Color& color) { return static_cast<int>(color.a * 255); }

    // In degrees: above 0 and up to 360, which is red; 0 for greys.
    static float GetHue(const Color& color);
    static void ColorToHSV(const Color& color, double& hue, double& saturation, double& value);
    static Color ColorFromHSV(double hue, double saturation, double value);
    // A lightened and a darkened grey.
    static Color RGB2GRAY(const Color& color);
    static Color RGB2GRAYBlack(const Color& color);
    static Color Opposite(const Color& color);

    // Every pixel; the caller uploads the texture.
    static void SetTextureColor(Texture& texture, const Color& color);
};

class ColorExtensions {
public:
    static std::string ToHex(const Color& color, bool alpha) {
        return ColorUtils::ColorToHex(Color32(color), alpha);
    }
};

}  // namespace game
