#pragma once

#include <glm/vec2.hpp>

#include "painting/FenuMakeupMask.h"

namespace game {

// A brush: the shape of what one tap leaves, its size, how far apart the taps of a stroke may lie,
// and the colour that the paint is mixed with.
class FenuMakeupBrush : public FenuMakeupMask {
public:
    static constexpr Color32 Grey{127, 127, 127, 255};

    // As large as its shape, with taps half its size apart.
    explicit FenuMakeupBrush(const std::shared_ptr<Texture>& mask);
    FenuMakeupBrush(std::vector<std::uint8_t> alphas, int width);
    FenuMakeupBrush(const std::shared_ptr<Texture>& mask, const glm::vec2& size,
                    const Color32& mixColor);
    FenuMakeupBrush(const std::shared_ptr<Texture>& mask, const glm::vec2& size,
                    const Color32& mixColor, const glm::vec2& spacing);
    FenuMakeupBrush(std::vector<std::uint8_t> alphas, int width, const glm::vec2& size,
                    const Color32& mixColor);
    FenuMakeupBrush(std::vector<std::uint8_t> alphas, int width, const glm::vec2& size,
                    const Color32& mixColor, const glm::vec2& spacing);

    // In pixels of what is painted on, at least 1.
    const glm::vec2& Size() const { return mSize; }
    void SetSize(const glm::vec2& size);
    void SetSize(float size) { SetSize(glm::vec2(size)); }
    glm::vec2 Extents() const { return mSize / 2.0f; }
    // From an eighth of the size to all of it.
    const glm::vec2& PointMaxSpacing() const { return mMaxSpacing; }
    void SetPointMaxSpacing(const glm::vec2& spacing);

    Color32 MixColor = Grey;

private:
    void ClampMaxSpacing();

    glm::vec2 mSize{1}, mMaxSpacing{1};
};

}  // namespace game
