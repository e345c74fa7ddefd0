#pragma once

#include <memory>

#include "engine/physics/Collider.h"
#include "painting/FNPaintOneKit.h"
#include "presentation/views/GameView.h"
#include "wedding/cake/CakeSignals.h"

namespace game {

// A surface of the cake that takes cream. Surfaces of one number share their strokes: those of a
// tier and of its slice.
class CakeColorControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;
    void OnDestroy() override;

    void InitPaintKit();
    // Another number than its own ends its stroke.
    void AddColor(int index, int _layerNumber, glm::vec2 textureCoord);
    void EndColor();
    // All of it in one colour; after that it can't be painted any more.
    void SetColor(int index);
    void ResetMat(int index);
    void SetMixColor(const Color& color) { m_MixColor = color; }
    void SetMask(std::shared_ptr<FenuMakeupMask> mask, std::shared_ptr<FenuMakeupPattern> shape);
    void SetBrush(const std::shared_ptr<FenuMakeupBrush>& brush);
    bool IsTouch(const engine::Collider& _collider) const { return m_Collider == &_collider; }
    // The end of its textures.
    void CleanAsset();

    int LayerNumber() const { return m_layerNumber; }
    int ColorIndex() const { return m_CurColorIndex; }

protected:
    void AddListeners() override;

private:
    void SetEffectKit(int index);
    Color32 PaintPixel(Color32 pLayerColor, std::uint8_t pMaskAlpha, std::uint8_t pBrushAlpha,
                       Color32 pBrushMixColor, Color32 pPatternColor) const;

    Ref<CakeColorSingal> m_ColorSignal;
    Ref<CakeColorEndSingal> m_ColorEndSignal;
    int m_layerNumber = 0;
    int m_CurColorIndex = -1;
    // The cream's colour, and its ridges.
    std::unique_ptr<FNPaintOneKit> m_PaintKit, m_EffectPaintKit;
    bool m_Inited = false;
    std::shared_ptr<Material> m_Material;
    Color m_MixColor;
    Ref<engine::Collider> m_Collider;
};

}  // namespace game
