#pragma once

#include <memory>
#include <vector>

#include "core/Namespace.h"
#include "engine/render/Texture.h"

namespace game {

// Where a pattern is stretched over: all that is painted on, or each tap of the brush.
enum class FillMode { CanvasArea = 0, BrushArea = 1 };

// The colours that a brush brings.
class FenuMakeupPattern {
public:
    // White without a texture.
    explicit FenuMakeupPattern(const std::shared_ptr<Texture>& pattern = nullptr,
                               FillMode mode = FillMode::CanvasArea)
        : PatternFillMode(mode) {
        SetPatternMask(pattern);
    }

    void SetPatternMask(const std::shared_ptr<Texture>& pattern) {
        mMaskWidth = pattern ? pattern->GetWidth() : 1;
        mMaskHeight = pattern ? pattern->GetHeight() : 1;
        mMaskPixels =
            pattern ? pattern->GetPixels() : std::vector<Color32>{Color32(255, 255, 255, 255)};
    }
    int MaskWidth() const { return mMaskWidth; }
    int MaskHeight() const { return mMaskHeight; }
    const std::vector<Color32>& PatternPixels() const { return mMaskPixels; }

    FillMode PatternFillMode;

private:
    int mMaskWidth = 0, mMaskHeight = 0;
    std::vector<Color32> mMaskPixels;
};

}  // namespace game
