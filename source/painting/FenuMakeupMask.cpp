/*
 * Fills a mask from given alphas or from those of a texture, and works out its width and height.
 */
#include "painting/FenuMakeupMask.h"

namespace game {

// Only whole rows count: 10 alphas at width 4 make a height of 2.
FenuMakeupMask::FenuMakeupMask(std::vector<std::uint8_t> alphas, int width)
    : mMaskWidth(width),
      mMaskHeight(width > 0 ? static_cast<int>(alphas.size()) / width : 0),
      mMaskAlphas(std::move(alphas)) {}

void FenuMakeupMask::SetMask(const std::shared_ptr<Texture>& mask) {
    mMaskWidth = mask ? mask->GetWidth() : 1;
    mMaskHeight = mask ? mask->GetHeight() : 1;
    mMaskAlphas.clear();
    if (!mask) return mMaskAlphas.push_back(255);
    mMaskAlphas.reserve(mask->GetPixels().size());
    for (const Color32& pixel : mask->GetPixels()) mMaskAlphas.push_back(pixel.a);
}

}  // namespace game
