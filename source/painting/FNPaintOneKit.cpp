/*
 * Paints brush strokes directly into the target texture, pixel by pixel. The constructors set up
 * the texture and install PaintPixel as PaintPixelFunc; PaintTarget then passes each pixel through
 * that function and writes the result back with UpdateTargetPixel, which keeps the higher opacity.
 */
#include "painting/FNPaintOneKit.h"

#include <algorithm>

namespace game {
namespace {

constexpr const char* Name = "Morvane.Fenuvale.FNPaintOneKit";

}  // namespace

FNPaintOneKit::FNPaintOneKit(SceneObject* object, const std::string& property) {
    if (Init(object, property, Name)) InitTexture(Name);
    UseOwnStep();
}

FNPaintOneKit::FNPaintOneKit(const std::shared_ptr<Material>& material,
                             const std::string& property) {
    if (Init(material, property, Name)) InitTexture(Name);
    UseOwnStep();
}

FNPaintOneKit::FNPaintOneKit(const std::shared_ptr<Material>& material, const std::string& property,
                             int width, int height, const Color& color) {
    if (Init(material, property, Name)) InitTexture(width, height, color);
    UseOwnStep();
}

void FNPaintOneKit::UseOwnStep() {
    // The function holds this, so the kit must stay at its address as long as the function may be
    // called.
    PaintPixelFunc = [this](Color32 pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                            Color32 mixColor, Color32 patternColor) {
        return PaintPixel(pixel, maskAlpha, brushAlpha, mixColor, patternColor);
    };
}

void FNPaintOneKit::PaintTarget(std::size_t pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                                Color32 patternColor) {
    Color32& target = mTargetTexture->EditPixels()[pixel];
    UpdateTargetPixel(target, PaintPixelFunc(target, maskAlpha, brushAlpha, CurrentBrush->MixColor,
                                             patternColor));
}

void FNPaintOneKit::UpdateTargetPixel(Color32& target, Color32 color) {
    // Only the opacity is kept, not the colour: paint of alpha 120 on a pixel of 200 shows the new
    // colour at 200.
    color.a = std::max(color.a, target.a);
    target = color;
}

Color32 FNPaintOneKit::PaintPixel(Color32 pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                                  Color32 mixColor, Color32 patternColor) const {
    // The mask only decides whether a pixel is painted; its strength doesn't enter the result.
    if (maskAlpha == 0 || brushAlpha == 0) return pixel;
    Color32 painted = Mix(patternColor, mixColor);
    // In CanvasArea mode the pattern's transparency limits the brush: pattern 80 and brush 200
    // give 80, in other modes 200.
    painted.a = CurrentPattern->PatternFillMode == FillMode::CanvasArea
                    ? std::min(patternColor.a, brushAlpha)
                    : brushAlpha;
    return painted;
}

}  // namespace game
