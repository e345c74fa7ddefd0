#pragma once

#include "painting/PaintKit.h"

namespace game {

// Paints straight into the texture, which only becomes more opaque. To start over, make a new one.
class FNPaintOneKit : public PaintKit {
public:
    // An empty property means the main texture.
    FNPaintOneKit(SceneObject* object, const std::string& property);
    FNPaintOneKit(const std::shared_ptr<Material>& material, const std::string& property);
    // On a plain ground.
    FNPaintOneKit(const std::shared_ptr<Material>& material, const std::string& property, int width,
                  int height, const Color& color);

private:
    void PaintTarget(std::size_t pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                     Color32 patternColor) override;
    // Never less opaque than it was.
    static void UpdateTargetPixel(Color32& target, Color32 color);
    Color32 PaintPixel(Color32 pixel, std::uint8_t maskAlpha, std::uint8_t brushAlpha,
                       Color32 mixColor, Color32 patternColor) const;
    void UseOwnStep();
};

}  // namespace game
