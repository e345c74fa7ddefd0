/*
 * Changes the paint on single pixels and keeps a count of the painted ones in step, so that
 * IsPainted needs no search.
 */
#include "painting/FenuMakeupPaintInfo.h"

#include <algorithm>

namespace game {

int FenuMakeupPaintInfo::UpdatePaintAlpha(int index, int delta, int max) {
    if (index < 0 || static_cast<std::size_t>(index) >= mPaintAlphas.size()) return 0;
    std::uint8_t& alpha = mPaintAlphas[static_cast<std::size_t>(index)];
    const bool wasPainted = alpha > 0;
    alpha = static_cast<std::uint8_t>(std::clamp(alpha + delta, 0, std::clamp(max, 0, 255)));
    // Plus 1 for a pixel's first paint, minus 1 when its last goes, otherwise 0.
    mPaintPixelCount += (alpha > 0) - wasPainted;
    return alpha;
}

void FenuMakeupPaintInfo::CleanPaintAlpha() {
    std::fill(mPaintAlphas.begin(), mPaintAlphas.end(), std::uint8_t{0});
    mPaintPixelCount = 0;
}

}  // namespace game
