/*
 * Turns points of the screen into paint on a texture of the face. A ray finds the texture
 * coordinates under the tool, and the paint kit, which SwitchItem has loaded with the brush, mask,
 * layer and pattern of the item, paints there; OnPaintEnd closes the stroke and tells whether any
 * of it landed. An item has to be chosen before there is anything to paint with. The second class
 * hooks its own pixel function into the kit, to colour a pattern that several items share.
 */
#include "beauty/makeup/MakeupControlPaint.h"

#include <algorithm>

#include "engine/resource/Resources.h"

namespace game {

MakeupControlPaint::MakeupControlPaint(SceneObject& target, const std::string& property,
                                       const std::shared_ptr<Texture>& defaultTexture, bool useUV2)
    : MakeupControlExecutorBase(target), m_UseUV2(useUV2) {
    BakeMesh();
    // The painter works on a copy.
    if (defaultTexture) m_Renderer->GetMaterial()->SetTexture(property, defaultTexture);
    m_PaintKit = MakeOwned<FenuMakeupPaintKit>(&m_MeshCollider->GetObject(), property);
}

// Rays are to hit the face as it is held, not as the model was made.
void MakeupControlPaint::BakeMesh() {
    // A collider without a mesh, or with the very mesh of the renderer, gets one baked in the
    // present pose. A mesh of its own stays in place. m_BakeMesh tells Clear whether there is
    // something to put back.
    m_OriginMesh = m_MeshCollider->GetMesh();
    m_BakeMesh = !m_OriginMesh || m_OriginMesh == m_Renderer->GetMesh();
    if (m_BakeMesh) m_MeshCollider->SetMesh(m_Renderer->Bake());
}

void MakeupControlPaint::Clear() {
    if (m_BakeMesh && m_MeshCollider) m_MeshCollider->SetMesh(m_OriginMesh);
    MakeupControlExecutorBase::Clear();
}

// Loads no more than what differs. Items of one category share brush, mask and layer, so between
// them just the pattern can change, and not even that if the texture is the same. Without a new
// item the kit keeps what it had.
void MakeupControlPaint::SwitchItem(MakeupItemData* oldItem, MakeupItemData* newItem) {
    if (!newItem) return;
    if (!oldItem || oldItem->belongCategoryData != newItem->belongCategoryData) {
        const auto& data = newItem->belongCategoryData->PaintTexture();
        m_PaintKit->CurrentBrush =
            std::make_shared<FenuMakeupBrush>(Resources::Load<Texture>(data.paintBrushPath));
        m_PaintKit->CurrentPaintMask =
            std::make_shared<FenuMakeupMask>(Resources::Load<Texture>(data.paintMaskPath));
        m_PaintKit->SetCurrentCanvasLayer(data.paintLayerId);
    }
    if (!oldItem || oldItem->texturePath != newItem->texturePath)
        m_PaintKit->CurrentPattern = std::make_shared<FenuMakeupPattern>(
            Resources::Load<Texture>(newItem->texturePath), FillMode::CanvasArea);
}

void MakeupControlPaint::OnPaint(const glm::vec2& screenPoint) {
    const RayHit hit = FindHit(screenPoint);
    if (!hit) return;
    const glm::vec2 point = m_UseUV2 ? hit.uv2 : hit.uv;
    m_PaintKit->Paint(point.x, point.y);
    m_PaintValid = true;
}

// The kit ends the stroke even if it missed the face. The flag is read and reset in one go, so the
// next stroke starts at false.
bool MakeupControlPaint::OnPaintEnd() {
    m_PaintKit->PaintEnd();
    return std::exchange(m_PaintValid, false);
}

// Does nothing until SwitchItem has given the kit a brush. It leaves m_PaintValid alone, so
// OnPaintEnd does not count it as a stroke.
void MakeupControlPaint::PaintDirectly() {
    if (!m_PaintKit->CurrentBrush) return;
    m_PaintKit->CurrentBrush->SetSize(2048);
    m_PaintKit->Paint(0, 0);
    m_PaintKit->PaintEnd();
}

MakeupControlPaintBlendColor::MakeupControlPaintBlendColor(
    SceneObject& target, const std::string& property,
    const std::shared_ptr<Texture>& defaultTexture, bool useUV2)
    : MakeupControlPaint(target, property, defaultTexture, useUV2) {
    m_PaintKit->PaintPixelFunc = [this](Color32 pixel, std::uint8_t maskAlpha,
                                        std::uint8_t brushAlpha, Color32 mixColor,
                                        Color32 patternColor) {
        return PaintPixelBlendColor(pixel, maskAlpha, brushAlpha, mixColor, patternColor);
    };
}

void MakeupControlPaintBlendColor::SwitchItem(MakeupItemData* oldItem, MakeupItemData* newItem) {
    MakeupControlPaint::SwitchItem(oldItem, newItem);
    if (const auto* powder = dynamic_cast<const MakeupItemData_ToolColor*>(newItem))
        m_BlendColor = powder->BlendColor();
}

Color32 MakeupControlPaintBlendColor::PaintPixelBlendColor(Color32 pixel, std::uint8_t maskAlpha,
                                                           std::uint8_t brushAlpha,
                                                           Color32 mixColor,
                                                           Color32 patternColor) const {
    if (maskAlpha == 0 || brushAlpha == 0) return pixel;
    // Multiplies two channels in the range 0 to 255: a blend of 220 and a pattern of 128 give
    // 28160 / 255 = 110, while a blend of 255 leaves the pattern as it is.
    const auto tint = [](int blend, int pattern) {
        return static_cast<std::uint8_t>(blend * pattern / 255);
    };
    const Color32 tinted(tint(m_BlendColor.r, patternColor.r), tint(m_BlendColor.g, patternColor.g),
                         tint(m_BlendColor.b, patternColor.b), patternColor.a);
    Color32 painted = PaintKit::Mix(tinted, mixColor);
    const bool isWhole = m_PaintKit->CurrentPattern->PatternFillMode == FillMode::CanvasArea;
    // The sum is an int and cannot wrap: 100 under a brush of 200 gives 300, cut to the pattern's
    // alpha, say 180, if it fills the canvas area, and to 255 otherwise. The pattern's limit can
    // also lower a pixel that was more opaque.
    painted.a = static_cast<std::uint8_t>(
        std::min<int>(pixel.a + brushAlpha, isWhole ? patternColor.a : 255));
    return painted;
}

}  // namespace game
