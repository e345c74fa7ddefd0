/*
 * Keeps the strokes in layers apart from the original pixels and mixes both into the texture that
 * is shown. PaintKit works out which pixels a tap covers and hands each to PaintTarget, which
 * changes the current layer and then remakes the shown pixel from all layers. The constructors
 * call Begin only when there is a texture; without it the original pixels stay empty, no layer can
 * be chosen, and so CanPaint stays false.
 */
#include "painting/FenuMakeupPaintKit.h"

#include <algorithm>

namespace game {
namespace {

constexpr const char* Name = "Morvane.Fenuvale.FenuMakeupPaintKit";
constexpr unsigned Opaque = 255;

}  // namespace

FenuMakeupPaintKit::FenuMakeupPaintKit(SceneObject* object, const std::string& property) {
    if (Init(object, property, Name) && InitTexture(Name)) Begin();
}

FenuMakeupPaintKit::FenuMakeupPaintKit(const std::shared_ptr<Material>& material,
                                       const std::string& property) {
    if (Init(material, property, Name) && InitTexture(Name)) Begin();
}

FenuMakeupPaintKit::FenuMakeupPaintKit(const std::shared_ptr<Material>& material,
                                       const std::string& property, int width, int height,
                                       const Color& color) {
    if (!Init(material, property, Name)) return;
    InitTexture(width, height, color);
    Begin();
}

void FenuMakeupPaintKit::Begin() {
    // Taken before the first stroke, because every later mix and reset starts from these pixels.
    mTargetOriginPixels = mTargetTexture->GetPixels();
    PaintPixelFunc = [this](Color32 pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                            Color32 mixColor, Color32 patternColor) {
        return PaintPixel(pixel, maskAlpha, brushAlpha, mixColor, patternColor);
    };
}

void FenuMakeupPaintKit::SetCurrentCanvasLayer(int id) {
    if (mTargetOriginPixels.empty()) return;
    // A known number gives back its layer with the paint still on it. Entries of a map don't move
    // when others are added, so the pointer stays good.
    m_current = &mCanvasLayers.try_emplace(id, id, mTargetOriginPixels.size()).first->second;
}

void FenuMakeupPaintKit::PaintTarget(std::size_t pixel, std::uint8_t maskAlpha,
                                     std::uint8_t brushAlpha, Color32 patternColor) {
    Color32& layer = m_current->LayerPixels[pixel];
    // Erasing goes round PaintPixelFunc, so a replaced function changes painting only.
    layer = IsEraseMode ? ErasePixel(layer, maskAlpha, brushAlpha)
                        : PaintPixelFunc(layer, maskAlpha, brushAlpha, CurrentBrush->MixColor,
                                         patternColor);
    UpdateTargetPixel(pixel);
}

Color32 FenuMakeupPaintKit::PaintPixel(Color32 pixel, std::uint8_t maskAlpha,
                                       std::uint8_t brushAlpha, Color32 mixColor,
                                       Color32 patternColor) const {
    // The paint mask only says where paint may land, not how much of it.
    if (maskAlpha == 0 || brushAlpha == 0) return pixel;
    // With 200 there and 100 from the brush, the alpha stops at 255, or at 180 if a canvas-wide
    // pattern has that alpha. Only the alpha builds up over several taps; the colour is replaced
    // each time.
    const int most = CurrentPattern->PatternFillMode == FillMode::CanvasArea ? patternColor.a : 255;
    Color32 painted = Mix(patternColor, mixColor);
    painted.a = static_cast<std::uint8_t>(std::min(pixel.a + brushAlpha, most));
    return painted;
}

void FenuMakeupPaintKit::UpdateTargetPixel(std::size_t pixel) {
    unsigned cover = 0, red = 0, green = 0, blue = 0;
    const auto add = [&](const Color32& color, unsigned weight) {
        red += weight * color.r;
        green += weight * color.g;
        blue += weight * color.b;
        cover += weight;
    };
    for (const auto& [id, layer] : mCanvasLayers) {
        const Color32& color = layer.LayerPixels[pixel];
        // From the top down, each layer takes its alpha out of what is left of 255. Alphas of 200
        // and 100 weigh 200 and 55, and nothing remains for the original.
        add(color, std::min<unsigned>(color.a, Opaque - cover));
        if (cover == Opaque) break;
    }
    const Color32& origin = mTargetOriginPixels[pixel];
    const unsigned alpha = std::max<unsigned>(cover, origin.a);
    // The original gets the rest, so the weights add up to exactly 255 and no channel can overflow
    // after the division.
    add(origin, Opaque - cover);
    const auto channel = [](unsigned sum) { return static_cast<std::uint8_t>(sum / Opaque); };
    mTargetTexture->EditPixels()[pixel] = {channel(red), channel(green), channel(blue),
                                           static_cast<std::uint8_t>(alpha)};
}

void FenuMakeupPaintKit::UpdateAll() {
    for (std::size_t i = 0; i < mTargetOriginPixels.size(); ++i) UpdateTargetPixel(i);
    mTargetTexture->Upload();
}

void FenuMakeupPaintKit::ResetCurrentLayer() {
    if (!m_current || !mTargetTexture) return;
    m_current->Reset();
    // The other layers keep their paint, so every pixel has to be mixed again.
    UpdateAll();
}

void FenuMakeupPaintKit::Reset() {
    if (!mTargetTexture) return;
    for (auto& [id, layer] : mCanvasLayers) layer.Reset();
    // With all layers clear, mixing would give just the original pixels, so they are copied. The
    // layers themselves stay, and with them the current one.
    mTargetTexture->SetPixels(mTargetOriginPixels);
    mTargetTexture->Upload();
}

}  // namespace game
