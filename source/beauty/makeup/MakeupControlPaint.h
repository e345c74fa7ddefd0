#pragma once

#include "beauty/makeup/MakeupControlExecutorBase.h"
#include "painting/FenuMakeupPaintKit.h"

namespace game {

// Paints items onto a texture of the face, which starts as the default one.
class MakeupControlPaint : public MakeupControlExecutorBase {
public:
    MakeupControlPaint(SceneObject& target, const std::string& property,
                       const std::shared_ptr<Texture>& defaultTexture, bool useUV2);

    void Clear() override;
    void PaintDirectly() override;
    void OnPaint(const glm::vec2& screenPoint) override;
    bool OnPaintEnd() override;

protected:
    void SwitchItem(MakeupItemData* oldItem, MakeupItemData* newItem) override;

    Owned<FenuMakeupPaintKit> m_PaintKit;

private:
    void BakeMesh();

    std::shared_ptr<Mesh> m_OriginMesh;  // the collider's, before it got the present pose
    bool m_BakeMesh = false;
    bool m_UseUV2 = false;
    bool m_PaintValid = false;  // some of the stroke has landed
};

// The same for items that give their own colour to one texture.
class MakeupControlPaintBlendColor : public MakeupControlPaint {
public:
    MakeupControlPaintBlendColor(SceneObject& target, const std::string& property,
                                 const std::shared_ptr<Texture>& defaultTexture, bool useUV2);

protected:
    void SwitchItem(MakeupItemData* oldItem, MakeupItemData* newItem) override;

private:
    Color32 PaintPixelBlendColor(Color32 pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                                 Color32 mixColor, Color32 patternColor) const;

    Color32 m_BlendColor{255, 255, 255, 255};
};

}  // namespace game
