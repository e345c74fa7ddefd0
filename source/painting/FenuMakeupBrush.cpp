/*
 * Builds brushes from a texture or from plain alphas, and keeps size and spacing within bounds.
 * Each constructor comes down to SetSize, which raises the size to at least 1 and then has
 * ClampMaxSpacing fit the spacing to it. The spacing therefore has to be in place before the size
 * is set; otherwise the default of 1 would be clamped instead of the wanted one.
 */
#include "painting/FenuMakeupBrush.h"

#include <glm/common.hpp>

namespace game {

FenuMakeupBrush::FenuMakeupBrush(const std::shared_ptr<Texture>& mask) : FenuMakeupMask(mask) {
    const glm::vec2 size(MaskWidth(), MaskHeight());
    mMaxSpacing = size / 2.0f;
    SetSize(size);
}

FenuMakeupBrush::FenuMakeupBrush(std::vector<std::uint8_t> alphas, int width)
    : FenuMakeupMask(std::move(alphas), width) {
    const glm::vec2 size(MaskWidth(), MaskHeight());
    mMaxSpacing = size / 2.0f;
    SetSize(size);
}

FenuMakeupBrush::FenuMakeupBrush(const std::shared_ptr<Texture>& mask, const glm::vec2& size,
                                 const Color32& mixColor)
    : FenuMakeupBrush(mask, size, mixColor, size / 2.0f) {}

FenuMakeupBrush::FenuMakeupBrush(const std::shared_ptr<Texture>& mask, const glm::vec2& size,
                                 const Color32& mixColor, const glm::vec2& spacing)
    : FenuMakeupMask(mask), MixColor(mixColor), mMaxSpacing(spacing) {
    SetSize(size);
}

FenuMakeupBrush::FenuMakeupBrush(std::vector<std::uint8_t> alphas, int width, const glm::vec2& size,
                                 const Color32& mixColor)
    : FenuMakeupBrush(std::move(alphas), width, size, mixColor, size / 2.0f) {}

FenuMakeupBrush::FenuMakeupBrush(std::vector<std::uint8_t> alphas, int width, const glm::vec2& size,
                                 const Color32& mixColor, const glm::vec2& spacing)
    : FenuMakeupMask(std::move(alphas), width), MixColor(mixColor), mMaxSpacing(spacing) {
    SetSize(size);
}

void FenuMakeupBrush::SetSize(const glm::vec2& size) {
    // PaintKit's Span divides by the size in whole pixels, which must not come out as 0.
    mSize = glm::max(size, glm::vec2(1));
    ClampMaxSpacing();
}

void FenuMakeupBrush::SetPointMaxSpacing(const glm::vec2& spacing) {
    mMaxSpacing = spacing;
    ClampMaxSpacing();
}

void FenuMakeupBrush::ClampMaxSpacing() {
    // Each axis by itself: a size of 40 allows 5 to 40, while at a size of 4 the lower bound of
    // 0.5 is raised to 1.
    mMaxSpacing = glm::max(glm::clamp(mMaxSpacing, mSize * 0.125f, mSize), glm::vec2(1));
}

}  // namespace game
