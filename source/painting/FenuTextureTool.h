#pragma once

#include <memory>

#include "engine/render/Texture.h"
#include "painting/FenuColorBlend.h"

namespace game {

// What a texture keeps of its colours.
enum class TextureFormat { Alpha8 = 1, RGB24 = 3, RGBA32 = 4, ARGB32 = 5 };

// Makes plain textures, and dyes others.
class FenuTextureTool {
public:
    // None, with a message, for other formats than ARGB32.
    static std::shared_ptr<Texture> CreateColor32Texture(int width, int height, bool applied,
                                                         TextureFormat format,
                                                         const Color32& color);
    // All formats but RGBA32.
    static std::shared_ptr<Texture> CreateColorTexture(int width, int height, bool applied,
                                                       TextureFormat format, const Color& color);
    // Every pixel is blended with the colour, and made lighter or darker by the factor. It shows
    // when the texture is uploaded.
    static void BlendTextureColor(Texture& texture, const Color& color,
                                  const FenuColorBlend::BlendAlgorithm& blend, float factor);
    static void BlendTextureColorHSL(Texture& texture, float hue, float saturation, float lightness,
                                     const FenuColorBlend::BlendAlgorithm& blend, float factor);
};

}  // namespace game
