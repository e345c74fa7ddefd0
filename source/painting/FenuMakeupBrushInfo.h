#pragma once

#include "painting/FenuMakeupBrush.h"
#include "painting/FenuMakeupPattern.h"

namespace game {

enum class PatternFillMode { Area = 0, Point = 1 };

// A round brush, described by itself: its shape, its pattern, and taps that lie closer together the
// larger it is.
class FenuMakeupBrushInfo {
public:
    // Half as large as its shape.
    FenuMakeupBrushInfo(const std::shared_ptr<Texture>& mask,
                        const std::shared_ptr<Texture>& pattern, PatternFillMode mode)
        : BrushPatternFillMode(mode), m_mask(mask), m_pattern(pattern) {
        SetBrushSize(static_cast<float>((m_mask.MaskWidth() + 1) / 2));
    }

    float BrushSize() const { return mSize; }
    void SetBrushSize(float size) {
        mSize = std::max(size, 1.0f);
        mMaxSpacing = mSize > 8 ? mSize * 0.125f : 1;
    }
    float BrushMaxPointSpacing() const { return mMaxSpacing; }

    int BrushMaskWidth() const { return m_mask.MaskWidth(); }
    int BrushMaskHeight() const { return m_mask.MaskHeight(); }
    const std::vector<std::uint8_t>& MaskPoints() const { return m_mask.MaskAlphas(); }
    int BrushPatternWidth() const { return m_pattern.MaskWidth(); }
    int BrushPatternHeight() const { return m_pattern.MaskHeight(); }
    const std::vector<Color32>& BrushPatternPixels() const { return m_pattern.PatternPixels(); }

    Color32 BrushColor = FenuMakeupBrush::Grey;
    PatternFillMode BrushPatternFillMode;

private:
    FenuMakeupMask m_mask;
    FenuMakeupPattern m_pattern;
    float mSize = 1, mMaxSpacing = 1;
};

}  // namespace game
