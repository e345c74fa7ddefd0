#pragma once

#include "painting/FenuMakeupMask.h"

namespace game {

// How much paint of one kind lies on each pixel of a picture.
class FenuMakeupPaintInfo {
public:
    FenuMakeupPaintInfo(int typeId, const std::shared_ptr<Texture>& mask,
                        std::vector<Color32> originPixels)
        : mTypeId(typeId),
          m_mask(mask),
          mOriginPixels(std::move(originPixels)),
          mPaintAlphas(mOriginPixels.size()) {}

    // Adds paint, or takes some away, up to a limit. Gives what lies there now; 0 outside.
    int UpdatePaintAlpha(int index, int delta, int max);
    void CleanPaintAlpha();
    bool IsPainted() const { return mPaintPixelCount > 0; }

    int PaintTypeId() const { return mTypeId; }
    int PaintMaskWidth() const { return m_mask.MaskWidth(); }
    int PaintMaskHeight() const { return m_mask.MaskHeight(); }
    const std::vector<std::uint8_t>& PaintMaskPoints() const { return m_mask.MaskAlphas(); }
    const std::vector<Color32>& PaintOriginPixels() const { return mOriginPixels; }

private:
    int mTypeId;
    FenuMakeupMask m_mask;
    std::vector<Color32> mOriginPixels;
    std::vector<std::uint8_t> mPaintAlphas;
    int mPaintPixelCount = 0;
};

}  // namespace game
