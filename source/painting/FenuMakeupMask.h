#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/Namespace.h"
#include "engine/render/Texture.h"

namespace game {

// How much of something counts at each point of a rectangle, row by row from the lower edge.
class FenuMakeupMask {
public:
    // The alpha of a texture. Without one everything counts, at a single point.
    explicit FenuMakeupMask(const std::shared_ptr<Texture>& mask = nullptr) { SetMask(mask); }
    FenuMakeupMask(std::vector<std::uint8_t> alphas, int width);

    void SetMask(const std::shared_ptr<Texture>& mask);
    int MaskWidth() const { return mMaskWidth; }
    int MaskHeight() const { return mMaskHeight; }
    const std::vector<std::uint8_t>& MaskAlphas() const { return mMaskAlphas; }

private:
    int mMaskWidth = 0, mMaskHeight = 0;
    std::vector<std::uint8_t> mMaskAlphas;
};

}  // namespace game
