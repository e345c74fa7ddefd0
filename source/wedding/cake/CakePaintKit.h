#pragma once

#include <memory>
#include <string>

#include "engine/object/Color.h"
#include "engine/render/Material.h"
#include "painting/FenuMakeupBrush.h"
#include "painting/FenuMakeupPattern.h"

namespace game {

// Prints a pattern into a texture of a material: under the brush each pixel becomes that of the
// pattern, or what it was at first.
class CakePaintKit {
public:
    CakePaintKit(std::shared_ptr<Material> mat, const std::string& name, Color32 color);

    void SetEraseMode(bool erase) { m_EraseMode = erase; }
    void SetPattern(std::shared_ptr<FenuMakeupPattern> patten) { m_Patten = std::move(patten); }
    void SetBrush(std::shared_ptr<FenuMakeupBrush> brush) { CurrentBrush = std::move(brush); }
    // The pattern is tinted from now on.
    void SetMixColor(const Color& color);
    // One more point of the stroke, by texture coordinates.
    void PaintProcess(const glm::vec2& pTextureCoord);
    void PaintEnd() { m_IsPainting = false; }
    const std::shared_ptr<Texture>& TargetTexture() const { return m_TargetTexture; }

private:
    static constexpr int TEXTURE_SIZE = 256;

    void PaintTap(const glm::vec2& pPaintPos);
    Color32 ColorAt(std::size_t pixel) const;

    std::shared_ptr<Texture> m_TargetTexture;
    std::shared_ptr<FenuMakeupBrush> CurrentBrush;
    bool m_IsPainting = false;
    glm::vec2 m_PaintLastPos{0};
    bool m_MixEnable = false;
    Color m_MixColor;
    std::shared_ptr<FenuMakeupPattern> m_Patten;
    Color32 m_OriginColor;
    bool m_EraseMode = false;
};

}  // namespace game
