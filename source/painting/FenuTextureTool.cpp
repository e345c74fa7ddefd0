/*
 * Makes textures of a single colour and blends a colour into existing ones. Both makers first
 * check the format, then share Create, which uploads only if asked to. A refused format gives a
 * null pointer, so callers have to check the result. Dyeing works on the pixels in place, and the
 * HSL form only converts its colour before it hands over to the RGB one.
 */
#include "painting/FenuTextureTool.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/object/Enums.h"
#include "painting/FenuColorConvert.h"

namespace game {
namespace {

std::shared_ptr<Texture> Refuse(const char* operation, TextureFormat format) {
    Console::Error(fmt::format("FenuTextureTool->{}: texture format [{}] NOT supported.", operation,
                               EnumText(format)));
    return nullptr;
}

std::shared_ptr<Texture> Create(int width, int height, bool applied, bool hasAlpha,
                                const Color32& color) {
    auto texture = std::make_shared<Texture>(width, height, color, hasAlpha);
    if (applied) texture->Upload();
    return texture;
}

}  // namespace

std::shared_ptr<Texture> FenuTextureTool::CreateColor32Texture(int width, int height, bool applied,
                                                               TextureFormat format,
                                                               const Color32& color) {
    // Checked before anything is made, so a refusal leaves no texture behind.
    if (format != TextureFormat::ARGB32) return Refuse("CreateColor32Texture", format);
    return Create(width, height, applied, true, color);
}

std::shared_ptr<Texture> FenuTextureTool::CreateColorTexture(int width, int height, bool applied,
                                                             TextureFormat format,
                                                             const Color& color) {
    if (format == TextureFormat::RGBA32) return Refuse("CreateColorTexture", format);
    // What is nothing but alpha is white.
    const bool isColored = format != TextureFormat::Alpha8;
    // RGB24 is the one format made without alpha. For Alpha8 the given red, green and blue are
    // dropped and only the alpha is used.
    return Create(width, height, applied, format != TextureFormat::RGB24,
                  Color32(isColored ? color : Color::White.WithAlpha(color.a)));
}

void FenuTextureTool::BlendTextureColor(Texture& texture, const Color& color,
                                        const FenuColorBlend::BlendAlgorithm& blend, float factor) {
    for (Color32& pixel : texture.EditPixels()) {
        // The pixel goes in first and the dye second, which matters for blends that treat the two
        // differently.
        const Color mixed = blend(pixel.ToColor(), color);
        // The factor leaves alpha alone: at 0.5 a pixel gets half as bright but no more
        // transparent.
        pixel = Color32(Color(mixed.r * factor, mixed.g * factor, mixed.b * factor, mixed.a));
    }
}

void FenuTextureTool::BlendTextureColorHSL(Texture& texture, float hue, float saturation,
                                           float lightness,
                                           const FenuColorBlend::BlendAlgorithm& blend,
                                           float factor) {
    // Converted once for the whole texture; the blend itself sees RGB values.
    BlendTextureColor(texture, FenuColorConvert::Hsl2Rgb(hue, saturation, lightness), blend,
                      factor);
}

}  // namespace game
