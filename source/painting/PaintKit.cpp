/*
 * Turns points of a stroke into taps, and taps into single pixels. Init finds the material and its
 * property, and InitTexture then puts a texture of the kit's own there; it relies on the material
 * that Init has stored. Paint fills the way from the last point with taps, PaintTap cuts each to
 * the texture and looks up brush shape, paint mask and pattern for every pixel, and PaintTarget of
 * the derived class decides what becomes of it. The last point and the painting flag carry a
 * stroke from one call to the next.
 */
#include "painting/PaintKit.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Console.h"
#include "engine/render/Renderer.h"

namespace game {
namespace {

constexpr float LongestJump = 0.25f;  // of the texture

// Along one axis: which pixels a tap covers, and where in the brush's shape it begins.
struct Span {
    int first, count;
    float step, start;

    // A tap of 10 pixels at corner -3 with a shape 20 wide has a step of 2 and starts at 1, the
    // middle of its first pixel. Cutting off 3 pixels leaves 7 and moves the start to 7, so the
    // visible part keeps its place in the shape. A tap wholly outside ends with a count below 1.
    Span(float corner, float size, int shapeSize, int targetSize)
        : first(static_cast<int>(corner)), count(static_cast<int>(size)) {
        step = static_cast<float>(shapeSize) / static_cast<float>(count);
        start = step / 2;
        if (first < 0) {
            count += first;
            start -= static_cast<float>(first) * step;
            first = 0;
        }
        if (first + count >= targetSize) count = targetSize - first;
    }
};

// The places in a source of that size that belong to the pixels of a span.
std::vector<int> Samples(const Span& span, float start, float step, int size) {
    // The clamp keeps rounding errors of the repeated steps from leading past the last place.
    std::vector<int> samples;
    samples.reserve(static_cast<std::size_t>(span.count));
    for (int i = 0; i < span.count; ++i, start += step)
        samples.push_back(std::clamp(static_cast<int>(start), 0, size - 1));
    return samples;
}

// Stretched over all that is painted on.
std::vector<int> CanvasSamples(const Span& span, int size, int targetSize) {
    const float step = static_cast<float>(size) / static_cast<float>(targetSize);
    // Measured from the texture's edge, not the tap's: for a mask 64 wide on 256 pixels, pixel 10
    // gives 10.5 * 0.25 = 2.625, so place 2.
    return Samples(span, (static_cast<float>(span.first) + 0.5f) * step, step, size);
}

// Stretched over the tap, like the brush's shape.
std::vector<int> BrushSamples(const Span& span, int size, int shapeSize) {
    // Scaling the span's own start keeps the pattern in line with the shape even where the tap is
    // cut off at an edge.
    const float scale = static_cast<float>(size) / static_cast<float>(shapeSize);
    return Samples(span, span.start * scale, span.step * scale, size);
}

}  // namespace

bool PaintKit::Init(SceneObject* object, const std::string& property, const char* kitName) {
    const Ref<Renderer> renderer = object ? object->GetComponent<Renderer>() : nullptr;
    if (!renderer || !renderer->GetSharedMaterial()) {
        Console::Error(std::string(kitName) +
                       "->Constructor: target material not found in object !");
        return false;
    }
    // Set only once a material is known to be there.
    Target = object;
    return Init(renderer->GetMaterial(), property, kitName);
}

bool PaintKit::Init(const std::shared_ptr<Material>& material, const std::string& property,
                    const char* kitName) {
    // Stays set even if the property is missing; it is the missing texture that keeps such a kit
    // from painting.
    TargetMaterial = material;
    mTargetMaterialProperty = property.empty() ? "_MainTex" : property;
    if (material && material->HasProperty(mTargetMaterialProperty)) return true;
    Console::Error(std::string(kitName) +
                   "->InitMaterial: target material or property not found !");
    return false;
}

bool PaintKit::InitTexture(const char* kitName) {
    const auto source = TargetMaterial->GetTexture(mTargetMaterialProperty);
    if (!source) {
        Console::Error(std::string(kitName) + "->InitTarget: target texture not found !");
        return false;
    }
    mTargetTexture = std::make_shared<Texture>(source->GetWidth(), source->GetHeight());
    mTargetTexture->SetPixels(source->GetPixels());
    mTargetTexture->KeepLevels();
    mTargetTexture->Upload();
    TargetMaterial->SetTexture(mTargetMaterialProperty, mTargetTexture);
    return true;
}

void PaintKit::InitTexture(int width, int height, const Color& color) {
    mTargetTexture = std::make_shared<Texture>(width, height, Color32(color));
    mTargetTexture->KeepLevels();
    mTargetTexture->Upload();
    TargetMaterial->SetTexture(mTargetMaterialProperty, mTargetTexture);
}

bool PaintKit::CanPaint() const {
    return mTargetTexture && CurrentBrush && CurrentPattern && CurrentPaintMask;
}

void PaintKit::CleanTexture() {
    // Taken out only if it is still the kit's own; a texture that was put there since stays.
    if (TargetMaterial && mTargetTexture &&
        TargetMaterial->GetTexture(mTargetMaterialProperty) == mTargetTexture)
        TargetMaterial->SetTexture(mTargetMaterialProperty, nullptr);
    mTargetTexture = nullptr;
}

void PaintKit::Paint(float u, float v, bool save) {
    if (!CanPaint()) return PaintEnd();
    const glm::vec2 size(mTargetTexture->GetWidth(), mTargetTexture->GetHeight());
    const glm::vec2 point = glm::vec2(u, v) * size;
    // A new stroke begins at its own point, so the way is zero and just one tap follows.
    if (!mIsPainting) mLastPaintPos = point;
    mIsPainting = true;

    const glm::vec2 way = point - mLastPaintPos, extents = CurrentBrush->Extents();
    // On a texture of 1024 by 512, a move of 256 across or 128 up is already too long to be
    // filled.
    if (std::abs(way.x) < LongestJump * size.x && std::abs(way.y) < LongestJump * size.y) {
        const glm::vec2 gaps = glm::abs(way) / CurrentBrush->PointMaxSpacing();
        // A way of 30 by 10 with a spacing of 8 gives 3.75, so 4 steps of 7.5 across. The loop
        // paints the three between, the last point was painted before, and the new one follows
        // below.
        const int taps = static_cast<int>(std::ceil(std::max(gaps.x, gaps.y)));
        for (int i = 1; i < taps; ++i)
            PaintTap(mLastPaintPos - extents +
                     way * (static_cast<float>(i) / static_cast<float>(taps)));
    }
    // Taps are placed by their lower left corner, hence half the size is taken off the point.
    PaintTap(point - extents);
    if (save) mTargetTexture->Upload();
    mLastPaintPos = point;
}

void PaintKit::PaintProcessNew(float u, float v, const Handler<>& before, const Handler<>& after) {
    if (!CanPaint()) return PaintEnd();
    mIsPainting = true;
    before();
    after();
    // Moved only after both have run, and the next Paint draws on from here. The texture has to
    // outlast both calls, since its size is read now.
    mLastPaintPos = glm::vec2(u * static_cast<float>(mTargetTexture->GetWidth()),
                              v * static_cast<float>(mTargetTexture->GetHeight()));
}

void PaintKit::PaintTap(const glm::vec2& corner) {
    const FenuMakeupBrush& brush = *CurrentBrush;
    const FenuMakeupMask& mask = *CurrentPaintMask;
    const FenuMakeupPattern& pattern = *CurrentPattern;
    const int width = mTargetTexture->GetWidth(), height = mTargetTexture->GetHeight();
    // An empty shape or mask has no place to look up.
    if (brush.MaskWidth() < 1 || brush.MaskHeight() < 1 || mask.MaskWidth() < 1 ||
        mask.MaskHeight() < 1)
        return;
    const Span across(corner.x, brush.Size().x, brush.MaskWidth(), width);
    const Span up(corner.y, brush.Size().y, brush.MaskHeight(), height);
    // Has to come before Samples, which reserves room for the count and can't take a negative one.
    if (across.count < 1 || up.count < 1) return;

    // Columns and rows don't depend on each other, so each place is worked out once per axis
    // instead of once per pixel.
    const auto shapeX = Samples(across, across.start, across.step, brush.MaskWidth());
    const auto shapeY = Samples(up, up.start, up.step, brush.MaskHeight());
    const auto maskX = CanvasSamples(across, mask.MaskWidth(), width);
    const auto maskY = CanvasSamples(up, mask.MaskHeight(), height);
    const bool isWhole = pattern.PatternFillMode == FillMode::CanvasArea;
    const auto colorX = isWhole ? CanvasSamples(across, pattern.MaskWidth(), width)
                                : BrushSamples(across, pattern.MaskWidth(), brush.MaskWidth());
    const auto colorY = isWhole ? CanvasSamples(up, pattern.MaskHeight(), height)
                                : BrushSamples(up, pattern.MaskHeight(), brush.MaskHeight());

    for (std::size_t row = 0; row < shapeY.size(); ++row) {
        const auto* shape = &brush.MaskAlphas()[static_cast<std::size_t>(shapeY[row]) *
                                                static_cast<std::size_t>(brush.MaskWidth())];
        const auto* gate = &mask.MaskAlphas()[static_cast<std::size_t>(maskY[row]) *
                                              static_cast<std::size_t>(mask.MaskWidth())];
        const auto* colors =
            &pattern.PatternPixels()[static_cast<std::size_t>(colorY[row]) *
                                     static_cast<std::size_t>(pattern.MaskWidth())];
        // Row by row: on a texture 256 wide, row 2 and column 5 make pixel 517.
        std::size_t pixel =
            (static_cast<std::size_t>(up.first) + row) * static_cast<std::size_t>(width) +
            static_cast<std::size_t>(across.first);
        for (std::size_t column = 0; column < shapeX.size(); ++column, ++pixel)
            PaintTarget(pixel, gate[maskX[column]], shape[shapeX[column]], colors[colorX[column]]);
    }
}

Color32 PaintKit::ErasePixel(Color32 pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha) {
    // The mask only decides whether to erase, the brush how much: 100 less 150 stops at 0. The
    // colour stays.
    if (maskAlpha != 0) pixel.a = static_cast<std::uint8_t>(std::max(pixel.a - brushAlpha, 0));
    return pixel;
}

Color32 PaintKit::Mix(Color32 patternColor, Color32 mixColor) {
    // Dark values are multiplied, light ones are multiplied in reverse. A mix of 255 turns 64 into
    // 128 and 200 into 255, while the default grey of 127 changes next to nothing: 64 becomes 63
    // and 200 stays.
    const auto overlay = [](int base, int mix) {
        return static_cast<std::uint8_t>(base < 128 ? 2 * base * mix / 255
                                                    : 255 - 2 * (255 - base) * (255 - mix) / 255);
    };
    return {overlay(patternColor.r, mixColor.r), overlay(patternColor.g, mixColor.g),
            overlay(patternColor.b, mixColor.b), patternColor.a};
}

}  // namespace game
