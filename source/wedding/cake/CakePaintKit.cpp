/*
 * Paints on a texture of its own, which the constructor hangs into the material. PaintProcess
 * turns texture coordinates into pixels and joins them to the stroke's last point with taps;
 * PaintTap walks the pixels under the brush mask, and ColorAt decides what they become. Pixels are
 * edited in memory and uploaded once per stroke point. PaintEnd has to separate two strokes, or
 * the second would continue from the end of the first.
 */
#include "wedding/cake/CakePaintKit.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

namespace game {

CakePaintKit::CakePaintKit(std::shared_ptr<Material> mat, const std::string& name, Color32 color)
    : m_TargetTexture(std::make_shared<Texture>(TEXTURE_SIZE, TEXTURE_SIZE, color)),
      m_OriginColor(color) {
    // The pattern runs around the tier more than once.
    m_TargetTexture->SetWrap(TextureWrap::Repeat);
    m_TargetTexture->Upload();
    if (mat) mat->SetTexture(name, m_TargetTexture);
}

// Tinting has no way back to off; a white colour gives the untinted pattern.
void CakePaintKit::SetMixColor(const Color& color) {
    m_MixColor = color;
    m_MixEnable = true;
}

void CakePaintKit::PaintProcess(const glm::vec2& pTextureCoord) {
    if (!CurrentBrush || (!m_Patten && !m_EraseMode)) return;
    constexpr float LongestJump = 0.25f * TEXTURE_SIZE;
    const glm::vec2 point = pTextureCoord * static_cast<float>(TEXTURE_SIZE);
    if (!m_IsPainting) m_PaintLastPos = point;
    m_IsPainting = true;

    const glm::vec2 way = point - m_PaintLastPos, half = CurrentBrush->Size() / 2.0f;
    const float distance = glm::length(way);
    // Points 64 pixels or more apart aren't joined. Crossing the seam from u 0.98 to 0.02 is a
    // jump of about 246 pixels, and joining it would paint right across the tier.
    if (distance < LongestJump) {
        // With a distance of 40 and a spacing of 16, taps is 3: the loop taps at one and two
        // thirds of the way, and the call below at the end. A distance of 0 leaves just that last
        // tap.
        const int taps = static_cast<int>(std::ceil(distance / CurrentBrush->PointMaxSpacing().x));
        for (int i = 1; i < taps; ++i)
            PaintTap(m_PaintLastPos - half +
                     way * (static_cast<float>(i) / static_cast<float>(taps)));
    }
    PaintTap(point - half);
    m_PaintLastPos = point;
    m_TargetTexture->Upload();
}

void CakePaintKit::PaintTap(const glm::vec2& pPaintPos) {
    const FenuMakeupBrush& brush = *CurrentBrush;
    const glm::ivec2 corner(pPaintPos), size(brush.Size());
    // The brush is clipped to the texture and doesn't wrap around. One that lies wholly outside
    // gives an empty range.
    const glm::ivec2 first = glm::max(corner, 0), end = glm::min(corner + size, TEXTURE_SIZE);
    const glm::vec2 step = glm::vec2(brush.MaskWidth(), brush.MaskHeight()) / glm::vec2(size);
    std::vector<Color32>& pixels = m_TargetTexture->EditPixels();
    for (int y = first.y; y < end.y; ++y) {
        for (int x = first.x; x < end.x; ++x) {
            // The pixel's centre is scaled to the mask, so a small mask stretches over a large
            // brush.
            const glm::ivec2 place((glm::vec2(x - corner.x, y - corner.y) + 0.5f) * step);
            const int spot = std::min(place.y, brush.MaskHeight() - 1) * brush.MaskWidth() +
                             std::min(place.x, brush.MaskWidth() - 1);
            const auto pixel = static_cast<std::size_t>(y * TEXTURE_SIZE + x);
            if (brush.MaskAlphas()[static_cast<std::size_t>(spot)] != 0)
                pixels[pixel] = ColorAt(pixel);
        }
    }
}

Color32 CakePaintKit::ColorAt(std::size_t pixel) const {
    if (m_EraseMode) return m_OriginColor;
    const std::vector<Color32>& pattern = m_Patten->PatternPixels();
    // A pattern with fewer pixels than the texture leaves the rest in the original colour.
    if (pixel >= pattern.size()) return m_OriginColor;
    if (!m_MixEnable) return pattern[pixel];
    const Color color = pattern[pixel].ToColor();
    return Color32(Color(color.r * m_MixColor.r, color.g * m_MixColor.g, color.b * m_MixColor.b,
                         color.a * m_MixColor.a));
}

}  // namespace game
