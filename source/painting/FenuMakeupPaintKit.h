#pragma once

#include <map>

#include "engine/object/Object.h"
#include "painting/PaintKit.h"

namespace game {

// A transparent sheet over the picture; higher numbers lie on top.
class FenuMakeupCanvasLayer {
public:
    FenuMakeupCanvasLayer(int id, std::size_t pixelCount) : LayerId(id), LayerPixels(pixelCount) {}
    void Reset() { std::fill(LayerPixels.begin(), LayerPixels.end(), Color32()); }

    int LayerId;
    std::vector<Color32> LayerPixels;
};

// Paints in layers over a picture, which stays as it was below them. Callers set brush, pattern,
// paint mask and layer, then call Paint for each movement, and PaintEnd when the finger is lifted.
class FenuMakeupPaintKit : public Object, public PaintKit {
public:
    // An empty one can't paint.
    FenuMakeupPaintKit() = default;
    // An empty property means the main texture.
    FenuMakeupPaintKit(SceneObject* object, const std::string& property);
    FenuMakeupPaintKit(const std::shared_ptr<Material>& material, const std::string& property);
    // On a plain ground.
    FenuMakeupPaintKit(const std::shared_ptr<Material>& material, const std::string& property,
                       int width, int height, const Color& color);

    bool CanPaint() const override { return m_current && PaintKit::CanPaint(); }
    // Made when first asked for.
    void SetCurrentCanvasLayer(int id);
    FenuMakeupCanvasLayer* CurrentCanvasLayer() const { return m_current; }
    void ResetCurrentLayer();
    // Clears all layers.
    void Reset();

    bool IsEraseMode = false;

private:
    void Begin();
    void PaintTarget(std::size_t pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                     Color32 patternColor) override;
    void UpdateTargetPixel(std::size_t pixel);
    void UpdateAll();
    Color32 PaintPixel(Color32 pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                       Color32 mixColor, Color32 patternColor) const;

    std::vector<Color32> mTargetOriginPixels;
    std::map<int, FenuMakeupCanvasLayer, std::greater<>> mCanvasLayers;  // the topmost first
    FenuMakeupCanvasLayer* m_current = nullptr;
};

}  // namespace game
